/*
 * Takes a new device through the dealer's stock: read from a spreadsheet, handed to another dealer
 * and taken back. Afterwards a command is sent to a customer's vehicle, which doesn't depend on
 * the new device. The locator `device` is evaluated at each use, so it finds the same IMEI in the
 * stock and in the list for taking back. The order of the steps matters, as each list shows the
 * result of the step before.
 */
import exceljs from 'exceljs';
import { expectAccessible } from './axe';
import { expect, logInDealer, test } from './fixtures';

/**
 * A number, so the sheet gets a numeric cell. Its 15 digits are below 2^53 and therefore exact;
 * `String(NEW)` gives the text that the page shows.
 */
const NEW = 866000000000017;
const KNOWN = '865201000210001';

/**
 * Builds the workbook in memory, in the form that `setInputFiles` accepts. One row is new and one
 * is already known, so a single upload shows both outcomes.
 */
async function spreadsheet() {
  const book = new exceljs.Workbook();
  book.addWorksheet('Sheet1').addRows([
    ['IMEI_NO', 'SIM_NO', 'PROVIDER', 'MANUFACTURE'],
    [NEW, '8996601', 'STC', 'M2'],
    [KNOWN, '8996602', 'STC', 'M2'],
  ]);
  return { name: 'devices.xlsx', mimeType: '', buffer: Buffer.from(await book.xlsx.writeBuffer()) };
}

test('a dealer reads devices into stock, hands one to another dealer, takes it back and commands a customer’s', async ({
  page,
  server,
}) => {
  await logInDealer(page, server);
  const menu = page.getByRole('navigation', { name: 'Menu' });

  await menu.getByRole('button', { name: 'Stock uploader' }).click();
  await page.locator('input[type=file]').setInputFiles(await spreadsheet());
  await expect(page.locator('#stage').getByText('2 rows')).toBeVisible();
  await page.getByRole('button', { name: 'Upload', exact: true }).click();
  await expect(page.getByRole('row', { name: KNOWN })).toContainText('IMEI number already exists');
  // Rows that were accepted disappear, and rejected ones stay with their reason. The error was
  // awaited first, so the upload has been answered by now.
  await expect(page.getByRole('row', { name: String(NEW) })).toBeHidden();
  await expectAccessible(page);

  await menu.getByRole('button', { name: 'Stocks' }).click();
  const stock = page.locator('app-stocks');
  const device = stock.getByRole('row', { name: String(NEW) });
  await stock.getByRole('searchbox').fill(String(NEW));
  await device.getByRole('checkbox').check();
  await expectAccessible(page);
  await stock.getByRole('button', { name: 'Hand over' }).click();
  // Doesn't tick the device again: the selection has to survive the failed try.
  const handOver = async () => {
    await page.getByRole('button', { name: 'Red Sea GPS' }).click();
    await expect(page.getByText('You want to add this stock to this company Red Sea GPS')).toBeVisible();
    await page.getByRole('button', { name: 'Confirm' }).click();
  };
  server.leave('/fleettracking/simcard/update/asset/manager');
  await handOver();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  server.comeBack();
  // The server has already moved the device, but the repeated request must still end in success.
  await handOver();
  await expect(page.getByText('Updated Successfully')).toBeVisible();
  await expect(device).toBeHidden();

  await stock.getByText('Revoke').click();
  // The list for taking back names the dealer who has the device now.
  await expect(device).toContainText('Red Sea GPS');
  await device.getByRole('checkbox').check();
  await stock.getByRole('button', { name: 'Take back' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await stock.getByText('Assign', { exact: true }).click();
  await stock.getByRole('searchbox').fill(String(NEW));
  await expect(device).toBeVisible();

  await menu.getByRole('button', { name: 'Command' }).click();
  const command = page.locator('app-device-commands');
  await command.getByLabel('Company').click();
  const search = page.getByRole('combobox', { name: 'Search' });
  await search.fill('central region');
  await search.press('Enter');
  await page.setViewportSize({ width: 1280, height: 390 }); // as low as a phone held sideways
  await command.getByRole('button', { name: 'Select a vehicle' }).click();
  // With `ratio: 1` the whole field must be visible, not just an edge of it.
  await expect(page.getByRole('combobox', { name: 'Plate No' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('option', { name: 'RSD' }).click();
  await command.getByLabel('Command').selectOption('Restart the device');
  await command.getByRole('button', { name: 'Send' }).click();
  const question = page.getByRole('alertdialog');
  // The question has to name both the vehicle and the command before anything is sent. The last
  // click is limited to this dialog, as the page behind it has a Send button too.
  await expect(question).toContainText('RSD');
  await expect(question).toContainText('Restart the device');
  await question.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Command sent')).toBeVisible();
});
