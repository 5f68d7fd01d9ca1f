import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { TicketCardComponent } from './ticket-card.component';

@Component({
  selector: 'app-ticket',
  imports: [PageFrame, TicketCardComponent],
  template: `
    <app-frame heading="TICKETS" [still]="true">
      <div class="stack"><app-ticket-card /></div>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TicketPage {}
