/*
 * Offers two independent actions. A download passes its events from `HomeApi` to a progress
 * signal, and the finished file is saved, put at the top of the shown list and opened. The PDF is
 * made in the browser alone: a copy of the page's content is drawn to a canvas, which becomes the
 * single image of a one-page document.
 */
import { HttpEventType } from '@angular/common/http';
import { ChangeDetectionStrategy, Component, type ElementRef, inject, signal, viewChild } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { getMimetype } from '../domain/text';
import { Files } from '../services/platform/files';
import { stored } from '../services/stored';
import { TextPipe } from '../services/texts';
import { HomeApi } from './home-api';

/** An example page: it downloads a file, and saves a part of the page as a PDF. */
@Component({
  selector: 'app-home',
  imports: [PageFrame, TextPipe],
  template: `
    <app-frame heading="Home" back="/">
      <div id="parentdiv" #parentdiv>
        <button type="button" class="btn btn--ink" (click)="downloadFile(pdfUrl)">{{ 'Download a file' | t }}</button>
        <button type="button" class="btn" (click)="downloadFromHtml()">{{ 'Save this page as PDF' | t }}</button>
        @if (downloadprogress(); as done) {
          <progress max="100" [value]="done" [attr.aria-label]="'Download a file' | t"></progress>
        }
        <ul>
          @for (file of myFiles(); track $index) {
            <li>{{ file }}</li>
          }
        </ul>
      </div>
    </app-frame>
  `,
  styles: `
    #parentdiv {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 12px;
      padding: var(--edge);
    }
    ul {
      inline-size: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class HomePage {
  private readonly api = inject(HomeApi);
  private readonly files = inject(Files);
  private readonly page = viewChild.required<ElementRef<HTMLElement>>('parentdiv');

  protected readonly pdfUrl = 'assets/sample.pdf';
  private downloadUrl = this.pdfUrl;
  protected readonly myFiles = stored('files');
  /**
   * Per cent. At 0 the template leaves the bar out, so setting 0 also hides it.
   */
  protected readonly downloadprogress = signal(0);

  protected downloadFile(url = this.downloadUrl) {
    this.downloadUrl = url;
    this.api.download(url).subscribe({
      next: event => {
        // 512 of 2048 bytes give 25. If the total is unknown, the loaded bytes are divided by
        // themselves, so the bar stands at 100 from the first bytes on.
        if (event.type === HttpEventType.DownloadProgress)
          this.downloadprogress.set(Math.round((100 * event.loaded) / (event.total || event.loaded)));
        if (event.type === HttpEventType.Response) void this.keep(url.split('/').at(-1)!, event.body!);
      },
      error: error => {
        this.downloadprogress.set(0);
        console.error(error);
      },
    });
  }

  private async keep(name: string, body: Blob) {
    // Hides the bar before the file is saved, so it doesn't stay if saving fails.
    this.downloadprogress.set(0);
    const place = await this.files.save(name, body);
    // Without a place nothing was stored that could be listed or opened.
    if (!place) return;
    this.myFiles.update(files => [place, ...files]);
    await this.files.open(place, getMimetype(name) ?? body.type);
  }

  protected async downloadFromHtml() {
    // Both libraries are loaded at the first use, side by side, so the page itself opens without
    // them.
    const [{ default: draw }, { jsPDF }] = await Promise.all([import('html2canvas'), import('jspdf')]);
    const part = this.page().nativeElement;
    // in Ionic's scrolling element, html2canvas finds nothing to draw
    const copy = document.body.appendChild(part.cloneNode(true) as HTMLElement);
    // Outside its parent the copy would take another width and wrap differently, so it gets the
    // original's. The negative z-index keeps it behind the page while it is drawn.
    copy.style.cssText = `position: absolute; z-index: -1; inline-size: ${part.offsetWidth}px`;
    // The copy is removed even if drawing fails.
    const picture = await draw(copy).finally(() => copy.remove());
    const format = [picture.width, picture.height];
    // jsPDF swaps the sides of a format that doesn't fit the orientation: 1080 by 600 as portrait
    // would become 600 by 1080 and cut the picture off.
    const pdf = new jsPDF({ unit: 'pt', format, orientation: format[0] > format[1] ? 'landscape' : 'portrait' });
    pdf.addImage(picture.toDataURL('image/jpeg', 1), 'JPEG', 0, 0, format[0], format[1]);
    pdf.save('converteddoc.pdf');
  }
}
