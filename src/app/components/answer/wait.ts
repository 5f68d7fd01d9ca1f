import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TextPipe } from '../../services/texts';

/**
 * A spinner over a single panel while the rest of the page can be used. It only appears after a moment, so not at all
 * if the answer is quick.
 */
@Component({
  selector: 'app-wait',
  imports: [IonSpinner, TextPipe],
  template: `<div class="card"><ion-spinner name="circles" />{{ 'Please Wait!' | t }}</div>`,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: grid;
      place-items: center;
      pointer-events: none;
      animation: come var(--t-fast) 300ms backwards;
    }
    @keyframes come {
      from {
        opacity: 0;
      }
    }
    div {
      display: flex;
      align-items: center;
      gap: 16px;
      padding: 18px 22px;
      box-shadow: var(--e3);
      font: var(--type-button-l);
    }
    ion-spinner {
      --color: var(--ink-900);
    }
  `,
  host: { role: 'status' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Wait {}
