import { inject, Injectable, Injector } from '@angular/core';
import { CommonService } from '../common.service';
import { Files } from '../platform/files';
import { Session } from '../session';
import { Texts } from '../texts';
import { once } from './once';
import { chosenRows, type TableRow } from './table';
import { takesLong, write } from './write';

interface ExcelData {
  /** A key; the file is named after its translation. */
  title: string;
  /** Keys. */
  headers: readonly string[];
  /** They stand as they are, in every language. */
  asWritten?: boolean;
  /** Which columns hold amounts, such as kilometres and prices. Numbers like an IMEI are none. */
  amounts?: readonly boolean[];
  data: readonly TableRow[];
  /** What the user's filter left. */
  data1?: readonly TableRow[] | null;
}

const TYPE = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** Turns a screen's table into a workbook and hands it to the user. */
@Injectable({ providedIn: 'root' })
export class ExportExcelService {
  private readonly common = inject(CommonService);
  private readonly files = inject(Files);
  private readonly injector = inject(Injector);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  exportExcel(table: ExcelData): Promise<void> {
    return once([table, this.texts.lang()], () => this.write(table));
  }

  private async write({ title, headers, asWritten, amounts, data, data1 }: ExcelData) {
    const rows = chosenRows(data, data1);
    if (takesLong(rows)) void this.common.askToWait('Please Wait!');
    const { PdfLogoService } = await import('./pdf-logo.service');
    const name = this.texts.t(title);
    const heads = asWritten ? headers : headers.map(this.texts.t);
    const file = await write(rows, {
      excel: {
        headers: heads,
        amounts,
        mirrored: this.texts.lang() === 'ar',
        title: name,
        logo: await this.injector.get(PdfLogoService).logo(this.session.details().pdfDownloadLogo),
      },
    });
    const place = await this.files.save(`${name}.xlsx`, new Blob([file], { type: TYPE }));
    if (place) await this.files.open(place, TYPE);
  }
}
