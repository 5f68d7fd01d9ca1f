import { Injectable, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import type { Period } from '../period/period';

/** A dealer's devices of which something happens in a period: what is asked for, shown and taken along. */
export interface DeviceList<Row extends object> {
  tab: DeviceTab;
  /** Null where the server did not answer. */
  read: (period: Period) => Observable<readonly Row[] | null>;
  empty: string;
  /** Told for an empty answer, which then leaves the list before it in its place. */
  none?: string;
  /** Days from today of which one can be asked for at once. */
  picks?: readonly number[];
  /** The field with the device's status, where the list tells it. */
  status?: keyof Row;
  /** Of a card; the first heads it. */
  columns: readonly GridColumn<Row>[];
  /** Of both exports, behind the row's number. */
  exports: readonly (readonly [head: string, field: keyof Row])[];
  /** The PDF file's name. */
  pdf: string;
  /** The field with the number by which a device is renewed. */
  imei: keyof Row;
  /** The fields that then hold the new day. */
  expiry: readonly (keyof Row)[];
}

/** The two lists, each at an address of its own. */
export const DEVICE_TABS = { Expiring: '/tabs-login/subscription', Installed: '/tabs-login/sales-report' };
export type DeviceTab = keyof typeof DEVICE_TABS;

/** Rows whose device has been renewed since they came, each with what it says now. */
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

/** The cells of both exports. */
export const exportedRows = <Row extends object>({ exports }: DeviceList<Row>, rows: readonly Row[]) =>
  rows.map((row, i) => [i + 1, ...exports.map(([, field]) => row[field])]);
