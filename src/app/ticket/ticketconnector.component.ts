/*
 * Shows a ticket's subject, state, id and times as a card, and emits "open" when its button is
 * clicked. It doesn't open anything itself: the list that holds it decides how. The card learns
 * from the stored id whether its ticket is the open one, and then changes its colours.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { lookUp } from '../domain/look-up';
import type { HelpDeskTicketRecord } from '../interfaces/helpdesk';
import { AppPlatform } from '../services/platform/platform';
import { stored } from '../services/stored';
import { DigitsPipe, TextPipe } from '../services/texts';
import { MomentPipe } from './moment';

/**
 * The keys are the help desk's status numbers. Those above 3, "Resolved" and "closed", get the
 * paler badge of a ticket that is over.
 */
const WORDS = { 2: 'open', 3: 'pending', 4: 'Resolved', 5: 'closed' };

/** A ticket in the list. */
@Component({
  selector: 'app-ticketconnector',
  imports: [DigitsPipe, MomentPipe, TextPipe],
  template: `
    <button type="button" class="whole" [attr.aria-label]="items().subject" (click)="open.emit()"></button>
    <div class="card__head">
      <h2>
        <bdi>{{ items().subject }}</bdi>
      </h2>
      @if (state(); as state) {
        <span class="state" [class.is-over]="items().status > 3">{{ state | t }}</span>
      }
    </div>
    <dl class="num facts facts--halves">
      <div class="wide">
        <dt>{{ 'Ticket id' | t }}</dt>
        <dd>{{ items().id | n }}</dd>
      </div>
      <div>
        <dt>{{ 'Created on ' | t }}</dt>
        <dd>
          <bdi>{{ items().created_at | moment }}</bdi>
        </dd>
      </div>
      <div>
        <dt>{{ 'Last Updated' | t }}</dt>
        <dd>
          <bdi>{{ items().updated_at | moment }}</bdi>
        </dd>
      </div>
    </dl>
  `,
  styles: `
    .state {
      flex: none;
      padding: 2px 9px;
      border-radius: 99px;
      background: var(--ink-900);
      color: #fff;
      font: var(--type-word);
    }
    .state.is-over {
      background: var(--ink-100);
      color: var(--text-2);
    }
    :host(.on-ink) .state {
      background: #fff;
      color: var(--ink-900);
      &.is-over {
        background: var(--ink-700);
        color: #fff;
      }
    }
  `,
  host: { class: 'card card--row', '[class.on-ink]': 'inFront()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TicketconnectorComponent {
  private readonly platform = inject(AppPlatform);
  /**
   * TicketCardComponent writes this on a desktop only, as a string. The ticket's id is a number,
   * so it is turned into a string before the two are compared: 7 matches "7".
   */
  private readonly last = stored('coversationId');

  readonly items = input.required<HelpDeskTicketRecord>();
  readonly open = output();
  /**
   * If no word is found for the status, the template shows no badge.
   */
  protected readonly state = computed(() => lookUp(WORDS, String(this.items().status)));
  /** Whether its conversation is open beside the list. */
  protected readonly inFront = computed(() => !this.platform.phone && String(this.items().id) === this.last());
}
