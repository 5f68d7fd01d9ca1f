import { ChangeDetectionStrategy, Component, computed, effect, inject, output, untracked } from '@angular/core';
import { NEVER } from 'rxjs';
import { DataTable } from '../../components/table/table';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { Texts } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { LoadedTrack } from './loaded-track';
import { type ReportRow, TrackApi } from './track-api';

/** The server's own report of the chosen time, with a column for each field that it sends. */
@Component({
  selector: 'app-trip-report',
  imports: [DataTable],
  template: ` <app-table [answer]="answer()" [columns]="columns()" (again)="answer.again()" /> `,
  styles: `
    :host {
      display: grid;
      min-block-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TripReport {
  private readonly api = inject(TrackApi);
  private readonly common = inject(CommonService);
  private readonly loaded = inject(LoadedTrack);
  private readonly texts = inject(Texts);
  /** There is nothing to show. */
  readonly none = output();

  protected readonly answer = load(this.loaded.period, period => {
    const vin = this.loaded.vehicle()?.vin;
    return period && vin ? this.api.report(vin, period) : NEVER;
  });
  protected readonly columns = computed(() => {
    const fields = new Set((this.answer().value ?? []).flatMap(row => Object.keys(row)));
    return [...fields].map((field): GridColumn<ReportRow> => ({ field, head: field }));
  });

  constructor() {
    effect(() => {
      const { state, value } = this.answer();
      if (state === 'ready' && !value!.length) untracked(() => this.tellNone());
    });
  }

  private tellNone() {
    const { t } = this.texts;
    this.none.emit();
    void this.common.presentAlert(t('Warning'), t('No Data'));
  }
}
