/*
 * Writes a table into a new workbook with a single sheet and gives back its bytes. A layout from
 * `FORMS`, picked by `form`, places the title, logo, headers and rows. Columns are written in the
 * order they come in, so any mirroring for Arabic has to be done before. A cell goes through
 * `amount` where `amounts` flags its column, and otherwise through `value`.
 */
import { type CellValue, Workbook } from 'exceljs';
import type { Table } from './table';

export interface ExcelContent extends Table {
  title: string;
  /** A PNG picture as a data address. */
  logo?: string;
  form?: keyof typeof FORMS;
}

/** Where logo, title, headers and rows stand. */
const FORMS = {
  list: { sheet: 'Customer List', logo: 'A1:B4', title: 'C1:F4', headerRow: 5, firstRow: 7, wideColumns: 12 },
  report: {
    sheet: 'Sheet1',
    title: 'B1:G4',
    headerRow: 9,
    firstRow: 10,
    wideColumns: undefined,
    logo: { tl: { col: 0, row: 0 }, ext: { width: 200, height: 100 } },
  },
};

function value(cell: unknown): CellValue {
  if (cell === null || cell === undefined) return null;
  return typeof cell === 'number' || typeof cell === 'boolean' ? cell : String(cell);
}

/** A number that Excel keeps as it is: it has 15 digits at most, and would drop a zero at the start. */
const PLAIN = /^-?(?:0|[1-9]\d*)(?:\.\d+)?$/;
const MOST_DIGITS = 15;
/**
 * Text `'12.50'` becomes the number 12.5. `'0865'` fails the pattern and a code of 16 digits is
 * over the limit, so `value` keeps both as text. Null reads as an empty text here, fails the
 * pattern too and ends as an empty cell.
 */
function amount(cell: unknown): CellValue {
  const text = String(cell ?? '').trim();
  return PLAIN.test(text) && text.replace(/\D/g, '').length <= MOST_DIGITS ? Number(text) : value(cell);
}

/** A workbook of one sheet: logo and title, headers, rows. */
export async function excelDocument({ title, headers, rows, amounts, logo, form }: ExcelContent): Promise<ArrayBuffer> {
  const places = FORMS[form ?? 'list'];
  const workbook = new Workbook();
  const sheet = workbook.addWorksheet(places.sheet);
  const wide = places.wideColumns ?? headers.length;
  for (let column = 1; column <= wide; column++) sheet.getColumn(column).width = 20;

  sheet.mergeCells(places.title);
  const heading = sheet.getCell(places.title.split(':')[0]);
  heading.value = title;
  heading.font = { name: 'Calibri', size: 16, bold: true, underline: 'single', color: { argb: '0085A3' } };
  heading.alignment = { horizontal: 'center', vertical: 'middle' };

  if (logo) {
    // Only the list names a cell range for its logo; the report gives a corner and a fixed size,
    // so it has no cells to merge.
    if (typeof places.logo === 'string') sheet.mergeCells(places.logo);
    sheet.addImage(workbook.addImage({ base64: logo, extension: 'png' }), places.logo);
  }

  headers.forEach((text, column) => {
    const cell = sheet.getCell(places.headerRow, column + 1);
    cell.value = text;
    cell.fill = { type: 'pattern', pattern: 'solid', fgColor: { argb: '4167B8' } };
    cell.font = { bold: true, size: 12, color: { argb: 'FFFFFF' } };
  });
  rows.forEach((cells, row) => {
    sheet.getRow(places.firstRow + row).values = cells.map((cell, column) =>
      amounts?.[column] ? amount(cell) : value(cell),
    );
  });

  return workbook.xlsx.writeBuffer() as Promise<ArrayBuffer>;
}
