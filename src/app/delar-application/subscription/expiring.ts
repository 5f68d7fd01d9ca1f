/*
 * Describes the list of expiring devices for the page that shows and exports it: where its rows
 * come from, its texts, its columns and the fields that a renewal uses. Each list that loads is
 * also stored under 'SubscriptionDatas'.
 */
import { inject } from '@angular/core';
import { tap } from 'rxjs';
import type { ExpiryListRow } from '../../interfaces/dealer-lists';
import { stored } from '../../services/stored';
import type { DeviceList } from './device-list';
import { DeviceListApi } from './device-list-api';

/** The devices whose service ends. */
export function expiring(): DeviceList<ExpiryListRow> {
  // Both this and the stored value are fetched once, when the function is called, which must
  // happen in an injection context.
  const api = inject(DeviceListApi);
  const last = stored('SubscriptionDatas');
  return {
    tab: 'Expiring',
    read: period =>
      api.expiring(period).pipe(
        tap(rows => {
          // A missing answer leaves the stored list alone. An empty one overwrites it, even when
          // the page keeps its earlier rows.
          if (rows) last.set(rows);
        }),
      ),
    empty: 'No device expires in this period',
    none: 'Nodata found!',
    picks: [45, 30, 15],
    status: 'status',
    columns: [
      { field: 'plateNo', head: 'Plate No' },
      { field: 'warrantyExpiryDate', head: 'Expires on' },
      { field: 'lastTrans', head: 'Last heard' },
      { field: 'companyName', head: 'Company name' },
      { field: 'contactNo', head: 'Contact', code: true },
      { field: 'imeiNo', head: 'IMEI No', code: true },
    ],
    exports: [
      ['Company ID', 'companyId'],
      ['Vin', 'vin'],
      ['Plate No', 'plateNo'],
      ['Company Name', 'companyName'],
      ['Initial Trans', 'initialTrans'],
      ['Last Trans', 'lastTrans'],
      ['Contact No', 'contactNo'],
      ['Email', 'email'],
      ['Imei No', 'imeiNo'],
      ['SimCard No', 'simCardNo'],
      ['Status', 'status'],
      ['Suffix', 'suffix'],
      ['Warranty ExpiryDate', 'warrantyExpiryDate'],
    ],
    pdf: 'Subscription Report',
    imei: 'imeiNo',
    expiry: ['warrantyExpiryDate'],
  };
}
