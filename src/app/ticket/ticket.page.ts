import { ChangeDetectionStrategy, Component } from '@angular/core';
import { AccountButton } from '../components/account/account';
import { PageFrame } from '../components/page-frame/page-frame';
import { TicketCardComponent } from './ticket-card.component';

@Component({
  selector: 'app-ticket',
  imports: [AccountButton, PageFrame, TicketCardComponent],
  template: `
    <app-frame title="TICKETS" [still]="true">
      <app-account end />
      <div class="stack"><app-ticket-card /></div>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TicketPage {}
