/*
 * Makes the requests behind the widgets and brings their replies into the form the widgets expect.
 * The row requests share one helper, while the temperatures pass through as they come.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { rowsOf, says } from '../../domain/reply';
import { localDay } from '../../domain/time';
import type { DayCountRow, MaintenanceScheduleRecord, TemperatureChartReply } from '../../interfaces/vehicle';
import { AjaxService } from '../../services/ajax.service';

/** Figures about a vehicle's last days. An empty answer counts as no rows. */
@Injectable({ providedIn: 'root' })
export class WidgetsApi {
  private readonly ajax = inject(AjaxService);

  /**
   * These are arrow functions because the widgets hand them to `load` unbound; as plain methods
   * they would lose `this`.
   */
  doorsOpened = (vin: string) => this.rows<DayCountRow>(address`${serverUrl.web}/device/dooropendata?vin=${vin}`);
  powerFailed = (vin: string) => this.rows<DayCountRow>(address`${serverUrl.web}/device/powerfaildata?vin=${vin}`);

  /**
   * `ScheduleMaintenanceComponent` reads the first row only, and offers to plan a maintenance when
   * the list is empty.
   */
  maintenance = (vin: string) =>
    this.rows<MaintenanceScheduleRecord>(address`${serverUrl.web}/site/get/Schedulemaintenance?vin=${vin}`);

  /** Plans a vehicle's first maintenance. Emits whether the server did it. */
  addMaintenance(vin: string) {
    const schedule: MaintenanceScheduleRecord = {
      vin,
      maintenanceType: 'PreventiveMaintenance',
      timeToNextMaintenance: '3000',
      lastMaintenanceHours: '0',
      lastUpdDt: '',
    };
    // Success is judged by the text of the reply, so any other wording emits false.
    return this.ajax
      .ajaxPostMethod<unknown>(serverUrl.web + '/site/add/Schedulemaintenance', schedule)
      .pipe(map(reply => says(reply, 'Added Successfully')));
  }

  temperatures(vin: string) {
    // Taken anew on each call, so a reload after midnight asks for the new day, from its first
    // second to its last.
    const today = localDay(new Date());
    return this.ajax.ajaxPostWithBody<TemperatureChartReply>(serverUrl.web + '/simcard/chartSummary/temperature', {
      vin,
      fromDate: `${today} 00:00:00`,
      toDate: `${today} 23:59:59`,
    });
  }

  private rows = <T extends object>(url: string) => this.ajax.ajaxGet<T[]>(url).pipe(map(rowsOf<T>));
}
