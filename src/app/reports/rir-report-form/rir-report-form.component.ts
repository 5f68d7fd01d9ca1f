/*
 * Builds the form for whichever report it is given, checks the entries and either runs the report
 * or, for "Recurrence", adds a mail schedule. The report's field names decide which inputs exist:
 * definitions that depend on this form's data come first, then the shared table. Another report or
 * vehicle resets the form, while a new day only moves proposed days. On submission, the entries
 * pass through the same refusal check on both ways, and the outcome goes back to the form, with
 * asked and unsure telling the parent.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { firstValueFrom, NEVER, of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import type { FieldOf } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { ChoiceField } from '../../components/record-form/choice';
import { DayField } from '../../components/record-form/day';
import { type Form, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { lookUp } from '../../domain/look-up';
import { ALERT_LISTS } from '../../domain/reports/alerts';
import type { ReportDefinition, ReportEntries } from '../../domain/reports/definition';
import { periodFault, reportRefusal } from '../../domain/reports/reports';
import { isAboutMail, scheduleRefusal } from '../../domain/reports/schedule';
import { firstEntries, latestDay } from '../../domain/reports/start';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { load, mapped } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { TextPipe, Texts } from '../../services/texts';
import { AlertsApi } from '../../services/vehicle/alerts-api';
import { whenDayTurns } from '../../services/while-shown';
import { ComboBox } from '../../shared-mod/combo-box/combo-box';
import { ReportRun } from '../report-run';
import { ReportVehicles } from '../report-vehicles/report-vehicles';
import { ReportsApi } from '../reports-api';
import { REPORT_FIELDS } from './fields';

/** The form of one report. */
@Component({
  selector: 'app-rir-report-form',
  imports: [Blank, ChoiceField, ComboBox, DayField, Field, FormSubmit, ReportVehicles, TextPipe],
  templateUrl: './rir-report-form.component.html',
  styleUrl: './rir-report-form.component.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RirReportFormComponent {
  private readonly alerts = inject(AlertsApi);
  private readonly api = inject(ReportsApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  protected readonly fleet = inject(FleetStore);
  private readonly run = inject(ReportRun);
  private readonly session = inject(Session);
  protected readonly phone = inject(AppPlatform).phone;

  readonly report = input.required<ReportDefinition>();
  /** The plate of the vehicle that all reports are about, or "null" for the whole fleet. */
  readonly plateNo = input('null');
  /** The same vehicle, if the form stands beside the list in the grid. */
  readonly gridLiveChange = input<LiveVehicleRecord>();
  /** The reports that can be sent by mail. */
  readonly mailed = input<readonly string[]>([]);
  /** A report was run, or a schedule was added. */
  readonly asked = output();
  /** A schedule was refused, or the answer was lost: then it may be there all the same. */
  readonly unsure = output();

  /** The vehicle that the reports are about. It stays the same even if another one is chosen meanwhile. */
  protected readonly vehicle = computed(
    () => {
      const plate = this.plateNo();
      const given = this.gridLiveChange();
      // The vehicle from the grid wins over the plate. The text "null" stands for the whole fleet
      // and gives undefined.
      if (given || plate === 'null') return given;
      const chosen = this.session.vehicle();
      if (chosen?.plateNo === plate) return chosen;
      // If the session holds another vehicle by now, the plate is looked up in the fleet once that
      // is ready. The list is read untracked, so its changes alone do not compute this again.
      // Results with the same vin count as equal and do not reset the form.
      return this.fleet.state() === 'ready'
        ? untracked(this.fleet.list).find(({ plateNo }) => plateNo === plate)
        : undefined;
    },
    { equal: (one, other) => one?.vin === other?.vin },
  );
  protected readonly has = computed(() => new Set(this.report().fields));
  private readonly today = signal(new Date());
  protected readonly latest = computed(() => new Date(`${latestDay(this.report(), this.today())}T23:59`));

  /** Whether reports with addresses are available to this company ("true"). */
  private readonly showaddress = stored('addressreport');

  /** Whether the user can choose the vehicles. */
  protected readonly picks = computed(() => this.has().has('group') && !this.report().anyVehicle && !this.vehicle());

  /**
   * A report without a route gets an empty list at once, and the server is not asked.
   */
  private readonly routes = load(
    () => this.has().has('routetype'),
    school => (school ? this.api.routes() : of([])),
  );
  private readonly texts = inject(Texts);
  protected readonly types = mapped(
    load(
      () => this.has().has('Alert type'),
      asked => (asked ? this.alerts.types() : NEVER),
    ),
    types => {
      const list = lookUp(ALERT_LISTS, this.report().name);
      // The names arrive as one text: "A,,B" gives A and B. A report without a list, or a missing
      // answer, gives no choices. The value stays the untranslated name; only the label is
      // translated.
      const names = (list && types?.[list]?.split(',').filter(Boolean)) || [];
      return names.map(name => ({ value: name, label: this.texts.t(name) }));
    },
  );

  protected readonly form: Form<ReportEntries> = recordForm<ReportEntries>({
    record: () => this.proposed(),
    // The first definition found wins. A field known to neither place adds nothing.
    fields: () => this.report().fields.flatMap(field => this.own(field) ?? REPORT_FIELDS[field] ?? []),
    check: entered => ({ toDate: periodFault(this.report(), entered) }),
    missing: () => ({ tell: this.refusal(this.form.entered()) ?? 'Please select the valid data' }),
    adds: () => this.report().name === 'Recurrence',
    save: entries => (this.report().name === 'Recurrence' ? this.schedule(entries) : this.show(entries)),
  });

  /** The definitions of fields that depend on this form's own data. */
  private own(field: string): readonly FieldOf<ReportEntries>[] | undefined {
    // Vehicles are asked for only where the user can pick them and the report has no fleet
    // setting. Otherwise the lookup goes on to the shared table.
    if (field === 'group' && this.picks() && !this.report().fleet)
      return [{ key: 'vin', label: 'Vehicles', kind: 'vehicle', required: true }];
    // a report about a single day
    if (field === 'fromDate' && !this.has().has('toDate'))
      return [{ key: 'fromDate', label: 'Date', kind: 'date', required: true }];
    if (field === 'allReportList')
      return [
        { key: 'allReportList', label: 'Report', kind: 'choice', required: 'Choose a report.', choices: this.mailed },
      ];
    if (field === 'routetype')
      return [
        {
          key: 'routetype',
          label: 'Route',
          kind: 'choice',
          required: 'Choose a route.',
          choices: this.routes,
          named: true,
        },
      ];
    return undefined;
  }
  /**
   * What remains besides vehicles, days and alert types, for example a speed limit, a condition or
   * a route.
   */
  protected readonly plain = computed(() =>
    this.form.fields().filter(({ key }) => !['vin', 'fromDate', 'toDate', 'date', 'alertTypes'].includes(key)),
  );

  protected readonly ticks = computed(() => {
    const has = this.has();
    // If the report marks addresses, the tick also needs the stored "true"; otherwise the field
    // name is enough.
    const addresses = has.has('addressCheckbox') && (!this.report().addresses || this.showaddress() === 'true');
    return [
      ...(addresses ? [{ key: 'addressCheckbox', label: 'Address' } as const] : []),
      ...(has.has('isMerge') ? [{ key: 'view', label: 'Merge days' } as const] : []),
    ];
  });

  private readonly fields = viewChild(FormSubmit);
  focusFirst = () => this.fields()?.focusFirst();

  constructor() {
    // The two reads only register what the effect depends on. The reset is untracked, so that
    // signals read during it cannot trigger another reset and wipe what the user has entered.
    effect(() => {
      this.report();
      this.vehicle();
      untracked(() => this.form.reset());
    });
    whenDayTurns(() => this.turnDay());
  }

  /**
   * The day is read untracked, so midnight does not change the whole proposal by itself; turnDay
   * moves the single entries instead. A change of report or vehicle does count.
   */
  private proposed = () => firstEntries(this.report(), untracked(this.today), this.vehicle()?.vin);

  /** Proposes the new days, but leaves those that the user has entered. */
  private turnDay() {
    // Must be taken before today is set, as it is the only way to tell proposed days from entered
    // ones. If the 19th was proposed and is still there, it becomes the 20th; an entered 15th
    // differs and stays.
    const before = this.proposed();
    this.today.set(new Date());
    const now = this.proposed();
    for (const key of ['fromDate', 'toDate'] as const) {
      const entry = this.form.at(key);
      if (entry.value() === before[key]) entry.set(now[key]);
    }
  }

  /** Opens the card with the vehicle's last days. */
  tavrelOdometer() {
    // Needs a vehicle: for the whole fleet there is no vin to read.
    void this.dialogs.open(
      () => import('../../gridview-tab/widgets/week-odometer.component'),
      { vin: this.vehicle()!.vin },
      'sheet',
    );
  }

  /**
   * Gives the reason why the entries cannot be sent, or nothing if they can. The form also uses it
   * for its message about missing entries.
   */
  private refusal(entries: ReportEntries) {
    const report = this.report();
    return report.name === 'Recurrence' ? scheduleRefusal(entries) : reportRefusal(report, entries);
  }

  private async show(entries: ReportEntries): Promise<Outcome<ReportEntries>> {
    const report = this.report();
    const refused = this.refusal(entries);
    if (refused) return { tell: refused };
    // A report that is always about the fleet shows no vehicle input, so the vin is filled in
    // here, unless the form is about one vehicle.
    const asked = report.fleet === 'always' && !this.vehicle() ? { ...entries, vin: 'All' } : entries;
    // not awaited: the form can be sent again as soon as the spinner begins to fade
    void this.common.waitFor(this.run.ask(report, asked)).then(counts => {
      if (counts) this.asked.emit();
    });
    // Reported before the result is there. The parent hears of the run through asked, and only if
    // the run came back with a value that counts.
    return { done: true };
  }

  private async schedule(entries: ReportEntries): Promise<Outcome<ReportEntries>> {
    // The server is asked only if the form's own check finds nothing. Its answer is a refusal too:
    // an empty one means that the schedule was added.
    const refused = this.refusal(entries) ?? (await firstValueFrom(this.api.schedule(entries)));
    if (refused) {
      this.unsure.emit();
      // A refusal about mail is shown at the address input, any other one for the form as a whole.
      return { tell: refused, at: isAboutMail(refused) ? 'multipleEmail' : undefined };
    }
    this.asked.emit();
    return { done: true, tell: 'The report will come by mail' };
  }
}
