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

const value = (cell: unknown): CellValue =>
  cell == null ? null : typeof cell === 'number' || typeof cell === 'boolean' ? cell : String(cell);

/** A workbook of one sheet: logo and title, headers, rows. */
export async function excelDocument({ title, headers, rows, logo, form }: ExcelContent): Promise<ArrayBuffer> {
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
    if (typeof places.logo === 'string') sheet.mergeCells(places.logo);
    sheet.addImage(workbook.addImage({ base64: logo, extension: 'png' }), places.logo);
  }

  headers.forEach((text, column) => {
    const cell = sheet.getCell(places.headerRow, column + 1);
    cell.value = text;
    cell.fill = { type: 'pattern', pattern: 'solid', fgColor: { argb: '4167B8' } };
    cell.font = { bold: true, size: 12, color: { argb: 'FFFFFF' } };
  });
  rows.forEach((cells, row) => (sheet.getRow(places.firstRow + row).values = cells.map(value)));

  return workbook.xlsx.writeBuffer() as Promise<ArrayBuffer>;
}
