/*
 * Two browser tests for the school company cityschool. The first follows a chain of screens: a
 * trip is saved, its row is left selected, and the list of stops opened from that row gains a stop
 * and loses it again, so each step needs what the one before it made. The second builds workbooks
 * in memory and hands them to the file input, so that no spreadsheet has to lie on disk.
 */
import ExcelJS from 'exceljs';
import { expectAccessible } from './axe';
import { expect, test } from './fixtures';

test('a school gives a bus a new trip with its stops', async ({ page, signIn }) => {
  await signIn(page, { company: 'cityschool' });
  await page.getByRole('button', { name: 'Route n Trip' }).click();
  const trips = page.locator('app-route-trip');
  await trips.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-route-form');
  await form.getByLabel('Plate No').selectOption({ index: 2 });
  await form.getByLabel('Trip Name').fill('Museum');
  await form.getByLabel('Route Name').selectOption('Route 2 Al Muruj');
  await form.getByLabel('Trip Type').selectOption('Pickup Trip');
  await form.getByLabel('Trip Start Time').fill('11:30');
  // 11:00 lies before the start at 11:30, so Save has to refuse. The form stays open with its
  // other fields filled, which is why only the end time is entered again.
  await form.getByLabel('Trip End Time').fill('11:00');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toContainText('It ends before it begins.');
  await form.getByLabel('Trip End Time').fill('12:00');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toHaveCount(0);

  // it stands on the second page, and is chosen: its stops are next
  const row = trips.getByRole('row', { name: 'Museum', selected: true });
  await expect(row).toContainText('11:30:00');
  await row.getByRole('button', { name: 'Show Bus Stop' }).click();
  const stops = page.locator('app-bus-stop');
  const stop = page.locator('app-route-addtional');
  await stops.getByRole('button', { name: 'Add', exact: true }).click();
  await stop.getByLabel('Bus Stop').click();
  await page.getByRole('combobox', { name: 'Search' }).fill('olaya park');
  await page.getByRole('option', { name: 'Al Olaya Park' }).click();
  await stop.getByLabel('Arrival Time').fill('11:40');
  await stop.getByRole('button', { name: 'Save' }).click();
  await expect(stops.getByRole('row', { name: 'Al Olaya Park' })).toContainText('11:40:00');
  await expectAccessible(page);
  // Delete stands outside the rows, so the row is clicked first to say which stop is meant.
  await stops.getByRole('row', { name: 'Al Olaya Park' }).click();
  await stops.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(stops.getByRole('row', { name: 'Al Olaya Park' })).toHaveCount(0);
});

test('a school checks a spreadsheet of students', async ({ page, signIn }) => {
  await signIn(page, { company: 'cityschool' });
  await page.getByRole('button', { name: 'Excel validation' }).click();
  const check = page.locator('app-excel-validation');
  // Each call makes a whole new workbook with the names as its first row, so two students give
  // three rows. Choosing again replaces the file chosen before.
  const choose = async (...students: unknown[][]) => {
    const book = new ExcelJS.Workbook();
    const names = ['StudentName', 'RollNo', 'ParentMobileNumber', 'Address'];
    book.addWorksheet('Sheet1').addRows([names, ...students]);
    const buffer = Buffer.from(await book.xlsx.writeBuffer());
    await check.locator('[type=file]').setInputFiles({ name: 'students.xlsx', mimeType: '', buffer });
  };
  await choose(['Sara', 7, 966501234567, 'Olaya St']);
  // The phone number goes in as a numeric cell and must come out with all twelve digits, not in
  // exponent form.
  await expect(check.getByRole('row', { name: 'Sara' })).toContainText('966501234567');
  await expectAccessible(page);
  // Ali has three cells under four headings: his address is missing. One such row rejects the
  // whole file, so Sara's complete row must leave the table too.
  await choose(['Sara', 7, 966501234567, 'Olaya St'], ['Ali', 8, 966501234568]);
  await check.getByRole('button', { name: 'Check' }).click();
  await expect(page.locator('ion-toast')).toContainText('check your excel file');
  await expect(check.getByRole('row', { name: 'Sara' })).toHaveCount(0);
});
