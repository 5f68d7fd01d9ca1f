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
import type { ReportColumn, ReportRow } from '../../domain/reports/definition';
import { exportColumns } from '../../domain/reports/grids';
import { CommonService } from '../../services/common.service';
import { TextPipe } from '../../services/texts';
import type { OpenedReport } from './opened-report';

/** A result as a file. Its heads are printed as they are. */
export interface ReportPdf {
  /** Of the file. */
  name: string;
  /** If not those of the report's exports. */
  columns?: readonly ReportColumn[];
  /** If not the whole result as it was sent. */
  rows?: () => readonly ReportRow[];
  /** What stands in a cell, if not the field as it was sent. */
  cell?: (row: ReportRow, field: string) => unknown;
}

/**
 * The page of a report's result on a phone. What it shows of the result is its content, in an `ng-template`: it begins
 * only where there is one. Further buttons are `end`.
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
  /** Without it there is no PDF to take along. */
  readonly pdf = input<ReportPdf>();
  /** What can be searched for, a text key. Without it there is no search. */
  readonly find = input<string>();
  readonly search = model('');
  /** The page does not scroll: its parts do. */
  readonly still = input(false);

  protected readonly content = contentChild.required(TemplateRef);
  protected readonly filled = computed(() => {
    const { rows, tabs } = this.opened();
    return rows.length > 0 || Object.keys(tabs ?? {}).length > 0;
  });

  constructor() {
    void this.common.dismissLoader(); // one that was still on its way would stay over the result
  }

  /** Their address is this one without the report's key. */
  protected readonly reports = inject(Router).url.replace(/\/[^/]*$/, '');
  protected readonly getBack = () => void this.nav.navigateBack(this.reports);

  protected createPdf() {
    const { report, rows: sent } = this.opened();
    const { name, rows: all = () => sent, cell = (row, field) => row[field] } = this.pdf()!;
    const columns = this.pdf()!.columns ?? (report ? exportColumns(report, sent, app) : []);
    const rows = all().map(row => columns.map(([, field]) => cell(row, field) ?? ''));
    const heads = columns.map(([head]) => head);
    void this.common.downloadPdfReports(heads, rows, name);
  }
}
