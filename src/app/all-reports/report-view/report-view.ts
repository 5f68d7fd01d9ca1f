import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  inject,
  input,
  model,
  TemplateRef,
} from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { app } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Search } from '../../components/search/search';
import { lookUp } from '../../domain/look-up';
import type { ReportColumn, ReportRow } from '../../domain/reports/definition';
import { exportColumns } from '../../domain/reports/grids';
import { CommonService } from '../../services/common.service';
import { TextPipe } from '../../services/texts';
import type { OpenedReport } from './opened-report';

/** These files have English heads in every language. Some columns are named by other text keys. */
const HEADS = {
  'Distance driven': 'Odometer',
  'Running time': 'Running',
  'Stop time': 'Stop',
  'Towed time': 'Towed',
  'Idle time': 'Idle',
  'Last maintanance': 'Last maintenance',
};

/** A result as a PDF file. */
export interface ReportPdf {
  /** The file's name. */
  name: string;
  /** The columns, if not those of the report's exports. */
  columns?: readonly ReportColumn[];
  /** The rows, if not the whole result as it was sent. */
  rows?: () => readonly ReportRow[];
  /** The text of a cell, if not the field as it was sent. */
  cell?: (row: ReportRow, field: string) => unknown;
}

/**
 * The page of a report's result on a phone. Its content is an `ng-template`, which is only created if there is a
 * result. Further buttons have the attribute `end`.
 */
@Component({
  selector: 'app-report-view',
  imports: [Blank, Icon, NgTemplateOutlet, PageFrame, Search, TextPipe],
  template: `
    <app-frame [heading]="opened().report?.name ?? 'Reports'" [back]="reports" [still]="still()">
      <ng-container ngProjectAs="[end]">
        @if (filled()) {
          <ng-content select="[end]" />
          @if (pdf()) {
            <button type="button" class="btn btn--icon" [attr.aria-label]="'PDF' | t" (click)="createPdf()">
              <app-icon name="file-pdf" />
            </button>
          }
        }
      </ng-container>
      @if (filled() && find()) {
        <app-search tools [hint]="find()!" [(text)]="search" />
      }
      @if (filled()) {
        <ng-container [ngTemplateOutlet]="content()" />
      } @else {
        <app-blank class="card" [answer]="{ state: 'ready' }" why="Choose a report and run it again">
          <button type="button" class="btn btn--s" (click)="getBack()">{{ 'Reports' | t }}</button>
        </app-blank>
      }
    </app-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    app-blank {
      margin: 12px;
      padding: 28px 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportView {
  private readonly common = inject(CommonService);
  private readonly nav = inject(NavController);

  readonly opened = input.required<OpenedReport>();
  /** The PDF that the page offers. Without it there is no PDF button. */
  readonly pdf = input<ReportPdf>();
  /** The hint in the search field, as a text key. Without it there is no search. */
  readonly find = input<string>();
  readonly search = model('');
  /** The page itself does not scroll, because its parts do. */
  readonly still = input(false);

  protected readonly content = contentChild.required(TemplateRef);
  protected readonly filled = computed(() => {
    const { rows, tabs } = this.opened();
    return rows.length > 0 || Object.keys(tabs ?? {}).length > 0;
  });

  constructor() {
    void this.common.dismissLoader(); // a spinner that only appears now would stay over the result
  }

  /** The address of the list of reports: this page's address without the report's key. */
  protected readonly reports = inject(Router).url.replace(/\/[^/]*$/, '');
  protected readonly getBack = () => void this.nav.navigateBack(this.reports);

  protected createPdf() {
    const { report, rows: sent } = this.opened();
    const { name, rows: all = () => sent, cell = (row, field) => row[field] } = this.pdf()!;
    const columns = this.pdf()!.columns ?? (report ? exportColumns(report, sent, app) : []);
    const rows = all().map(row => columns.map(([, field]) => cell(row, field) ?? ''));
    const heads = columns.map(([head]) => lookUp(HEADS, head) ?? head);
    void this.common.downloadPdfReports(heads, rows, name);
  }
}
