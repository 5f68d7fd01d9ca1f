import type { ReportRow } from '../../domain/reports/definition';
import type { GridColumn } from '../../shared-mod/data-grid/columns';

/** A report about all devices of a dealer. */
export interface ReportKind<Name extends string = ReportName> {
  /** The name, which is also the title and file name of the exports. */
  name: Name;
  /** Whether the report is about a period. */
  dated?: boolean;
  columns: readonly GridColumn<ReportRow>[];
}

const COMPANY = { field: 'companyId', head: 'Company Id', code: true };
const PLATE = { field: 'plateNo', head: 'Plate No' };
const MODEL = { field: 'modelName', head: 'Model', code: true };
const MAKER = { field: 'manufacturerName', head: 'Manufacturer' };
const BOUGHT = { field: 'dop', head: 'Date Of Purchase' };
const EXPIRY = { field: 'warrantyExpiryDate', head: 'Warranty Expiry Date' };
const imei = (field: string) => ({ field, head: 'Device IMEI No', code: true });
const sim = (field: string) => ({ field, head: 'Sim Card No', code: true });

const SILENT = [COMPANY, imei('imeiNo'), PLATE, MODEL, sim('simNo'), BOUGHT, MAKER, EXPIRY];

const kinds = <Name extends string>(...all: ReportKind<Name>[]): readonly ReportKind<Name>[] => all;
export const REPORT_KINDS = kinds(
  { name: 'No Transmission Report', columns: [...SILENT, { field: 'lastTrans', head: 'Last Transmission' }] },
  { name: 'Yet To Transmission Report', columns: SILENT },
  {
    name: 'Sales Report',
    dated: true,
    columns: [
      COMPANY,
      imei('imei'),
      MAKER,
      MODEL,
      sim('simNo'),
      PLATE,
      BOUGHT,
      EXPIRY,
      { field: 'initialTrans', head: 'Initial Transactions' },
      { field: 'lastTrans', head: 'Last Transactions' },
      { field: 'fax', head: 'Email', code: true },
    ],
  },
  {
    name: 'Subscription Report',
    dated: true,
    columns: [
      COMPANY,
      imei('imeiNo'),
      EXPIRY,
      PLATE,
      sim('simCardNo'),
      { field: 'contactNo', head: 'Contact No', code: true },
      { field: 'email', head: 'Email', code: true },
    ],
  },
);
export type ReportName = (typeof REPORT_KINDS)[number]['name'];

/** This head has always begun with a blank in exported files, and other programs may look for it. */
const IN_FILES: Readonly<Record<string, string>> = { 'Initial Transactions': ' Initial Transactions' };

/** The title, heads and rows of a report for both exports. */
export const exportedReport = ({ name, columns }: ReportKind, rows: readonly ReportRow[]) => ({
  title: name,
  headers: ['S.No', ...columns.map(({ head }) => IN_FILES[head] ?? head)],
  rows: rows.map((row, i) => [i + 1, ...columns.map(({ field }) => row[field])]),
});
