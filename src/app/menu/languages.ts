/*
 * Draws a button for each language and marks the one in use. A click passes the code to
 * setLanguage, while the pressed state is read from texts.lang(), so a button looks pressed only
 * once that returns its code.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Texts } from '../services/texts';
import { TranslateConfigService } from '../services/translate-config.service';

/** The buttons that change the language. */
@Component({
  selector: 'app-languages',
  template: `
    @for (language of languages; track language.code) {
      <button
        type="button"
        [lang]="language.code"
        [attr.aria-label]="language.name"
        [attr.aria-pressed]="texts.lang() === language.code"
        (click)="translate.setLanguage(language.code)"
      >
        {{ language.sign }}
      </button>
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      padding: 3px;
      border-radius: 12px;
      background: var(--frame-raised);
    }
    :host(.upright) {
      flex-direction: column;
    }
    button {
      inline-size: 35px;
      block-size: 30px;
      border-radius: 9px;
      font: var(--type-value);
      text-align: center;
      color: var(--on-frame-2);
    }
    @media (pointer: coarse) {
      button {
        inline-size: 48px;
        block-size: 44px;
      }
    }
    [aria-pressed='true'] {
      background: var(--desk);
      color: var(--ink-900);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Languages {
  protected readonly texts = inject(Texts);
  protected readonly translate = inject(TranslateConfigService);
  /**
   * The sign is what the button shows, and the name replaces it for screen readers. A further
   * entry here gets its button without a change to the template, but its code must be unique
   * because the loop tracks by it.
   */
  protected readonly languages = [
    { code: 'en', sign: 'EN', name: 'EN, English' },
    { code: 'ar', sign: 'ع', name: 'العربية' },
  ] as const;
}
