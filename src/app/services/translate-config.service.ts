import { inject, Injectable } from '@angular/core';
import { languageInitializer } from '../../environments/environment';
import { CommonService } from './common.service';
import { Remembered } from './sessions/remembered';
import { stored } from './stored';
import { type Language, Texts } from './texts';
import { A_MOMENT_MS, within } from './within';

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
   * English, unless a session on this tab goes on or has just ended in another language, or a remembered login has one.
   * The login page doesn't wait until all texts have come.
   */
  async setInitialAppLanguage({ login = false } = {}): Promise<void> {
    const reading = this.remembered.read();
    const read = await within(A_MOMENT_MS, reading);
    const last = stored('language')();
    const first = last || read?.setLanguage || stored('rememberedLanguage')() || languageInitializer.selectedLang;
    if (login) void this.texts.begin(this.choose(first));
    else if (!(await this.setLanguage(first))) await this.texts.use('en');
    if (last || read) return;
    void reading.then(({ setLanguage }) => {
      const chosenSince = this.chosen() !== first;
      if (setLanguage && !chosenSince) void this.setLanguage(setLanguage);
    });
  }

  /**
   * Changes the page to Arabic for "ar" or "Arabic", and to English for any other text. Resolves to whether that
   * worked. If the texts did not load, the next start of the app tries again.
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

  /** Not in use yet: part of the agreed interface. */
  currentLanguage = () => languageInitializer.selectedLang;
}
