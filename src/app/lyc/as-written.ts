import { type FactoryProvider, inject } from '@angular/core';
import { Texts } from '../services/texts';

/** Provide it in a form of the school's office: all its texts are then in English, in every language of the app. */
export const AS_WRITTEN: FactoryProvider = {
  provide: Texts,
  useFactory: () => {
    const t: Texts['t'] = key => key ?? '';
    return Object.create(inject(Texts, { skipSelf: true }), { t: { value: t } });
  },
};
