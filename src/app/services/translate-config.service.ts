import { inject, Injectable } from '@angular/core';
import { languageInitializer } from '../../environments/environment';
import { CommonService } from './common.service';
import { Remembered } from './sessions/remembered';
import { stored } from './stored';
import { type Language, Texts } from './texts';
import { within } from './within';

/** The browser's database may be silent: what it remembers counts when it comes. */
const LONGEST_READ_MS = 1000;

/** The choice of language. */
@Injectable({ providedIn: 'root' })
export class TranslateConfigService {
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly remembered = inject(Remembered);
  private readonly chosen = stored('SELECTED_LANGUAGE');

  /** What was chosen last; the page may still wait for it. */
  selected: Language | '' = '';

  /**
   * English, unless a session has just ended on this tab in another language, or a remembered login has one. The login
   * page doesn't wait until all texts have come.
   */
  async setInitialAppLanguage({ login = false } = {}): Promise<void> {
    const last = stored('language')();
    const told = stored('rememberedLanguage')();
    const reading = this.remembered.read();
    const known = await within(LONGEST_READ_MS, reading);
    const language = last || known?.setLanguage || told || languageInitializer.selectedLang;
    if (login) void this.texts.begin(this.choose(language));
    else if (!(await this.setLanguage(language))) await this.texts.use('en');
    if (known) return;
    const { selected } = this;
    void reading.then(({ setLanguage }) => {
      if (this.selected !== selected) void this.remembered.speak(this.selected as Language);
      else if (setLanguage && !last) void this.setLanguage(setLanguage);
    });
  }

  /**
   * Turns the whole page to Arabic for "ar" or "Arabic", to English for anything else, and answers whether it could.
   * A language that can't be had now is tried again at the next start.
   */
  async setLanguage(language: string): Promise<boolean> {
    const shown = await this.texts.use(this.choose(language));
    if (!shown) void this.common.presentToast('This language could not be loaded.');
    return shown;
  }

  private choose(language: string): Language {
    this.chosen.set(language);
    this.selected = language === 'ar' || language === 'Arabic' ? 'ar' : 'en';
    void this.remembered.speak(this.selected);
    return this.selected;
  }

  currentLanguage = () => languageInitializer.selectedLang;
}
