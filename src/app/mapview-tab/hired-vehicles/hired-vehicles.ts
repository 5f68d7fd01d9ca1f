/*
 * Fetches the hirings, lists them in a table and passes the same rows to the Excel and PDF
 * exports. The table and both exports read one `answer`, so a repeated request, which the table
 * asks for with its `again` event, serves all three.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { DataTable } from '../../components/table/table';
import type { HiringCompanyRow } from '../../interfaces/vehicle';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { HiringApi } from '../../services/vehicle/hiring-api';
import { HiringExport } from '../../services/vehicle/hiring-export';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { GridCell } from '../../shared-mod/data-grid/data-grid';

/** The vehicles that are hired out, with the company that has them. The exports also say since when. */
@Component({
  selector: 'app-hired-vehicles',
  imports: [DataTable, GridCell, Icon, Plate, Sheet, TextPipe],
  template: `
    <app-sheet heading="Hiring Company">
      <div end class="joined">
        <button type="button" class="btn" (click)="exportToExcel()">
          <app-icon name="file-xls" />{{ 'Excel' | t }}
        </button>
        <button type="button" class="btn" (click)="createPdf()"><app-icon name="file-pdf" />{{ 'PDF' | t }}</button>
      </div>
      <app-answer-table [answer]="answer()" [columns]="columns" (again)="answer.again()">
        <ng-template gridCell="plateNo" let-row><app-plate [name]="row.plateNo" size="s" /></ng-template>
      </app-answer-table>
    </app-sheet>
  `,
  styles: `
    app-answer-table {
      block-size: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class HiredVehicles {
  private readonly api = inject(HiringApi);
  private readonly files = inject(HiringExport);

  /**
   * A reply of null or undefined passes through as undefined rows instead of throwing inside the
   * stream.
   */
  protected readonly answer = load(() => this.api.list().pipe(map(hirings => hirings?.rows)));
  /**
   * The template's `gridCell` names `plateNo` too, to show a plate there instead of plain text, so
   * a renamed field has to change in both places.
   */
  protected readonly columns: GridColumn<HiringCompanyRow>[] = [
    { field: 'plateNo', head: 'Plate No' },
    { field: 'hiringcompany', head: 'Company' },
  ];

  /**
   * Reads the answer at the click and not when the component is made, so the file gets the rows
   * held at that moment.
   */
  protected createPdf = () => this.files.pdf(this.answer().value);
  protected exportToExcel = () => this.files.excel(this.answer().value);
}
