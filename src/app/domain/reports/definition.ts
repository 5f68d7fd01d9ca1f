import type { ProductMode } from '../../interfaces/login';
import type { ChosenVehicles } from './choice';

/** The fields that a report's form can have. */
export type ReportField =
  | 'group'
  | 'plateNo'
  | 'plateNoAll'
  | 'fromDate'
  | 'toDate'
  | 'fromTime'
  | 'toTime'
  | 'date'
  | 'odometerWeek'
  | 'speed'
  | 'condition'
  | 'timeExceed'
  | 'sensor'
  | 'routetype'
  | 'slotVAV'
  | 'Alert type'
  | 'isMerge'
  | 'addressCheckbox'
  | 'allReportList'
  | 'multipleEmail'
  | 'formatXlPdf';

/** What the form holds. Times are texts such as "2026-10-19T06:30". Each report uses some of these fields. */
export interface ReportEntries {
  /** Undefined until vehicles are chosen. */
  vin?: ChosenVehicles;
  fromDate: string;
  toDate: string;
  date: string;
  speed: string;
  condition: string;
  /** In seconds. */
  timeExceed: string;
  sensorType: string;
  limit: string;
  routetype: string;
  slotVAV: string;
  alertTypes: readonly string[];
  view: boolean;
  addressCheckbox: boolean;
  allReportList: string;
  multipleEmail: string;
  formatXlPdf: string;
}

/** The user who runs the report. */
export interface Asker {
  company: string;
  user: string;
  entryPoint: ProductMode;
  arabic: boolean;
}

/** The request: a POST with a body, or a GET with its question in the address, as JSON or as plain text. */
interface ReportRequest {
  path: string;
  body: object | string;
  get?: boolean;
}

/** The heading of a column, which is a text key, and the field below it. */
export type ReportColumn = readonly [head: string, field: string];
/** The server decides on a row's fields and their names. */
export type ReportRow = Readonly<Record<string, unknown>>;

export interface ReportDefinition {
  /** The report's name, which is also its text key. */
  name: string;
  /** The key by which the login's menu grants the report. Without one, no user sees it. */
  menu?: string;
  fields: readonly ReportField[];
  /** Set if the report only offers addresses to companies that have this setting. */
  addresses?: 'by setting';
  /** The latest day that can be chosen, with which the form also begins. Yesterday if it is missing. */
  latest?: 'today' | '2022-06-30';
  /** Whether the report is about all vehicles: always, or as long as the user has not chosen some. */
  fleet?: 'until vehicles are picked' | 'always';
  /** Whether the report needs no vehicles. */
  anyVehicle?: boolean;
  /** The dates that must be filled in, and the message if they are not. */
  needs?: { dates: 'from' | 'both' | 'both with times' | 'date'; says?: string };
  /** The longest period if 100 vehicles or more are chosen. */
  longest?: { days: number; says: string };
  /** Names the kind of result. Reports with the same key must have the same `grid`, and share their view on phones. */
  key: string;
  /** Makes the request. Reports without it can't be run. */
  ask?: (entries: ReportEntries, asker: Asker) => ReportRequest;
  /** The columns of the table. */
  grid:
    | readonly ReportColumn[]
    | ((rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) => readonly ReportColumn[]);
  /** The columns of the exports. The table's columns if it is missing. */
  exported?:
    | readonly ReportColumn[]
    | ((rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) => readonly ReportColumn[]);
  /** Whether exports only have the rows that the table's filter leaves. */
  filtered?: boolean;
  /** Whether the titles of the exports have the date. */
  dated?: boolean;
}

export const get = (path: string, body: object | string): ReportRequest => ({ path, body, get: true });
export const post = (path: string, body: object): ReportRequest => ({ path, body });
