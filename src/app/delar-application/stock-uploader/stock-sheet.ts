import type { StockSheetRow, StockUploadVerdict } from '../../interfaces/dealer-stock';
import type { SheetCell, SheetRow } from '../../services/export/read-sheet';

export const REQUIRED = ['IMEI_NO', 'SIM_NO', 'PROVIDER', 'MANUFACTURE'] as const;
const TEXTS = [...REQUIRED, 'SIM_NO2', 'PROVIDER2', 'DEALER_ID'];
/** What the server expects in place of an empty cell. */
export const NONE = 'undefined';

/**
 * The rows of a sheet as they are sent. Null if a row lacks something that every device needs: then the whole sheet is
 * refused.
 */
export function stockRows(rows: readonly SheetRow[]): StockSheetRow[] | null {
  if (!rows.length || rows.some(row => REQUIRED.some(column => row[column] === undefined))) return null;
  return rows.map(row => {
    const sent: Record<string, SheetCell> = { ...row };
    for (const column of TEXTS) sent[column] = String(row[column] ?? NONE);
    return sent as unknown as StockSheetRow;
  });
}

export interface StockIssue {
  imei: string;
  issue: string;
}

/** The devices that the server did not store, each with its reason. */
export const issuesOf = (verdicts: readonly StockUploadVerdict[]): StockIssue[] =>
  verdicts
    .map(verdict => ({ imei: Object.keys(verdict).join(', '), issue: Object.values(verdict).join(', ') }))
    .filter(({ issue }) => issue !== 'Device Persisted');
