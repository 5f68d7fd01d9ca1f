import { type CellValue, Workbook } from 'exceljs';
import type { Table } from './table';

export interface ExcelContent extends Table {
  title: string;
  /** A PNG picture as a data address. */
  logo?: string;
}

const HEADER_ROW = 5;
const FIRST_ROW = 7;
const WIDE_COLUMNS = 12;

const value = (cell: unknown): CellValue =>
  cell == null ? null : typeof cell === 'number' || typeof cell === 'boolean' ? cell : String(cell);

/** A workbook of one sheet: logo and title, headers, rows. */
export async function excelDocument({ title, headers, rows, logo }: ExcelContent): Promise<ArrayBuffer> {
  const workbook = new Workbook();
  const sheet = workbook.addWorksheet('Customer List');
  for (let column = 1; column <= WIDE_COLUMNS; column++) sheet.getColumn(column).width = 20;

  sheet.mergeCells('C1:F4');
  const heading = sheet.getCell('C1');
  heading.value = title;
  heading.font = { name: 'Calibri', size: 16, bold: true, underline: 'single', color: { argb: '0085A3' } };
  heading.alignment = { horizontal: 'center', vertical: 'middle' };

  if (logo) {
    sheet.mergeCells('A1:B4');
    sheet.addImage(workbook.addImage({ base64: logo, extension: 'png' }), 'A1:B4');
  }

  headers.forEach((text, column) => {
    const cell = sheet.getCell(HEADER_ROW, column + 1);
    cell.value = text;
    cell.fill = { type: 'pattern', pattern: 'solid', fgColor: { argb: '4167B8' } };
    cell.font = { bold: true, size: 12, color: { argb: 'FFFFFF' } };
  });
  rows.forEach((cells, row) => (sheet.getRow(FIRST_ROW + row).values = cells.map(value)));

  return workbook.xlsx.writeBuffer() as Promise<ArrayBuffer>;
}
