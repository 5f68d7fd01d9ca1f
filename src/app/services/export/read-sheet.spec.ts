/*
 * Builds real workbooks in memory with ExcelJS and reads them back with `sheetRows`, which uses
 * another library. The first test covers what a cell may hold, the second the two answers that
 * replace rows.
 */
import { Workbook } from 'exceljs';
import { sheetRows } from './sheet-rows';

const file = (bytes: ArrayBuffer) => ({ arrayBuffer: async () => bytes });

async function workbook(rows: unknown[][]) {
  const book = new Workbook();
  book.addWorksheet('Notes').addRow(['not these']);
  const sheet = book.addWorksheet('Sheet1');
  for (const cells of rows) sheet.addRow(cells);
  // With this format Excel shows the long number in column 1 shortened, yet all its digits must
  // come back.
  sheet.getColumn(1).numFmt = '0.00E+00';
  // Only the upper cell of a merged pair holds the value: the row of C3 gets no MAIL.
  sheet.mergeCells('C2:C3');
  return file((await book.xlsx.writeBuffer()) as ArrayBuffer);
}

test('a sheet’s rows have what its cells hold, not what they show', async () => {
  const rows = await sheetRows(
    await workbook([
      ['IMEI_NO', 'MODEL', 'MAIL', undefined, 'SINCE'],
      [866000000000017, 4200, { text: 'a@b.example', hyperlink: 'mailto:a@b.example' }, 'no name above'],
      [{ formula: '866000000000000+25', result: 866000000000025 }, '  ', undefined, undefined, new Date('2026-10-20')],
      [undefined, ' '],
      [{ richText: [{ text: '0866' }, { font: { bold: true }, text: '00000000033' }] }, { error: '#N/A' }],
    ]),
    'Sheet1',
  );
  expect(rows).toEqual([
    { IMEI_NO: 866000000000017, MODEL: 4200, MAIL: 'a@b.example' },
    { IMEI_NO: 866000000000025, SINCE: new Date('2026-10-20') },
    { IMEI_NO: '086600000000033' },
  ]);
});

test('a file that is no workbook is told apart from one without the sheet', async () => {
  expect(await sheetRows(await workbook([['IMEI_NO'], [1]]), 'Sheet2')).toBe('sheet');
  // Text that cannot be unzipped and a file that cannot be read both end as 'workbook'.
  expect(await sheetRows(file(new TextEncoder().encode('IMEI_NO;SIM_NO').buffer), 'Sheet1')).toBe('workbook');
  expect(await sheetRows({ arrayBuffer: () => Promise.reject(new Error('moved away')) }, 'Sheet1')).toBe('workbook');
});
