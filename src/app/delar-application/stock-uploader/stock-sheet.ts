import type { StockSheetRow, StockUploadVerdict } from '../../interfaces/dealer-stock';
import { firstCell, type Flaw, flawOf, type Sheet, type SheetCell } from '../../services/export/read-sheet';

export const REQUIRED = ['IMEI_NO', 'SIM_NO', 'PROVIDER', 'MANUFACTURE'] as const;
const TEXTS = [...REQUIRED, 'SIM_NO2', 'PROVIDER2', 'DEALER_ID'];
/** What the server expects in place of an empty cell. */
export const NONE = 'undefined';
/** Excel keeps 15 digits of a number, and makes the others zeros. */
const TOO_LONG = 1e15;

/**
 * What keeps a sheet from being sent: something that every device needs is missing, or a number has lost its end. One
 * such device is enough.
 */
export function stockFlaw(sheet: Sheet): Flaw | undefined {
  const flaw = flawOf(sheet, REQUIRED);
  if (flaw) return flaw;
  const isCut = (cell: SheetCell) => typeof cell === 'number' && cell >= TOO_LONG;
  const where = firstCell(sheet.rows, row => Object.keys(row).find(column => isCut(row[column])));
  return where ? { what: 'Excel keeps only 15 digits of a number. Enter it as text:', where } : undefined;
}

/** The rows of a sheet as they are sent. */
export function stockRows({ rows }: Sheet): StockSheetRow[] {
  return rows.map(row => {
    const sent: Record<string, SheetCell> = { ...row };
    for (const column of TEXTS) sent[column] = String(row[column] ?? NONE);
    return sent as unknown as StockSheetRow;
  });
}

/** The server's word for a device that is in stock now. */
export const STORED = 'Device Persisted';

export interface StockIssue {
  imei: string;
  issue: string;
}

/** The devices that the server did not store, each with its reason. */
export const issuesOf = (verdicts: readonly StockUploadVerdict[]): StockIssue[] =>
  verdicts
    .map(verdict => ({ imei: Object.keys(verdict).join(', '), issue: Object.values(verdict).join(', ') }))
    .filter(({ issue }) => issue !== STORED);
