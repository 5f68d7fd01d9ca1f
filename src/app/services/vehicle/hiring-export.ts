/*
 * Turns rows of hired-out vehicles into a PDF or an Excel sheet. Both ways share one title, one
 * set of headings and one cell mapping, so their columns stay alike.
 */
import { inject, Injectable, Injector } from '@angular/core';
import type { HiringCompanyRow } from '../../interfaces/vehicle';
import { CommonService } from '../common.service';
import { AppPlatform } from '../platform/platform';

const NAME = 'Hiring CompanyInfo';
const HEAD = ['Plate No', 'Hiring Company', 'Eff From', 'Eff To', 'Last Upd By', 'Last Upd Dt'];

/**
 * The cells pair with HEAD by position alone, so a new column needs its heading at the same index.
 */
const cellsOf = ({ plateNo, hiringcompany, effFrom, effTo, lastUpdBy, lastUpdDt }: HiringCompanyRow) => [
  plateNo,
  hiringcompany,
  effFrom,
  effTo,
  lastUpdBy,
  lastUpdDt,
];

/** Which vehicles are hired out, to whom and since when, as a file. */
@Injectable({ providedIn: 'root' })
export class HiringExport {
  private readonly common = inject(CommonService);
  private readonly injector = inject(Injector);
  private readonly platform = inject(AppPlatform).desktop ? 'desktop' : 'mobile';

  pdf = (rows: readonly HiringCompanyRow[] = []) =>
    this.common.createPdf(HEAD, rows.map(cellsOf), null, NAME, this.platform, NAME);

  async excel(rows: readonly HiringCompanyRow[] = []) {
    // Loaded on export rather than with this service; the injector then supplies the instance.
    const { ExportExcelService } = await import('../export/export-excel.service');
    await this.injector.get(ExportExcelService).exportExcel({ title: NAME, headers: HEAD, data: rows.map(cellsOf) });
  }
}
