import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { map } from 'rxjs';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { DataTable } from '../../components/table/table';
import type { HiringCompanyRow } from '../../interfaces/vehicle';
import { CommonService } from '../../services/common.service';
import { ExportExcelService } from '../../services/export/export-excel.service';
import { load } from '../../services/load';
import { Device } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { HiringApi } from '../../services/vehicle/hiring-api';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { GridCell } from '../../shared-mod/data-grid/data-grid';

const NAME = 'Hiring CompanyInfo';
const HEAD = ['Plate No', 'Hiring Company', 'Eff From', 'Eff To', 'Last Upd By', 'Last Upd Dt'];

/** Which vehicles are hired out, and to whom. The exports tell since when as well. */
@Component({
  selector: 'app-hired-vehicles',
  imports: [DataTable, GridCell, Icon, Plate, Sheet, TextPipe],
  template: `
    <app-sheet title="Hiring Company">
      <div end class="joined">
        <button type="button" class="btn" (click)="createPdf()"><app-icon name="file-pdf" />{{ 'PDF' | t }}</button>
        <button type="button" class="btn" (click)="exportToExcel()">
          <app-icon name="file-xls" />{{ 'Excel' | t }}
        </button>
      </div>
      <app-answer-table [answer]="answer()" [columns]="columns" (again)="answer.again()">
        <ng-template gridCell="plateNo" let-row><app-plate [name]="row.plateNo" size="s" /></ng-template>
      </app-answer-table>
    </app-sheet>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class HiredVehicles {
  private readonly api = inject(HiringApi);
  private readonly common = inject(CommonService);
  private readonly excel = inject(ExportExcelService);
  private readonly platform = inject(Device).desktop ? 'desktop' : 'mobile';

  protected readonly answer = load(
    () => null,
    () => this.api.list().pipe(map(hirings => hirings?.rows)),
  );
  protected readonly columns: GridColumn<HiringCompanyRow>[] = [
    { field: 'plateNo', head: 'Plate No' },
    { field: 'hiringcompany', head: 'Company' },
  ];
  private readonly rows = computed(() =>
    (this.answer().value ?? []).map(({ plateNo, hiringcompany, effFrom, effTo, lastUpdBy, lastUpdDt }) => [
      plateNo,
      hiringcompany,
      effFrom,
      effTo,
      lastUpdBy,
      lastUpdDt,
    ]),
  );

  protected createPdf = () => this.common.createPdf(HEAD, this.rows(), null, NAME, this.platform, NAME);
  protected exportToExcel = () => this.excel.exportExcel({ title: NAME, headers: HEAD, data: this.rows() });
}
