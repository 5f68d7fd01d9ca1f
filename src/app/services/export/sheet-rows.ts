import { type CellValue, Workbook } from 'exceljs';

/** A cell's own value, whatever its format shows. `String` gives all digits of a number. */
export type SheetCell = string | number | boolean;
/** A row's filled cells, by the names in the sheet's first row. */
export type SheetRow = Readonly<Record<string, SheetCell>>;

/** Parts of a sheet to skip: some programs write them in ways that ExcelJS can't read. */
const AROUND = [
  'conditionalFormatting',
  'dataValidations',
  'drawing',
  'extLst',
  'hyperlinks',
  'mergeCells',
  'picture',
  'tableParts',
];
const DAY_MS = 86_400_000;
const DAYS_BEFORE_1970 = 25_569;

/** What a cell holds, without its formula and its type face. Blanks, errors and the like are nothing. */
function held(cell: CellValue | undefined): SheetCell | undefined {
  if (cell == null || typeof cell === 'number' || typeof cell === 'boolean') return cell ?? undefined;
  if (typeof cell === 'string') return cell.trim() ? cell : undefined;
  if (cell instanceof Date) return +cell / DAY_MS + DAYS_BEFORE_1970 || undefined;
  if ('richText' in cell) return held(cell.richText.map(({ text }) => text).join(''));
  if ('result' in cell) return held(cell.result);
  return undefined;
}

/** The filled rows of a workbook's sheet, none if it has no such sheet. Null if the file is no workbook. */
export async function sheetRows(file: Pick<Blob, 'arrayBuffer'>, sheet: string): Promise<SheetRow[] | null> {
  const workbook = new Workbook();
  try {
    await workbook.xlsx.load(await file.arrayBuffer(), { ignoreNodes: AROUND });
  } catch {
    return null;
  }
  const rows: (SheetCell | undefined)[][] = [];
  workbook.getWorksheet(sheet)?.eachRow(({ values }) => {
    const cells = Array.from(values as CellValue[], held);
    if (cells.some(cell => cell !== undefined)) rows.push(cells);
  });
  const columns = (rows.shift() ?? []).flatMap((name, column) => (name === undefined ? [] : { name, column }));
  return rows
    .map(cells => columns.filter(({ column }) => cells[column] !== undefined).map(c => [c.name, cells[c.column]]))
    .filter(entries => entries.length)
    .map(entries => Object.fromEntries(entries) as SheetRow);
}
