import { ChangeDetectionStrategy, Component, computed, effect, inject, input, output, untracked } from '@angular/core';
import { firstValueFrom, of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import type { FieldOf } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { Icon } from '../../components/icon/icon';
import { ChoiceField } from '../../components/record-form/choice';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { ALERT_TYPES } from '../../domain/reports/alerts';
import { count } from '../../domain/reports/choice';
import type { ReportDefinition, ReportEntries } from '../../domain/reports/definition';
import { refusal } from '../../domain/reports/reports';
import { scheduleRefusal } from '../../domain/reports/schedule';
import { firstEntries, latestDay } from '../../domain/reports/start';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { stored } from '../../services/stored';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { ComboBox } from '../../shared-mod/combo-box/combo-box';
import { ReportRun } from '../report-run';
import { ReportsApi } from '../reports-api';
import { FIELDS } from './fields';
import { Moment } from './moment';

/** What one report has to know before it can be asked for. */
@Component({
  selector: 'app-rir-report-form',
  imports: [ChoiceField, ComboBox, DigitsPipe, Field, FormSubmit, Icon, Moment, TextPipe],
  templateUrl: './rir-report-form.component.html',
  styleUrl: './rir-report-form.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RirReportFormComponent {
  private readonly api = inject(ReportsApi);
  private readonly dialogs = inject(Dialogs);
  private readonly fleet = inject(FleetStore);
  private readonly run = inject(ReportRun);
  private readonly texts = inject(Texts);

  readonly report = input.required<ReportDefinition>();
  /** The one vehicle that all reports are about, if there is one. */
  readonly vehicle = input<Pick<LiveVehicleRecord, 'vin' | 'plateNo'>>();
  /** The reports that can be sent by mail. */
  readonly mailed = input<readonly string[]>([]);
  /** Something was asked for, or scheduled. */
  readonly asked = output();

  protected readonly has = computed(() => new Set(this.report().fields));
  protected readonly latest = computed(() => latestDay(this.report(), new Date()));

  /** Whether the company's reports tell addresses. */
  private readonly showaddress = stored('addressreport');

  private readonly routes = load(
    () => this.has().has('routetype'),
    school => (school ? this.api.routes() : of([])),
  );
  protected readonly types = computed(() => {
    const { name } = this.report();
    const list = Object.hasOwn(ALERT_TYPES, name) && ALERT_TYPES[name as keyof typeof ALERT_TYPES];
    const types = (list && storageVariable.comboReports?.[list]?.split(',').filter(Boolean)) || [];
    return types.map(type => ({ value: type, label: type }));
  });

  protected readonly form = recordForm<ReportEntries>({
    record: () => firstEntries(this.report(), new Date(), this.vehicle()?.vin),
    fields: () => this.report().fields.flatMap(field => this.own(field) ?? FIELDS[field] ?? []),
    missing: 'Please select the valid data',
    save: entries => (this.report().name === 'Recurrence' ? this.schedule(entries) : this.show(entries)),
  });

  /** Fields whose choices only this form knows. */
  private own(field: string): readonly FieldOf<ReportEntries>[] | undefined {
    if (field === 'allReportList')
      return [{ key: 'allReportList', label: 'Report', kind: 'choice', required: true, choices: this.mailed }];
    if (field === 'routetype')
      return [{ key: 'routetype', label: 'Route', kind: 'choice', required: true, choices: this.routes }];
    return undefined;
  }
  protected readonly plain = computed(() =>
    this.form.fields().filter(({ key }) => !['fromDate', 'toDate', 'date', 'alertTypes'].includes(key)),
  );

  protected readonly ticks = computed(() => {
    const has = this.has();
    const addresses = has.has('addressCheckbox') && (!this.report().addresses || this.showaddress() === 'true');
    return [
      ...(addresses ? [{ key: 'addressCheckbox', label: 'Address' } as const] : []),
      ...(has.has('isMerge') ? [{ key: 'view', label: 'Merge days' } as const] : []),
    ];
  });

  /** The chosen vehicles, by their plates. */
  protected readonly chosen = computed(() => {
    const vin = this.form.at('vin').value();
    if (!vin?.length) return { text: '', count: 0 };
    if (vin === 'All') return { text: this.texts.t('All'), count: 0 };
    const vins = typeof vin === 'string' ? vin.split(',') : vin;
    const names = vins
      .slice(0, 5)
      .map(id => this.texts.n(this.texts.splitNameArabic(untracked(() => this.fleet.vehicle(id))?.plateNo ?? id)));
    return { text: names.join(','), count: count(vin) };
  });

  constructor() {
    effect(() => {
      this.report();
      this.vehicle();
      untracked(() => this.form.reset());
    });
  }

  protected async openGroupPlateNoTree() {
    const vin = this.form.at('vin').value() ?? 'All';
    const chosen = vin === 'All' ? [] : typeof vin === 'string' ? vin.split(',').filter(Boolean) : vin;
    const load = () => import('../../components/group-tree/vehicle-sheet');
    const vins = await this.dialogs.open(load, { chosen }, 'sheet');
    if (Array.isArray(vins)) this.form.at('vin').set(vins.join(','));
  }

  private async show(entries: ReportEntries): Promise<Outcome<ReportEntries>> {
    const report = this.report();
    const refused = refusal(report, entries);
    if (refused) return { tell: refused };
    await this.run.ask(report, report.fleet === 'always' && !this.vehicle() ? { ...entries, vin: 'All' } : entries);
    this.asked.emit();
    return { saved: true };
  }

  private async schedule(entries: ReportEntries): Promise<Outcome<ReportEntries>> {
    const refused = scheduleRefusal(entries);
    if (refused) return { tell: refused };
    const failure = await firstValueFrom(this.api.schedule(entries));
    if (failure) return { tell: failure };
    this.asked.emit();
    return { saved: true, tell: 'The report will come by mail' };
  }
}
