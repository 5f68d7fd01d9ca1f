import { computed, inject, Injectable, Pipe, PipeTransform, signal } from '@angular/core';
import { app, languageInitializer } from '../../environments/environment';
import { nameFor, numberToArabic } from '../domain/text';

export type Language = 'en' | 'ar';

/** What is shown, in the chosen language. A key that the table lacks shows itself. */
@Injectable({ providedIn: 'root' })
export class Texts {
  private readonly tables: Partial<Record<Language, Promise<Record<string, string>>>> = {};
  private readonly loaded = signal<Record<string, string>>({});
  /** What "Idle@VAV" says goes before "Idle" where that is the product mode: people are not called what vehicles are. */
  private readonly table = computed(() => {
    const mode = `@${app.entryPoint}`;
    const own = Object.entries(this.loaded()).filter(([key]) => key.endsWith(mode));
    return { ...this.loaded(), ...Object.fromEntries(own.map(([key, text]) => [key.slice(0, -mode.length), text])) };
  });
  private wanted?: Language;

  readonly lang = computed<Language>(() => (languageInitializer.selectedLang === 'ar' ? 'ar' : 'en'));
  readonly dir = computed(() => languageInitializer.directory);
  private readonly plural = computed(() => new Intl.PluralRules(this.lang()));

  /** Loads the language's table and turns the whole page to it. The last choice counts, whichever table comes first. */
  async use(lang: Language) {
    this.wanted = lang;
    this.tables[lang] ??= fetch(`assets/Lang/${lang}.json`).then(reply => reply.json());
    const table = await this.tables[lang].catch(() => {
      delete this.tables[lang];
      return {};
    });
    if (this.wanted !== lang) return;
    this.loaded.set(table ?? {});
    languageInitializer.selectedLang = lang;
    languageInitializer.directory = lang === 'ar' ? 'rtl' : 'ltr';
    document.documentElement.lang = lang;
    document.documentElement.dir = languageInitializer.directory;
  }

  t = (key: string | null | undefined) => (key ? (this.table()[key] ?? key) : '');
  /** The word that follows a number: 1 vehicle, 3 vehicles. The table's "vehicles.one" or "vehicles.few" go before "vehicles". */
  counted = (key: string, count: number) => this.table()[`${key}.${this.plural().select(count)}`] ?? this.t(key);
  /** Numbers and times as the language writes them. */
  n = (value: string | number | null | undefined) =>
    this.lang() === 'ar' ? numberToArabic(value, this.t) : String(value ?? '');
  /** The part of a two-language name that fits. */
  name = (text: string | null | undefined) => nameFor(text, this.lang());
  /** Names one after another. */
  list = (names: readonly string[]) => names.join(this.lang() === 'ar' ? '، ' : ', ');
}

@Pipe({ name: 't', pure: false })
export class TextPipe implements PipeTransform {
  private readonly texts = inject(Texts);

  /** With a count, the word as it follows that number. */
  transform(key: string | null | undefined, count?: number) {
    return key && count !== undefined ? this.texts.counted(key, count) : this.texts.t(key);
  }
}

@Pipe({ name: 'n', pure: false })
export class DigitsPipe implements PipeTransform {
  readonly transform = inject(Texts).n;
}

@Pipe({ name: 'name', pure: false })
export class NamePipe implements PipeTransform {
  readonly transform = inject(Texts).name;
}
