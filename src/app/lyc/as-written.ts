import { type FactoryProvider, inject } from '@angular/core';
import type { FieldOf } from '../components/field/entry';
import { Texts } from '../services/texts';

/**
 * For a form of the school's office: its own words stay as they are in every language, also those that other screens
 * have translated: `more` names those beside the fields. What belongs to every form, such as "Save", is looked up as
 * everywhere.
 */
export function asWritten<T>(fields: readonly FieldOf<T>[], ...more: readonly string[]): FactoryProvider {
  const words = new Set([...fields.flatMap(({ label, title, hint, note }) => [label, title, hint, note]), ...more]);
  return {
    provide: Texts,
    useFactory: () => {
      const texts = inject(Texts, { skipSelf: true });
      const t: Texts['t'] = key => (words.has(key ?? '') ? key! : texts.t(key));
      return Object.create(texts, { t: { value: t } });
    },
  };
}
