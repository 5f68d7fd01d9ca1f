/*
 * Tests the page that checks spreadsheets, with a fake worker in place of the real one, so that
 * each test decides when a file is read and what is in it. A test opens the page, chooses a file,
 * answers through the Reader that got it, and then looks at the table or the last toast.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { FakeCommon } from '../../services/testing/fake-common';
import type { SheetRow } from '../../services/export/read-sheet';
import ExcelValidationPage from './excel-validation.page';

const sara = { StudentName: 'Sara', RollNo: 7, ParentMobileNumber: 966501234567, Address: 'Olaya', Age: 9 };
const REFUSED = "check your excell file,don't enter blank spaces";

/** Stands in for the worker that reads spreadsheets. */
class Reader {
  static readonly all: Reader[] = [];
  onmessage?: (message: { data: unknown }) => void;
  /**
   * Readers are listed in the order in which they get work, so all[0] belongs to the first file
   * chosen.
   */
  postMessage = () => Reader.all.push(this);
  terminate = () => undefined;
  answer(rows: readonly SheetRow[], missing?: string) {
    this.onmessage!({ data: { rows } });
    this.onmessage!({ data: { missing } });
  }
}

describe('the check of a spreadsheet of students', () => {
  async function open() {
    vi.stubGlobal('Worker', Reader);
    // The list is static and outlives a test. Without this, all[0] could be a Reader of an earlier
    // one.
    Reader.all.length = 0;
    const common = new FakeCommon();
    TestBed.configureTestingModule({ providers: [common.provider, provideIonicAngular(), provideRouter([])] });
    const fixture = TestBed.createComponent(ExcelValidationPage);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const rows = () => [...page.querySelectorAll('tbody tr:not(.bones)')].map(row => row.textContent!.trim());
    // The brackets reach a protected method, which TypeScript refuses with a dot.
    const choose = (name: string) => fixture.componentInstance['onFileChange']([new File([], name)]);
    const check = async () => {
      [...page.querySelectorAll('button')].find(button => button.textContent?.includes('Check'))!.click();
      await vi.waitFor(() => fixture.whenStable());
      // Undefined if no toast was shown, which means that the file passed.
      return common.presentToast.mock.lastCall?.[0];
    };
    return { choose, check, common, page, rows };
  }
  afterEach(() => vi.unstubAllGlobals());

  test('shows the first 300 students of the newest file, whichever is read first', async () => {
    const { choose, check, page, rows } = await open();
    choose('old.xlsx');
    choose('new.xlsx');
    // The newer file is answered first. Its 301 students are cut to 300 and a row of dots, of
    // which the first page shows 15.
    Reader.all[1].answer(Array.from({ length: 301 }, () => sara));
    await vi.waitFor(() => expect(rows()).toHaveLength(15));
    // The late answer for the older file has no rows. If the page took it, the table would be
    // emptied.
    Reader.all[0].answer([]);
    expect(await check()).toBeUndefined();
    // The dashes stand for ParentName, parentEmail and City, which Sara lacks. Age is not a known
    // column and so comes last.
    expect(rows()[0]).toBe('Sara7--966501234567--Olaya--9');
    expect(page.textContent).toContain('1 to 15 of 301'); // the 301st row only says that there are more
  });

  test.each<[string, SheetRow[], string?]>([
    ['a student without an address', [sara, { StudentName: 'Ali', RollNo: 8, ParentMobileNumber: 1 }]],
    ['a column in other letters', [{ studentname: 'Ali', RollNo: 8, ParentMobileNumber: 1, Address: 'Olaya' }]],
    ['names alone', []],
    ['no workbook', [], 'workbook'],
  ])('says so when it is asked about %s', async (_, students, missing) => {
    const { choose, check } = await open();
    choose('students.xlsx');
    Reader.all[0].answer(students, missing);
    expect(await check()).toBe(REFUSED);
  });

  test('a file of another type is refused, and the rows on the screen stay', async () => {
    const { choose, common, rows } = await open();
    choose('students.xlsx');
    Reader.all[0].answer([sara]);
    await vi.waitFor(() => expect(rows()).toHaveLength(1));
    // The page looks for ".xlsx" in small letters, so this file is turned away before anything is
    // read.
    choose('students.XLSX');
    expect(common.presentToast).toHaveBeenCalledWith('please insert only excel file (.xlsx)');
    expect(rows()).toHaveLength(1);
  });
});
