// Workbooks are read without ExcelJS, which writes them: the reader here has a twentieth of its size.
import { unzipSync, zipSync } from 'fflate';
import { readSheet, SheetNotFoundError } from 'read-excel-file/universal';

/** A cell's own value, whatever its format shows. `String` gives all digits of a number. */
export type SheetCell = string | number | boolean | Date;
/** A row's filled cells, by the names in the sheet's first row. */
export type SheetRow = Readonly<Record<string, SheetCell>>;
/** What a file has in place of rows: it is no workbook, or it has no sheet with this name. */
export type Missing = 'workbook' | 'sheet';

/** What a cell holds. Blanks are nothing, and neither are some dates. */
function held(cell: SheetCell | null): SheetCell | undefined {
  if (typeof cell === 'string') return cell.trim() ? cell : undefined;
  if (cell instanceof Date) return isNaN(+cell) ? undefined : cell;
  return cell ?? undefined;
}

/** The same workbook, not compressed. For a large compressed one, the reader waits for a worker that never answers. */
function unpacked(workbook: ArrayBuffer): Uint8Array {
  const parts = unzipSync(new Uint8Array(workbook), { filter: ({ name }) => /\.(xml|rels)$/.test(name) });
  return zipSync(parts, { level: 0 });
}

async function cellsOf(file: Pick<Blob, 'arrayBuffer'>, sheet: string) {
  try {
    return await readSheet(unpacked(await file.arrayBuffer()), sheet, { trim: false });
  } catch (error) {
    return error instanceof SheetNotFoundError ? 'sheet' : 'workbook';
  }
}

/** The filled rows of a workbook's sheet, or what is missing. */
export async function sheetRows(file: Pick<Blob, 'arrayBuffer'>, sheet: string): Promise<SheetRow[] | Missing> {
  const cells = await cellsOf(file, sheet);
  if (typeof cells === 'string') return cells;
  const rows = cells.map(row => row.map(held)).filter(row => row.some(cell => cell !== undefined));
  const columns = (rows.shift() ?? []).flatMap((name, column) => (name === undefined ? [] : { name, column }));
  return rows
    .map(cells => columns.filter(({ column }) => cells[column] !== undefined).map(c => [c.name, cells[c.column]]))
    .filter(entries => entries.length)
    .map(entries => Object.fromEntries(entries) as SheetRow);
}
