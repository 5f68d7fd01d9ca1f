/*
 * Turns a wide table into a PDF or Excel file and puts it on the user's device. Both ways pass
 * through `once` with a list that names the format and the table, then `write` has a worker build
 * the file, and `keep` saves it. Headers and rows go out in the order given: `mirrored` and
 * `amounts` are not read here.
 */
import { inject, Injectable } from '@angular/core';
import { Files } from '../platform/files';
import logo from './logos/halvo-short.png' with { loader: 'dataurl' };
import { once } from './once';
import { PdfLogoService } from './pdf-logo.service';
import type { Source } from './table';
import { write } from './write';

const PDF = 'application/pdf';
const EXCEL = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

interface WideTable extends Source {
  title: string;
  /** The file's name without its ending. */
  name: string;
}

/** Exports long lists with many columns. Their texts are not translated. */
@Injectable({ providedIn: 'root' })
export class WideExport {
  private readonly files = inject(Files);
  /**
   * Travels to the worker within the job, because the PDF is drawn there.
   */
  private readonly font = inject(PdfLogoService).font['Amiri-Regular'];

  /** `dated` puts today beside the title. */
  toPdf({ rows, headers, title, name }: WideTable, dated = false): Promise<void> {
    const date = dated ? americanDate(new Date()) : undefined;
    return once(['pdf', rows, headers, title, name], async () => {
      const file = await write(rows, { wide: { headers, title, date, logo, font: this.font } });
      await this.keep(`${name}.pdf`, file, PDF);
    });
  }

  toExcel({ rows, headers, title, name }: WideTable): Promise<void> {
    return once(['excel', rows, headers, title, name], async () => {
      const file = await write(rows, { excel: { headers, title, logo, form: 'report' } });
      await this.keep(`${name}.xlsx`, file, EXCEL);
    });
  }

  private async keep(name: string, file: Blob, type: string) {
    // Wrapped anew so that the file bears this type, whatever type the worker's blob has.
    const place = await this.files.save(name, new Blob([file], { type }));
    // Without a place from `save` there is nothing to open.
    if (place) await this.files.open(place, type);
  }
}

/** "12/25/2026" */
const americanDate = (day: Date) =>
  day.toLocaleDateString('en-US', { year: 'numeric', month: '2-digit', day: '2-digit' });
