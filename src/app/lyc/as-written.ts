import { type FactoryProvider, inject } from '@angular/core';
import { Texts } from '../services/texts';

/** For a form of the school's office: all of it is in English, whatever language the app speaks. */
export const AS_WRITTEN: FactoryProvider = {
  provide: Texts,
  useFactory: () => {
    const t: Texts['t'] = key => key ?? '';
    return Object.create(inject(Texts, { skipSelf: true }), { t: { value: t } });
  },
};
