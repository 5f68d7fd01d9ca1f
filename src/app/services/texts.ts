import { computed, inject, Injectable, Pipe, PipeTransform, signal } from '@angular/core';
import { app, languageInitializer } from '../../environments/environment';
import { lookUp } from '../domain/look-up';
import { listOf, numberToArabic, splitNameArabic } from '../domain/text';
import { FIRST, TABLES } from './texts.gen';

export type Language = 'en' | 'ar';
type Table = Readonly<Record<string, string>>;

const LONGEST_WAIT_MS = 10_000;
const NEXT_TRY_MS = 5000;

/** A language's texts by their keys, or null where they can't be had. */
const read = (lang: Language): Promise<Table | null> =>
  fetch(TABLES[lang], { signal: AbortSignal.timeout(LONGEST_WAIT_MS) })
    .then(reply => (reply.ok ? reply.json() : null))
    .catch(() => null);

/** What is shown, in the chosen language. A key that the table lacks shows itself. */
@Injectable({ providedIn: 'root' })
export class Texts {
  private readonly tables: Partial<Record<Language, Promise<Table | null>>> = {};
  private readonly loaded = signal<Table>({});
  /** In the product mode VAV, the text of "Idle@VAV" replaces that of "Idle": people need other words than vehicles. */
  private readonly table = computed(() => {
    const mode = `@${app.entryPoint}`;
    const own = Object.entries(this.loaded()).filter(([key]) => key.endsWith(mode));
    return { ...this.loaded(), ...Object.fromEntries(own.map(([key, text]) => [key.slice(0, -mode.length), text])) };
  });
  private wanted?: Language;

  readonly lang = computed<Language>(() => (languageInitializer.selectedLang === 'ar' ? 'ar' : 'en'));
  readonly dir = computed(() => languageInitializer.directory);
  private readonly plural = computed(() => new Intl.PluralRules(this.lang()));

  /**
   * Changes the language of the whole page. Resolves to false if the texts of that language did not load: the page then
   * stays as it is. If the user chooses again meanwhile, the last choice counts.
   */
  async use(lang: Language): Promise<boolean> {
    this.wanted = lang;
    const table = await (this.tables[lang] ??= read(lang));
    if (!table) delete this.tables[lang]; // the next choice tries again
    if (table && this.wanted === lang) this.turn(lang, table);
    return !!table;
  }

  /** Turns to a language at once, with the texts that the login page needs; the others follow. */
  async begin(lang: Language) {
    this.turn(lang, FIRST[lang]);
    while (!(await this.use(lang))) {
      await new Promise(resolve => setTimeout(resolve, NEXT_TRY_MS));
      if (this.wanted !== lang) return;
    }
  }

  private turn(lang: Language, table: Table) {
    this.loaded.set(table);
    languageInitializer.selectedLang = lang;
    languageInitializer.directory = lang === 'ar' ? 'rtl' : 'ltr';
    document.documentElement.lang = lang;
    document.documentElement.dir = languageInitializer.directory;
  }

  t = (key: string | null | undefined) => lookUp(this.table(), key) ?? key ?? '';
  /** The word that follows a number: 1 vehicle, 3 vehicles. "vehicles.one" or "vehicles.few" replace "vehicles". */
  counted = (key: string, count: number) =>
    lookUp(this.table(), `${key}.${this.plural().select(count)}`) ?? this.t(key);
  /** Numbers and times as the language writes them. */
  n = (value: string | number | null | undefined) =>
    this.lang() === 'ar' ? numberToArabic(value, this.t) : String(value ?? '');
  /** "14h 24m" with the digits and the units of the language. */
  duration = (text: string) => this.n(text).replace(/[dhms]/g, unit => this.t(`unit.${unit}`));
  /** The part of a two-language name that fits. */
  splitNameArabic = (name: string | null | undefined) => splitNameArabic(name, this.dir());
  /** Names one after another. */
  list = (names: readonly string[]) => names.join(this.lang() === 'ar' ? '، ' : ', ');
  /** A word of the server, or several with commas between them. */
  words = (sent: string) => this.list(listOf(sent).map(this.t));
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
  readonly transform = inject(Texts).splitNameArabic;
}
