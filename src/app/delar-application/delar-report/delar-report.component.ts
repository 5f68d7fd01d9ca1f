import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { map, NEVER } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Plate } from '../../components/plate/plate';
import { focusFirst } from '../../components/record-form/focus';
import { DataTable } from '../../components/table/table';
import { dayAfter } from '../../domain/time';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { OneStop, Stop } from '../../shared-mod/one-stop';
import { ExportButtons } from '../export-buttons/export-buttons';
import { type DayRange, PeriodFields } from '../period/period';
import { DelarReportApi } from './delar-report-api';
import { exportedReport, REPORT_KINDS, type ReportKind } from './report-kinds';

interface Run {
  kind: ReportKind;
  period: DayRange;
}
const yesterday = (): DayRange => {
  const day = dayAfter(new Date(), -1);
  return { from: day, to: day };
};

/**
 * Four reports about all devices of a dealer: silent devices, devices that never reported, sold devices, and devices
 * whose service expires.
 */
@Component({
  selector: 'app-delar-report',
  imports: [Blank, DataTable, ExportButtons, GridCell, Icon, OneStop, PageFrame, PeriodFields, Plate, Stop, TextPipe],
  templateUrl: './delar-report.component.html',
  styleUrls: ['../../components/catalogue/catalogue.scss', './delar-report.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DelarReportComponent {
  private readonly api = inject(DelarReportApi);
  private readonly injector = inject(Injector);

  private readonly form = viewChild<ElementRef<HTMLElement>>('form');

  protected readonly kinds = REPORT_KINDS;
  protected readonly parameter = signal(REPORT_KINDS[0]);
  protected readonly period = signal(yesterday());
  /** Whether the form is hidden to leave its place to the table. */
  protected readonly toggleShow = signal(false);

  private readonly run = signal<Run | null>(null);
  protected readonly answer = load(this.run, run =>
    run ? this.api.ask(run.kind.name, run.period).pipe(map(rows => rows && { ...run, rows })) : NEVER,
  );
  protected readonly asked = computed(() => !!this.run());
  /** The rows of the newest report, with its own columns and name. */
  private readonly result = computed(() => (this.run() && this.answer().value) || undefined);
  protected readonly hasRows = computed(() => !!this.result()?.rows.length);
  /**
   * The report whose table is shown, also while its rows still load. It is a list of one at most, so that Angular
   * creates a new table for each report.
   */
  protected readonly grids = computed(() => {
    const awaited = this.answer().state === 'loading' && !this.result() && this.run();
    if (awaited) return [awaited.kind];
    return this.hasRows() ? [this.result()!.kind] : [];
  });
  protected readonly shown = computed(() => ({ ...this.answer(), value: this.result()?.rows }));

  /** By keyboard, the choice leads into the form. With a mouse, the user may first look through the list. */
  protected choose(kind: ReportKind, { detail }: MouseEvent) {
    this.handleChange(kind);
    const read = () => focusFirst(this.form()!.nativeElement);
    if (!detail) afterNextRender({ read }, { injector: this.injector });
  }

  protected handleChange(kind: ReportKind) {
    this.parameter.set(kind);
    this.period.set(yesterday());
    this.run.set(null);
  }

  protected onsubmit() {
    this.run.set({ kind: this.parameter(), period: this.period() });
    this.answer.again();
  }

  /** Shows or hides the form. Its dates are then again those of the report in the table. */
  protected toggleView() {
    this.toggleShow.update(folded => !folded);
    const run = this.run();
    if (run?.kind.dated) this.period.set(run.period);
  }

  protected createPdf = async () => (await this.writer()).toPdf({ ...this.exported(), name: this.exported().title });
  protected exportToExcel = async () => {
    const report = this.exported();
    const name = `${report.title}_${new Date().toLocaleDateString()}`;
    await (await this.writer()).toExcel({ ...report, name });
  };

  private exported() {
    const { kind, rows } = this.result()!;
    return exportedReport(kind, rows);
  }
  private async writer() {
    return this.injector.get((await import('../../services/export/wide-export')).WideExport);
  }
}
