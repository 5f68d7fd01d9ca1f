/*
 * Shows the rows of a device list as cards and exports them, with the description in `of` naming
 * the keys to read, so that it works for different kinds of rows. Renewals are kept apart in
 * `RenewedRows`: the dialog reports a new day there, and both the cards and the exports read each
 * row through `latest`, so they agree without loading the list again.
 */
import { ChangeDetectionStrategy, Component, inject, Injector, input } from '@angular/core';
import { CardList, CardOf } from '../../../components/card-list/card-list';
import { Chip } from '../../../components/mark/mark';
import { RowCard } from '../../../components/register/row-card';
import { Dialogs } from '../../../services/dialogs';
import { TextPipe } from '../../../services/texts';
import { ExportButtons } from '../../export-buttons/export-buttons';
import { type DeviceList, exportedDevices, RenewedRows } from '../device-list';

const PAGE = 12;

/** Devices as cards, with buttons to renew one and to export all. Its content is the heading of the list. */
@Component({
  selector: 'app-subscription-report',
  imports: [Chip, CardList, CardOf, ExportButtons, RowCard, TextPipe],
  template: `
    <div class="head">
      <ng-content />
      <app-export-buttons [excel]="exportToExcel" [pdf]="createPdf" />
    </div>
    <app-card-list [page]="page">
      <app-row-card *card="let row of rows()" [row]="renewed.latest(row)" [columns]="of().columns">
        @if (statusOf(row); as status) {
          <app-chip [status]="status" />
        }
        @if (row[of().imei]) {
          <button type="button" class="btn btn--s" (click)="updateSubscription(row)">{{ 'Renew' | t }}</button>
        } @else {
          <p foot>{{ 'It cannot be renewed here: its IMEI is missing.' | t }}</p>
        }
      </app-row-card>
    </app-card-list>
  `,
  styles: `
    .head {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
      margin-block-end: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SubscriptionReportComponent<Row extends object> {
  private readonly dialogs = inject(Dialogs);
  private readonly injector = inject(Injector);
  protected readonly renewed = inject(RenewedRows);

  readonly of = input.required<DeviceList<Row>>();
  readonly rows = input.required<readonly Row[]>();
  protected readonly page = PAGE;

  /**
   * Undefined if this kind of list has no status, and an empty text if the row lacks one. The
   * template shows no chip for either.
   */
  protected statusOf(row: Row) {
    const { status } = this.of();
    return status && String(row[status] ?? '');
  }

  protected updateSubscription(row: Row) {
    const { imei, expiry } = this.of();
    // The dialog calls this after a renewal is saved, and also when the server tells it a date
    // while it checks, even if the user then cancels.
    const renewed = (day: string) => this.renewed.renew(row, expiry, day);
    const load = () => import('../renewal/renewal.page');
    // Taken from the latest row, so that a second renewal is compared with the day set by the
    // first. The dialog gets an empty text if there is no date.
    const paidUntil = String(this.renewed.latest(row)[expiry[0]] ?? '');
    return this.dialogs.open(load, { value: String(row[imei]), paidUntil, renewed }, 'sheet renewalPage');
  }

  /**
   * An arrow function, because the template hands it to the buttons as a value and it must keep
   * its `this`. The export code loads on the first use; after that await `inject` would no longer
   * work, hence the injector.
   */
  protected exportToExcel = async () => {
    const { ExportExcelService } = await import('../../../services/export/export-excel.service');
    const { headers, rows: data } = this.table();
    await this.injector.get(ExportExcelService).exportExcel({ title: 'Subscription', headers, data });
  };
  protected createPdf = async () => {
    const { WideExport } = await import('../../../services/export/wide-export');
    const file = { title: 'Subscription List', name: this.of().pdf };
    await this.injector.get(WideExport).toPdf({ ...this.table(), ...file }, true);
  };

  /**
   * Makes the headers and rows that both exports share. The serial number comes before the columns
   * that the list names.
   */
  private table() {
    const headers = ['SNo', ...this.of().exports.map(([head]) => head)];
    const latest = this.rows().map(row => this.renewed.latest(row));
    return { headers, rows: exportedDevices(this.of(), latest) };
  }
}
