/*
 * Renames one vehicle in the management list and then looks for the new plate in the Excel export,
 * the other management tabs, grid, map, alerts and a report. All steps share one page without a
 * reload, so a screen that kept the old name would be noticed. `find` filters whichever management
 * table is visible, first by the old plate and after the rename by the new one.
 */
import ExcelJS from 'exceljs';
import { alertsOf, expect, NOW, odd, test } from './fixtures';

const PLATE = odd('Z7 9');

test('a changed plate appears on every screen, also with unusual characters', async ({ page, signIn }) => {
  test.slow();
  await page.clock.setSystemTime(NOW); // with a clock that stands still, the map would not move
  await signIn(page);
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await press('Manage');
  const find = async (plate: string) => {
    // Tables of other tabs can still be in the document, so only the visible heading counts; two
    // matches would make the click fail.
    const head = page.getByRole('columnheader', { name: /^Plate/ }).filter({ visible: true });
    await head.getByRole('button', { name: 'Filter' }).click();
    await page.locator('app-column-filter input').fill(plate);
    await page.keyboard.press('Enter');
  };
  await find('KHB 1207');
  await page.getByRole('row', { name: 'KHB 1207' }).click();
  await press('Edit');
  const form = page.locator('app-adv-manage-vehicle');
  await form.getByLabel('Plate No').fill(PLATE);
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toHaveCount(0);
  // The wait starts before the click and is awaited later, because a download that begins at once
  // would otherwise be missed.
  const file = page.waitForEvent('download');
  await press('Excel');
  const book = new ExcelJS.Workbook();
  await book.xlsx.readFile(await (await file).path());
  // Both sides go through `JSON.stringify`, so quotes and backslashes are escaped alike: a plate
  // `a"b` is looked for as `a\"b`. `slice(1, -1)` takes off the outer quotes, which lets the plate
  // be only a part of a cell.
  expect(JSON.stringify(book.worksheets[0].getSheetValues())).toContain(JSON.stringify(PLATE).slice(1, -1));

  for (const tab of ['Drivers', 'Maintenance', 'Geo-association']) {
    await page.getByRole('tab', { name: tab }).click();
    // wait until the list of the tab before has gone
    await page.getByRole('tab', { name: tab, selected: true }).waitFor();
    await find(PLATE);
    await expect(page.locator('tbody tr').filter({ visible: true }).first()).toContainText(PLATE);
  }

  await press('Grid view');
  const vehicles = page.locator('app-vehicle-list').getByRole('listitem');
  await page.getByPlaceholder('Plate No').fill(PLATE);
  await expect(vehicles).toHaveCount(1);
  await expect(vehicles).toContainText(PLATE);
  await press('Map view');
  const map = page.locator('app-mapview-tab');
  await map.getByPlaceholder('Plate No').fill(PLATE);
  await map.locator('app-gridview-card', { hasText: PLATE }).click();
  await expect(map.locator('app-vehicle-overview')).toContainText(PLATE);
  await page.keyboard.press('Escape');
  await press('Alerts');
  await page.getByPlaceholder('Plate No or alert type').fill(PLATE);
  // The expected number is looked up under the old plate while the page is searched for the new
  // one: the rename may neither lose alerts nor add any.
  await expect(page.locator('app-alerts').getByRole('listitem')).toHaveCount(alertsOf('KHB 1207').length);
  await expect(page.locator('app-alerts').getByRole('listitem').first()).toContainText(PLATE);
  await press('Reports');
  await press('Engine Hours summary report');
  await page.getByRole('button', { name: /^Vehicles/ }).click();
  await page.locator('app-vehicle-sheet').getByRole('searchbox').fill(PLATE);
  await page.locator('app-vehicle-sheet').getByRole('treeitem').last().click();
  await page.getByRole('button', { name: /^Select \d/ }).click();
  await press('Show report');
  await expect(page.locator('app-table tbody tr').first()).toContainText(PLATE);
  // Text must stay text: a `u` element would mean that a name had been parsed as HTML.
  await expect(page.locator('u')).toHaveCount(0);
});
