import { inject, Injectable } from '@angular/core';
import { languageInitializer } from '../../environments/environment';
import { Remembered } from './sessions/remembered';
import { stored } from './stored';
import { Texts } from './texts';

/** The choice of language. */
@Injectable({ providedIn: 'root' })
export class TranslateConfigService {
  private readonly texts = inject(Texts);
  private readonly remembered = inject(Remembered);
  private readonly chosen = stored('SELECTED_LANGUAGE');

  /** English, unless a session has just ended on this tab in another language, or a remembered login has one. */
  async setInitialAppLanguage(): Promise<void> {
    const { setLanguage } = await this.remembered.read();
    const last = stored('language')();
    await this.setLanguage(last || setLanguage || languageInitializer.selectedLang);
  }

  /** Turns the whole page to Arabic for "ar" or "Arabic", to English for anything else. */
  async setLanguage(language: string): Promise<void> {
    this.chosen.set(language);
    const code = language === 'ar' || language === 'Arabic' ? 'ar' : 'en';
    void this.remembered.speak(code);
    await this.texts.use(code);
  }

  currentLanguage = () => languageInitializer.selectedLang;
}
