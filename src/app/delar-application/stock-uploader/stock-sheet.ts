import { latinDigits, withoutBlanks } from '../../domain/text';
import type { StockSheetRow, StockUploadVerdict } from '../../interfaces/dealer-stock';
import {
  bareCell,
  firstCell,
  type Flaw,
  flawOf,
  type SheetCell,
  type WorkbookSheet,
} from '../../services/export/read-sheet';

export const REQUIRED_COLUMNS = ['IMEI_NO', 'SIM_NO', 'PROVIDER', 'MANUFACTURE'] as const;
const TEXTS = [...REQUIRED_COLUMNS, 'SIM_NO2', 'PROVIDER2', 'DEALER_ID'];
/** Columns for long numbers. */
const NUMBERS = ['IMEI_NO', 'SIM_NO', 'SIM_NO2'];
/** What the server expects in place of an empty cell. */
export const EMPTY_CELL = 'undefined';
/** Excel keeps 15 digits of a number, and makes the others zeros. */
const TOO_LONG = 1e15;

/**
 * What keeps a sheet from being sent: something that every device needs is missing, or Excel has made something else of a
 * number. One such device is enough.
 */
export function stockFlaw(sheet: WorkbookSheet): Flaw | undefined {
  const flaw = flawOf(sheet, REQUIRED_COLUMNS);
  if (flaw) return flaw;
  const isCut = (cell: SheetCell) => typeof cell === 'number' && cell >= TOO_LONG;
  const cut = firstCell(sheet.rows, row => Object.keys(row).find(column => isCut(row[column])));
  if (cut) return { what: 'Excel keeps only 15 digits of a number. Enter it as text:', where: cut };
  const isOther = (cell: SheetCell) => cell instanceof Date || (typeof cell === 'number' && !Number.isInteger(cell));
  const other = firstCell(sheet.rows, row => NUMBERS.find(column => isOther(row[column])));
  return other ? { what: 'Excel has a date or a fraction here. Enter the number as text:', where: other } : undefined;
}

/** The rows of a sheet as they are sent. */
export function stockRows({ rows }: WorkbookSheet): StockSheetRow[] {
  return rows.map(row => {
    const sent = Object.fromEntries(Object.entries(row).map(([column, cell]) => [column, bareCell(cell)]));
    for (const column of TEXTS) sent[column] = String(sent[column] ?? EMPTY_CELL);
    for (const column of NUMBERS) sent[column] = latinDigits(withoutBlanks(sent[column]));
    return sent as unknown as StockSheetRow;
  });
}

/** The server's word for a device that is in stock now. */
export const IN_STOCK = 'Device Persisted';

export interface StockIssue {
  imei: string;
  issue: string;
}

/** The devices that the server did not store, each with its reason. */
export const issuesOf = (verdicts: readonly StockUploadVerdict[]): StockIssue[] =>
  verdicts
    .map(verdict => ({ imei: Object.keys(verdict).join(', '), issue: Object.values(verdict).join(', ') }))
    .filter(({ issue }) => issue !== IN_STOCK);
