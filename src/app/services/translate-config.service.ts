import { inject, Injectable } from '@angular/core';
import { languageInitializer } from '../../environments/environment';
import { stored } from './stored';
import { Texts } from './texts';

/** The choice of language. */
@Injectable({ providedIn: 'root' })
export class TranslateConfigService {
  private readonly texts = inject(Texts);
  private readonly chosen = stored('SELECTED_LANGUAGE', '', { lasting: true });

  /** English, unless a session has just ended on this tab in another language. */
  async setInitialAppLanguage(): Promise<void> {
    const last = stored('language', '', { place: 'sessionStorage' })();
    await this.setLanguage(last || languageInitializer.selectedLang);
  }

  /** Turns the whole page to Arabic for "ar" or "Arabic", to English for anything else. */
  async setLanguage(language: string): Promise<void> {
    this.chosen.set(language);
    await this.texts.use(language === 'ar' || language === 'Arabic' ? 'ar' : 'en');
  }

  currentLanguage = () => languageInitializer.selectedLang;
}
