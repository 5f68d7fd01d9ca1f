import { inject } from '@angular/core';
import type { InstalledRow } from '../../interfaces/dealer-lists';
import type { DeviceList } from '../subscription/device-list';
import { DeviceListApi } from '../subscription/device-list-api';

/** The devices that were installed in vehicles. */
export const installed = (): DeviceList<InstalledRow> => ({
  tab: 'Installed',
  read: inject(DeviceListApi).installed,
  empty: 'No device was installed in this period',
  columns: [
    { field: 'plateNo', head: 'Plate No', value: ({ PlateNo }) => PlateNo },
    { field: 'InitialTrans', head: 'First heard' },
    { field: 'WarrantyExpiryDate', head: 'Expires on' },
    { field: 'CompanyName', head: 'Company name' },
    { field: 'ContactNo', head: 'Contact', code: true },
    { field: 'Imei', head: 'IMEI No', code: true },
    { field: 'ModelName', head: 'Model', code: true },
  ],
  exports: [
    ['Company Id', 'CompanyId'],
    ['Company Name', 'CompanyName'],
    ['Initial Transmission', 'InitialTrans'],
    ['Last Transmission', 'LastTrans'],
    ['Vin', 'Vin'],
    ['Plate No', 'PlateNo'],
    ['Manufacturer', 'ManufacturerName'],
    ['Model', 'ModelName'],
    ['SimCard No', 'SimCardNo'],
    ['Suffix', 'Suffix'],
    ['Contact No', 'ContactNo'],
    ['Email', 'Fax'],
    ['Warranty ExpiryDate', 'WarrantyExpiryDate'],
    ['Expired Date', 'ExpiredDate'],
  ],
  pdf: 'Sales Report',
  imei: 'Imei',
  expiry: ['WarrantyExpiryDate', 'ExpiredDate'],
});
