import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { firstValueFrom, map } from 'rxjs';
import { companyReportData } from '../../../environments/environment';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { SCHEDULES } from '../../domain/reports/fleet-lists';
import type { RecurrenceRecord } from '../../domain/reports/schedule';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { Texts } from '../../services/texts';
import { ReportsApi } from '../reports-api';

type Row = RecurrenceRecord & { plateNoCon: string };

/** The reports that come by mail. */
@Component({
  selector: 'app-schedules',
  imports: [RegisterView],
  template: `<app-register [of]="schedules" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Schedules {
  private readonly api = inject(ReportsApi);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);
  private readonly list = viewChild.required<RegisterView<Row>>(RegisterView);

  protected readonly schedules: Register<Row> = {
    title: 'Recurrence',
    read: () => this.read(),
    id: ({ id }) => id,
    columns: SCHEDULES.map(([head, field]) => ({ head, field })),
    select: 'many',
    actions: [
      { label: 'Start', icon: 'play', rests: true, run: rows => this.change('start', rows) },
      { label: 'Stop', icon: 'stop', rests: true, run: rows => this.change('stop', rows) },
      { label: 'Delete', icon: 'trash', rests: true, run: rows => this.change('delete', rows) },
    ],
    exports: SCHEDULES.map(([head, field]) => ({ head, value: row => row[field as keyof Row] })),
    say: { blank: '--', empty: 'No report comes by mail yet' },
  };

  /** A schedule was added. */
  again() {
    this.list().again();
  }

  private read() {
    return this.api.schedules().pipe(
      map(schedules => {
        if (!schedules) return null;
        const rows = schedules.map(schedule => ({ ...schedule, plateNoCon: this.plates(schedule) }));
        return (companyReportData.recurrenceData = rows);
      }),
    );
  }

  /** A vehicle that has left the fleet shows its id. */
  private plates = ({ plateno = '' }: RecurrenceRecord) =>
    plateno
      .split(',')
      .filter(Boolean)
      .map(vin => `${this.texts.splitNameArabic(this.fleet.vehicle(vin)?.plateNo ?? vin)},`)
      .join('');

  private async change(how: 'start' | 'stop' | 'delete', rows: readonly Row[]) {
    const ids = rows.map(({ id }) => id);
    const done = await firstValueFrom(this.api.change(how, ids));
    const told = { start: 'Started successfully', stop: 'Stoped successfully', delete: 'Deleted successfully' }[how];
    void this.common.presentToast(done ? told : 'That did not work. Try again.');
  }
}
