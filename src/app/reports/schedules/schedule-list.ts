import { inject, Injectable, untracked } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { companyReportData } from '../../../environments/environment';
import type { RecurrenceRecord } from '../../domain/reports/schedule';
import { FleetStore } from '../../services/fleet-store';
import { Texts } from '../../services/texts';
import { ReportsApi } from '../reports-api';

/** The reports that are mailed regularly. */
@Injectable({ providedIn: 'root' })
export class ScheduleList {
  private readonly api = inject(ReportsApi);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);

  /** Emits null if the server did not answer. */
  read(): Observable<readonly RecurrenceRecord[] | null> {
    return this.api.schedules().pipe(
      map(schedules => {
        if (!schedules) return null;
        const plates = (schedule: RecurrenceRecord) => this.platesOf(schedule).map(plate => `${plate},`);
        const rows = schedules.map(schedule => ({ ...schedule, plateNoCon: plates(schedule).join('') }));
        return (companyReportData.recurrenceData = rows);
      }),
    );
  }

  /** The plates in the user's language. A vehicle that has left the fleet shows its id. */
  platesOf = ({ plateno }: RecurrenceRecord) =>
    (plateno ?? '')
      .split(',')
      .filter(Boolean)
      .map(vin => this.texts.splitNameArabic(untracked(() => this.fleet.vehicle(vin))?.plateNo ?? vin));
}
