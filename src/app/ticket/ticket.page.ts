/*
 * Puts the company's tickets into a page frame, or a notice if this edition has no help desk. In
 * that case TicketCardComponent is never created, so its requests for the contact and the tickets
 * don't start.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Blank } from '../components/answer/blank';
import { PageFrame } from '../components/page-frame/page-frame';
import { HelpDesk } from './help-desk';
import { TicketCardComponent } from './ticket-card.component';

@Component({
  selector: 'app-ticket',
  imports: [Blank, PageFrame, TicketCardComponent],
  template: `
    <app-frame heading="TICKETS" [still]="true">
      @if (there) {
        <div class="stack"><app-ticket-card /></div>
      } @else {
        <app-blank empty="This app has no help desk" [answer]="{ state: 'ready' }" />
      }
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TicketPage {
  protected readonly there = inject(HelpDesk).there;
}
