/*
 * Times the screens of a school with many students: the list, its sorting and filter, the form,
 * and the check of a spreadsheet. The server's short answer is stretched to 5,000 children on its
 * way to the page, and the spreadsheet is written to a temporary folder. What happens between the
 * watched steps only prepares the next one and is not timed.
 */
import { mkdtemp } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import ExcelJS from 'exceljs';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch } from './browser';

const CHILDREN = 5000;
const IN_SHEET = 10_000;

async function sheet() {
  const book = new ExcelJS.Workbook();
  // The numbers come from the row's index, so that no two students share one: student 7 gets roll
  // number 7 and the phone number 966500000007.
  const student = (_: unknown, i: number) => [`Student ${i}`, i, 966_500_000_000 + i, `${i} Olaya St`];
  const students = Array.from({ length: IN_SHEET }, student);
  book.addWorksheet('Sheet1').addRows([['StudentName', 'RollNo', 'ParentMobileNumber', 'Address'], ...students]);
  const file = join(await mkdtemp(join(tmpdir(), 'school-')), 'students.xlsx');
  // a file on the disk: with the file's content in its hands, the page would have to decode it first
  await book.xlsx.writeFile(file);
  return file;
}

/** Opens, sorts and filters the list of a large school, opens its form, and checks a long spreadsheet. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await page.route('**/student/getStudent*', async route => {
    const children: object[] = await (await route.fetch()).json();
    // Repeats the server's children until there are enough, and gives each copy numbers of its
    // own. With 40 children, copy 45 is child 5 again, but with 45 as its stin and rollNo.
    const child = (_: unknown, i: number) => ({ ...children[i % children.length], stin: String(i), rollNo: String(i) });
    await route.fulfill({ json: Array.from({ length: CHILDREN }, child) });
  });
  // Passes on a copy of the server's object whose logins hold only the school office, so that the
  // sign-in finds no other user there.
  await signIn(page, { ...server, logins: server.logins.filter(({ user }) => user === 'school.office') });
  await settled(page);

  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const list = page.locator('app-student-details');
  const head = list.locator('th').nth(1);
  const rows: Row[] = [];
  const watch = stopwatch(page, rows);

  await watch('school of 5,000: opening the list', async () => {
    await press('Student details');
    await list.locator('td bdi').first().waitFor();
  });
  await watch('school of 5,000: sorting', () => head.locator('bdi').click());
  await watch('school of 5,000: filtering', async () => {
    await head.locator('.filter').click();
    await page.locator('app-column-filter input').fill('Sara');
    await page.keyboard.press('Enter');
  });
  await page.keyboard.press('Escape');
  await watch('school of 5,000: opening the form', async () => {
    await list.locator('.btn--ink').click();
    await page.locator('app-student-addtional select').first().waitFor();
  });
  await page.locator('app-student-addtional .head .btn').click();
  await press('Excel validation');
  const check = page.locator('app-excel-validation');
  // Writing 10,000 rows takes time of its own, so it is done before the watch starts.
  const file = await sheet();
  await settled(page);
  await watch('spreadsheet of 10,000 students: checking it', async () => {
    await check.locator('[type=file]').setInputFiles(file);
    await check.locator('td bdi').first().waitFor(); // until then, grey blocks stand in place of the rows
  });
  return rows;
}
