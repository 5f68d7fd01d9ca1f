import { inject, Injectable } from '@angular/core';
import { languageInitializer } from '../../environments/environment';
import { CommonService } from './common.service';
import { Remembered } from './sessions/remembered';
import { stored } from './stored';
import { type Language, Texts } from './texts';

/** The choice of language. */
@Injectable({ providedIn: 'root' })
export class TranslateConfigService {
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly remembered = inject(Remembered);
  private readonly chosen = stored('SELECTED_LANGUAGE');

  /** What was chosen last; the page may still wait for it. */
  selected: Language | '' = '';

  /** English, unless a session has just ended on this tab in another language, or a remembered login has one. */
  async setInitialAppLanguage(): Promise<void> {
    const { setLanguage } = await this.remembered.read();
    const last = stored('language')();
    const shown = await this.setLanguage(last || setLanguage || languageInitializer.selectedLang);
    if (!shown) await this.texts.use('en');
  }

  /**
   * Turns the whole page to Arabic for "ar" or "Arabic", to English for anything else, and answers whether it could.
   * A language that can't be had now is tried again at the next start.
   */
  async setLanguage(language: string): Promise<boolean> {
    this.chosen.set(language);
    this.selected = language === 'ar' || language === 'Arabic' ? 'ar' : 'en';
    void this.remembered.speak(this.selected);
    const shown = await this.texts.use(this.selected);
    if (!shown) void this.common.presentToast('This language could not be loaded.');
    return shown;
  }

  currentLanguage = () => languageInitializer.selectedLang;
}
