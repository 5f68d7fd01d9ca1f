import type { ProductMode } from '../../interfaces/login';
import type { VehicleChoice } from './choice';

/** What a report's form can ask for. */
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

/** What is entered. Times are texts like "2026-10-19T06:30"; each form uses some of the fields. */
export interface ReportEntries {
  /** None until somebody chooses. */
  vin?: VehicleChoice;
  fromDate: string;
  toDate: string;
  date: string;
  speed: string;
  condition: string;
  /** Seconds. */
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

/** Who asks. */
export interface Asker {
  company: string;
  user: string;
  entryPoint: ProductMode;
  arabic: boolean;
}

/** A POST with a body, or a GET whose question stands behind the path: a record as JSON, or a text as it is. */
interface ReportRequest {
  path: string;
  body: object | string;
  get?: boolean;
}

/** A head, which is a text key, and the row's field below it. */
export type ReportColumn = readonly [head: string, field: string];
export type ReportRow = Readonly<Record<string, unknown>>;

export interface ReportDefinition {
  /** Also its text key. */
  name: string;
  /** By which the login's menu list grants it. Without one nobody is offered it. */
  menu?: string;
  fields: readonly ReportField[];
  /** Asks for addresses only where the company has them. */
  addresses?: 'by setting';
  /** The latest day that can be chosen, and the first choice: yesterday, if nothing else is said. */
  latest?: 'today' | '2022-06-30';
  /** All vehicles are chosen from the start. */
  fleet?: 'until vehicles are picked' | 'always';
  /** Needs no vehicle at all. */
  anyVehicle?: boolean;
  /** What must be filled, and what is said if it isn't. */
  needs?: { dates: 'from' | 'both' | 'both with times' | 'date'; says?: string };
  /** The longest period for 100 vehicles and more. */
  longest?: { days: number; says: string };
  /** Names the result's columns, and its view on a phone. */
  key: string;
  /** Without one there is nothing to send. */
  ask?: (entries: ReportEntries, asker: Asker) => ReportRequest;
  /** The grid's columns. */
  grid:
    | readonly ReportColumn[]
    | ((rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) => readonly ReportColumn[]);
  /** The exports' columns; those of the grid without them. */
  exported?:
    | readonly ReportColumn[]
    | ((rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) => readonly ReportColumn[]);
  /** Exports follow the grid's filter. */
  filtered?: boolean;
  /** Their titles tell the day. */
  dated?: boolean;
}

export const get = (path: string, body: object | string): ReportRequest => ({ path, body, get: true });
export const post = (path: string, body: object): ReportRequest => ({ path, body });
