import { Injectable, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import type { DayRange } from '../period/period';

/** Describes a dealer's list of devices for a period: how it is loaded, shown and exported. */
export interface DeviceList<Row extends object> {
  tab: DeviceTab;
  /** Emits null if the server did not answer. */
  read: (period: DayRange) => Observable<readonly Row[] | null>;
  empty: string;
  /** A toast for an empty answer. The list before it then stays on the screen. */
  none?: string;
  /** Buttons that ask for a single day: so many days from today. */
  picks?: readonly number[];
  /** The field with the device's status, if the list has one. */
  status?: keyof Row;
  /** The columns on a card. The first one is its heading. */
  columns: readonly GridColumn<Row>[];
  /** The columns of both exports. A column with the row's number stands before them. */
  exports: readonly (readonly [head: string, field: keyof Row])[];
  /** The PDF file's name. */
  pdf: string;
  /** The field with the IMEI number by which a device is renewed. */
  imei: keyof Row;
  /** The fields in which the list shows the new date after a renewal. */
  expiry: readonly (keyof Row)[];
}

/** The two lists with their addresses. */
export const DEVICE_TABS = { Expiring: '/tabs-login/subscription', Installed: '/tabs-login/sales-report' };
export type DeviceTab = keyof typeof DEVICE_TABS;

/** The rows whose device was renewed since they were loaded, each with its new date. */
@Injectable({ providedIn: 'root' })
export class RenewedRows {
  private readonly rows = new WeakMap<object, object>();
  private readonly changes = signal(0);

  latest<Row extends object>(row: Row): Row {
    this.changes();
    return (this.rows.get(row) as Row | undefined) ?? row;
  }

  renew<Row extends object>(row: Row, fields: readonly (keyof Row)[], day: string) {
    const renewed = Object.fromEntries(fields.map(field => [field, day]));
    this.rows.set(row, { ...this.latest(row), ...renewed });
    this.changes.update(count => count + 1);
  }
}

/** The cells of both exports, row by row. */
export const exportedDevices = <Row extends object>({ exports }: DeviceList<Row>, rows: readonly Row[]) =>
  rows.map((row, i) => [i + 1, ...exports.map(([, field]) => row[field])]);
