/*
 * Lists students as cards, each with the contact number and the messages about that student.
 * ReportView renders the cards from the opened report, and studentAlerts turns each row into
 * alerts with a type and a status. Only the exact status "sent" gives the check mark and the word
 * "Sent"; anything else, a missing status included, counts as not sent.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { CardList, CardOf } from '../components/card-list/card-list';
import { Icon } from '../components/icon/icon';
import { studentAlerts } from '../domain/reports/school';
import { textOf } from '../domain/text';
import { TextPipe } from '../services/texts';
import { openedReport } from './report-view/opened-report';
import { ReportView } from './report-view/report-view';

/** Which messages about their child parents were sent. */
@Component({
  selector: 'app-student-alert-report',
  imports: [CardList, CardOf, Icon, ReportView, TextPipe],
  template: `
    <app-report-view [opened]="opened">
      <ng-template>
        <app-card-list [page]="30">
          <article *card="let row of opened.rows" class="card">
            <div class="card__head">
              <h2>{{ textOf(row['StudentName']) }}</h2>
              <bdi class="num">{{ textOf(row['Contactno']) }}</bdi>
            </div>
            <ul>
              @for (alert of told(row); track $index) {
                @let sent = alert.status === 'sent';
                <li [class.sent]="sent">
                  <app-icon [name]="sent ? 'check-circle' : 'x-circle'" />
                  <span class="sr">{{ (sent ? 'Sent' : 'Not sent') | t }}</span>
                  {{ textOf(alert.type) | t }}
                </li>
              }
            </ul>
          </article>
        </app-card-list>
      </ng-template>
    </app-report-view>
  `,
  styles: `
    app-card-list {
      padding: 12px 12px 0;
    }
    article {
      padding: 14px 16px;
    }
    ul {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 8px 12px;
      margin-block-start: 10px;
    }
    li {
      display: flex;
      align-items: center;
      gap: 8px;
    }
    app-icon {
      font-size: 20px;
      color: var(--danger);
    }
    .sent app-icon {
      color: var(--st-good);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StudentAlertReportPage {
  protected readonly opened = openedReport();
  /**
   * Templates reach only members of their class, so the two imported functions are kept as fields.
   * This one runs for each card's row, and its alerts are tracked by position because they need no
   * identity of their own.
   */
  protected readonly told = studentAlerts;
  protected readonly textOf = textOf;
}
