import { inject, Injectable } from '@angular/core';
import { CommonService } from '../common.service';
import { AppPlatform } from '../platform/platform';
import { Files } from '../platform/files';
import { Session } from '../session';
import { Texts } from '../texts';
import type { PdfContent } from './pdf-document';
import { once } from './once';
import { PdfLogoService } from './pdf-logo.service';
import { chosenRows, type Source, type TableRow } from './table';
import { takesLong, write } from './write';

const PDF = 'application/pdf';

/** Turns a screen's table into a PDF document and hands it to the user. */
@Injectable({ providedIn: 'root' })
export class PdfExport {
  private readonly common = inject(CommonService);
  private readonly files = inject(Files);
  private readonly logos = inject(PdfLogoService);
  private readonly native = inject(AppPlatform).native;
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Headers and name are keys. The date stands on a second line of the title. The file's name is English. */
  createPdf(
    headers: readonly string[],
    rows: readonly TableRow[],
    filtered: readonly TableRow[] | null | undefined,
    _exportTitle: string | null | undefined,
    platform: string,
    name: string,
    date?: string | null,
  ): Promise<void> {
    const arabic = this.texts.lang() === 'ar';
    const title = this.texts.t(name);
    const file = arabic ? name : title;
    return once([headers, rows, filtered, name, date, arabic], async () => {
      const pdf = await this.write({
        headers: headers.map(this.texts.t),
        rows: chosenRows(rows, filtered),
        mirrored: arabic,
        title: date == null ? [title] : [title, date],
        align: arabic ? 'right' : 'left',
      });
      if (platform === 'desktop' && !this.native) await this.files.save(`${file}.pdf`, pdf);
      else await this.keep(`${file} ${new Date().toDateString()}.pdf`, pdf);
    });
  }

  /** The plain form of the phone's reports. */
  downloadPdfReports(headers: readonly string[], rows: readonly TableRow[], name: string): Promise<void> {
    return once([headers, rows, name], async () => {
      const pdf = await this.write({ headers, rows, title: ['Reports'], align: 'left' });
      await this.keep(`${name}.pdf`, pdf);
    });
  }

  /** Takes a finished document as a data address. */
  downloadpdfMobile(base64: string, name: string): Promise<void> {
    return once([base64, name], () => {
      const bytes = Uint8Array.from(atob(base64.split(',')[1]), letter => letter.charCodeAt(0));
      return this.keep(name, new Blob([bytes], { type: PDF }));
    });
  }

  /** Saves a document, says where it lies and opens it. */
  private async keep(name: string, pdf: Blob): Promise<void> {
    const place = await this.files.save(name, pdf);
    if (!place) return;
    const told = this.texts.t('The PDF downloaded successfully saved in this path ');
    await this.common.presentToast(`${told}\u2066${place}\u2069`); // a path reads from the left, also in Arabic
    await this.files.open(place, PDF);
  }

  private async write({ rows, ...around }: Source & Pick<PdfContent, 'title' | 'align'>): Promise<Blob> {
    if (takesLong(rows)) void this.common.askToWait('Please Wait!');
    const logo = await this.logos.logo(this.session.details().pdfDownloadLogo);
    const font = this.logos.font['Amiri-Regular'];
    return new Blob([await write(rows, { pdf: { ...around, logo, font } })], { type: PDF });
  }
}
