import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, rowsOf } from '../../domain/reply';
import { localDay } from '../../domain/time';
import type { DayOdometer, WeekOdometerReply } from '../../interfaces/vehicle';
import { AjaxService } from '../ajax.service';
import { FleetStore } from '../fleet-store';

/** Loaders move little: for them, fewer days are shown. */
const DAYS_OF_A_LOADER = 3;
/** The date of the row in which some servers send the sum of all days. */
const TOTAL = 'Total';

/** The day as a text. Some servers write it as a number. */
const dayOf = (date: string | number) => (typeof date === 'number' ? localDay(new Date(date)) : date);

/** How far a vehicle went on each of its last days, the newest first. */
@Injectable({ providedIn: 'root' })
export class DayDistances {
  private readonly ajax = inject(AjaxService);
  private readonly fleet = inject(FleetStore);

  of = (vin: string) =>
    this.ajax
      .ajaxGet<Partial<WeekOdometerReply>>(address`${serverUrl.web}/device/new/odometerdetails?vin=${vin}`)
      .pipe(map(reply => (isFailure(reply) ? reply : this.read(vin, rowsOf((reply || {}).odometer ?? []) ?? []))));

  private read(vin: string, days: readonly DayOdometer[]) {
    const read = this.fleet.vehicle(vin)?.icon === 'LOADER' ? days.slice(0, DAYS_OF_A_LOADER) : days;
    return read
      .filter(({ date }) => date !== TOTAL)
      .map(day => ({ ...day, date: dayOf(day.date) }))
      .sort((a, b) => Date.parse(b.date) - Date.parse(a.date));
  }
}
