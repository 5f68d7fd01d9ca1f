import { readFileSync } from 'node:fs';
import { TestBed } from '@angular/core/testing';
import { Workbook } from 'exceljs';
import { settings } from '../../../environments/settings';
import { CommonService } from '../common.service';
import { Files } from '../platform/files';
import { signIn } from '../testing/sign-in';
import { joinedLetters } from './arabic';
import { columnWidths, wrapped } from './column-widths';
import { excelDocument } from './excel-document';
import { ExportExcelService } from './export-excel.service';
import { pdfDocument } from './pdf-document';
import { PdfExport } from './pdf-export';
import { PdfLogoService } from './pdf-logo.service';
import { chosenRows, exportTable } from './table';
import { widePdf } from './wide-pdf';

describe('what an export writes', () => {
  const headers = ['Plate', 'Speed'];
  const all = [
    ['A', 1],
    ['B', 2],
  ];

  // An empty filter result counts as no filter, so `[]` gives both rows. The filtered row is an
  // object, and its values come out as cells in the order of its keys.
  it('contains the filtered rows, or all rows if the filter has left none', () => {
    const left = [{ plate: 'B', speed: 2 }];
    expect(exportTable({ headers, rows: chosenRows(all, left) }).rows).toEqual([['B', 2]]);
    expect(exportTable({ headers, rows: chosenRows(all, []) }).rows).toEqual(all);
  });

  // The two names arrive in one text, parted by `@,@`. With nothing after the separator, the
  // brackets are left out as well.
  it('writes both names of a vehicle', () => {
    const rows = [['KHB 1207@,@ك ه ب 1207', 4], { plate: 'KHB 1208@,@' }];
    expect(exportTable({ headers, rows }).rows).toEqual([['KHB 1207 (ك ه ب 1207)', 4], ['KHB 1208']]);
  });

  // The same call is made twice on the shared `all`: a reversal in place would pass the first time
  // and show in the second result.
  it('puts the first column at the right end in Arabic, and does not change the given rows', () => {
    const table = {
      headers: ['Speed', 'Plate'],
      rows: [
        [1, 'A'],
        [2, 'B'],
      ],
    };
    expect(exportTable({ headers, rows: all, mirrored: true })).toEqual(table);
    expect(exportTable({ headers, rows: all, mirrored: true })).toEqual(table);
  });

  // A short row is filled up to the number of headers before it is turned round, so `'A'` stays
  // under Plate. A cell beyond the headers keeps its place at the end.
  it('keeps short and long rows under their headers in Arabic', () => {
    expect(exportTable({ headers, rows: [['A'], ['B', 2, 'more']], mirrored: true }).rows).toEqual([
      [undefined, 'A'],
      [2, 'B', 'more'],
    ]);
  });
});

describe('joined Arabic letters', () => {
  // In the first case the first letter only reaches on (index 2, start), the second is held and
  // reaches on (3, middle), and the third is only held (1, end). The hamza has a single form and
  // takes no hand, so the letter before it gets its end form.
  it.each([
    ['a letter in each place', 'ببب', 'ﺑﺒﺐ'],
    ['a comma ends a word', 'الرياض،', 'ﺍﻟﺮﻳﺎﺽ،'],
    ['nothing joins a hamza', 'شيء', 'ﺷﻲﺀ'],
    ['a mark does not part letters', 'يوميًا', 'ﻳﻮﻣﻴًﺎ'],
    ['lam and alef are one', 'لا بلا', 'ﻻ ﺑﻼ'],
    ['other texts stay', 'KHB 1207 ٦', 'KHB 1207 ٦'],
  ])('%s', (_, text, expected) => expect(joinedLetters(text)).toBe(expected));
});

describe('columns', () => {
  // Each sign counts as 1 and the padding is 0, so widths are simply text lengths. The limit is
  // found by halving and comes only close to the exact value, hence the rounding.
  const measure = (text: string) => text.length;
  const widths = (row: string[], room: number) => columnWidths([row], room, measure, 0).map(Math.round);

  // In the first case 2 and 4 fill only half of 12, so both double. In the second, 2 stays and the
  // long cell is limited to 8, which is above its longest word of 4. In the last, the longest
  // parts 3, 4 and 40 exceed 20 even so, and a limit of 13 cuts only the third.
  it.each([
    ['share the room', ['aa', 'bbbb'], 12, [4, 8]],
    ['keep to one line, if only the widest gives way', ['aa', 'bbbb bbbb bbbb'], 10, [2, 8]],
    ['keep words whole', ['aaaaaa', 'b b b b b b'], 10, [6, 4]],
    ['keep the entries of a list whole', ['aaaaaa', 'bbb,bbb,bbb'], 10, [6, 4]],
    ['keep their width beside a word that finds no room', ['aaa', 'bbbb', 'c'.repeat(40)], 20, [3, 4, 13]],
  ])('%s', (_, row, room, expected) => expect(widths(row, room)).toEqual(expected));

  it.each([
    ['a list after a comma', 'a@x.example,b@x.example', 12, ['a@x.example,', 'b@x.example']],
    ['a plate before its Arabic half', 'KHB 1207 (ك ه ب 1207)', 14, ['KHB 1207', '(ك ه ب 1207)']],
    ['a name before its Arabic half', 'Omar Al Harbi(عمر الحربي)', 14, ['Omar Al Harbi', '(عمر الحربي)']],
    ['no date before its time', 'since 2026-10-20 10:42:07', 20, ['since', '2026-10-20 10:42:07']],
    ['a text between words', '7 Al Amir St', 9, ['7 Al Amir', 'St']],
    ['no number', 'about 1,250 km', 8, ['about', '1,250 km']],
  ])('break %s', (_, cell, room, lines) => expect(wrapped(cell, room, measure).split('\n')).toEqual(lines));
});

describe('an export', () => {
  const rows = [['KHB 1207', 1]];
  const PNG = 'data:image/png;base64,AAAA';
  const jobs: Record<string, { logo?: string }>[] = [];
  // A save that yields no place ends the export there, so `open`, which the replaced `Files`
  // lacks, is not called.
  const save = vi.fn(async () => null);

  beforeEach(() => {
    jobs.length = 0;
    save.mockClear();
    vi.stubGlobal(
      'Worker',
      class {
        onmessage?: (event: object) => void;
        terminate() {}
        postMessage(job: Record<string, object>) {
          // Only the message that describes the document is kept; the parts with rows are merely
          // answered with `more`, as the real worker does.
          if (!('rows' in job)) jobs.push(job);
          const data = 'rows' in job ? { more: true } : { file: new Blob() };
          // The answer comes in a later task, as from a real worker, so a handler set after
          // `postMessage` still gets it.
          setTimeout(() => this.onmessage?.({ data }));
        }
      },
    );
    TestBed.configureTestingModule({ providers: [{ provide: Files, useValue: { save } }] });
  });
  afterEach(() => {
    vi.unstubAllGlobals();
    // The settings are one object for all tests, and a logo address left there would change the
    // exports of later ones.
    delete settings.exportLogos;
  });

  it('writes one file for several quick taps, and another one for another table', async () => {
    const title = 'Stop report 20.10';
    const pdf = TestBed.inject(PdfExport);
    const excel = TestBed.inject(ExportExcelService);
    const press = () => [
      pdf.createPdf(['Plate'], rows, null, null, 'desktop', title),
      excel.exportExcel({ title, headers: ['Plate'], data: rows }),
    ];
    // Two presses at once share the file being made, and the press on the next line falls into the
    // second after it. Six calls thus lead to two saves. Each press builds new arrays, so the
    // match has to be by content.
    await Promise.all([...press(), ...press()]);
    await Promise.all(press());
    expect(save.mock.calls.map(([name]: string[]) => name).sort()).toEqual([`${title}.pdf`, `${title}.xlsx`]);

    // One different cell makes it another table, although the title and the moment are the same.
    await pdf.createPdf(['Plate'], [['KHB 1208', 1]], null, null, 'desktop', title);
    expect(save).toHaveBeenCalledTimes(3);
  });

  it('asks the user to wait for the file of a very long table', async () => {
    const askToWait = vi.spyOn(TestBed.inject(CommonService), 'askToWait').mockResolvedValue();
    const written = async (data: typeof rows) => {
      await TestBed.inject(PdfExport).createPdf(['Plate'], data, null, null, 'desktop', 'Stop report');
      await TestBed.inject(ExportExcelService).exportExcel({ title: 'Stop report', headers: ['Plate'], data });
      return askToWait.mock.calls.length;
    };
    // The count runs on over both calls: none for the single row, then one from the PDF and one
    // from the workbook.
    expect([await written(rows), await written(Array(20_000).fill(rows[0]))]).toEqual([0, 2]);
  });

  // Three zero bytes are `AAAA` in Base64, which gives `PNG`. The name `constructor` is there
  // because plain indexing would find the member that object literals inherit.
  it.each([
    ['the login’s own picture from the settings', 'own', new Blob(['\0\0\0'], { type: 'image/png' }), PNG],
    ['none where that is no PNG picture', 'own', new Blob(['<html>'], { type: 'text/html' }), undefined],
    ['none for a name that nobody knows', 'constructor', new Blob(), undefined],
  ])('shows %s', async (_, pdfDownloadLogo, picture, logo) => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    settings.exportLogos = { own: 'logos/own.png' };
    vi.stubGlobal('fetch', async () => ({ blob: async () => picture }));
    signIn({ pdfDownloadLogo });
    // The size serves as the only cell: 3, 6 and 0 make the tables differ. Otherwise `once` could
    // answer the second case, which has the same name, with the file of the first, and `jobs`
    // would stay empty.
    await TestBed.inject(PdfExport).downloadPdfReports(['Plate'], [[picture.size]], pdfDownloadLogo);
    expect(jobs[0]['pdf'].logo).toBe(logo);
    vi.restoreAllMocks();
  });
});

it('writes a PDF of as many pages as the rows need', () => {
  const font = readFileSync('node_modules/@expo-google-fonts/amiri/400Regular/Amiri_400Regular.ttf', 'base64');
  // `PdfLogoService` injects nothing, so it can be created without `TestBed`. With no rows the
  // table still has its head, and the document its one page.
  const pages = (count: number) =>
    pdfDocument({
      title: ['تقرير', '2026-10-20'],
      headers: ['Plate', 'السائق'],
      rows: Array.from({ length: count }, () => ['KHB 1207', null]),
      align: 'right',
      font,
      logo: new PdfLogoService().imgdata['Halvo'],
    }).getNumberOfPages();
  expect([pages(0), pages(60)]).toEqual([1, 3]);
});

it('writes a workbook that opens again', async () => {
  const logo =
    'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
  const file = await excelDocument({
    title: 'SIM cards',
    headers: ['IMEI', 'Odometer'],
    rows: [
      ['0865', 7.5],
      [null, 1],
    ],
    logo,
  });

  const workbook = new Workbook();
  await workbook.xlsx.load(file);
  const sheet = workbook.getWorksheet('Customer List')!;

  // The title covers C1:F4, and a cell inside a merged range points to its top left one.
  expect(sheet.getCell('D3').master.address).toBe('C1');
  expect(sheet.getCell('C1').value).toBe('SIM cards');
  // `values` counts columns from 1, so index 0 is empty and is cut off.
  expect((sheet.getRow(5).values as string[]).slice(1)).toEqual(['IMEI', 'Odometer']);
  // The list layout leaves this row free between its headers in row 5 and its data from row 7.
  expect(sheet.getRow(6).hasValues).toBe(false);
  expect({
    text: sheet.getCell('A7').value,
    number: sheet.getCell('B7').value,
    empty: sheet.getCell('A8').value,
  }).toEqual({
    text: '0865',
    number: 7.5,
    empty: null,
  });
  // The list widens 12 columns however few headers there are, here two.
  expect([sheet.getColumn(12).width, sheet.getColumn(13).width]).toEqual([20, undefined]);
  // Anchors count from 0 and the lower right one lies past the last cell, so A1:B4 ends at column
  // 2, row 4.
  expect(sheet.getImages()[0].range).toMatchObject({
    tl: { nativeCol: 0, nativeRow: 0 },
    br: { nativeCol: 2, nativeRow: 4 },
  });
});

describe('long lists of many columns', () => {
  const headers = ['SNo', 'Plate No'];
  const logo = new PdfLogoService().imgdata['Halvo'];

  it('are printed on wide pages, as many as the rows need', () => {
    const font = readFileSync('node_modules/@expo-google-fonts/amiri/400Regular/Amiri_400Regular.ttf', 'base64');
    const pdf = (count: number) =>
      widePdf({ title: 'List', date: '12/25/2026', headers, rows: Array(count).fill([1, 'ك ه ب']), font, logo });
    expect([0, 100].map(count => pdf(count).getNumberOfPages())).toEqual([1, 2]);
    const { width, height } = pdf(0).internal.pageSize;
    // The page gives its sides in units of 4/3 pt: 1788 of them make 2384 points.
    expect([width, height].map(side => Math.round((side * 4) / 3))).toEqual([2384, 1684]); // A1 in points
  });

  // Mirroring has to move the flags in `amounts` along with the columns: km lands in column A and
  // is still converted, while the plate `'42'` in B stays text although it looks like a number.
  it('have amounts that a spreadsheet can add up, and codes as they are', async () => {
    const cells = ['12.50', 7, '-3', '0865', '8659000000000400', '1:30', '', 'null'];
    const { headers, rows, amounts } = exportTable({
      headers: ['Plate', 'km'],
      amounts: [false, true],
      rows: cells.map(cell => ['42', cell]),
      mirrored: true,
    });
    const workbook = new Workbook();
    await workbook.xlsx.load(await excelDocument({ title: 'List', headers, rows, amounts }));
    // Data starts in row 7 of the list layout, which is used as no `form` is given.
    const column = (name: string) => cells.map((_, row) => workbook.worksheets[0].getCell(`${name}${row + 7}`).value);
    expect(column('A')).toEqual([12.5, 7, -3, '0865', '8659000000000400', '1:30', '', '--']);
    expect(new Set(column('B'))).toEqual(new Set(['42']));
  });

  it('have their own layout as a spreadsheet', async () => {
    const workbook = new Workbook();
    await workbook.xlsx.load(await excelDocument({ title: 'List', headers, rows: [[1, 'A']], logo, form: 'report' }));
    const sheet = workbook.getWorksheet('Sheet1')!;
    expect([sheet.getCell('G4').master.address, sheet.getCell('B1').value]).toEqual(['B1', 'List']);
    // Unlike the list, the report has no free row between headers and data.
    expect([9, 10].map(row => (sheet.getRow(row).values as unknown[]).slice(1))).toEqual([headers, [1, 'A']]);
    expect(sheet.getImages()[0].range).toMatchObject({ ext: { width: 200, height: 100 } });
  });
});
