/*
 * Runs reports from the choice of vehicles and dates to the finished result, as a grid on a
 * desktop and as cards on a phone. The helpers tick and confirm work together on the sheet where
 * vehicles or groups are chosen: tick marks the entries, and confirm accepts them and waits until
 * the sheet is gone. Other tests cover a failed request, which is planned at the server, and a
 * change to Arabic while the page stays open.
 */
import type { Locator, Page } from '@playwright/test';
import { expectAccessible } from './axe';
import { expect, phone, test } from './fixtures';

const SUMMARY = '/report/executiveSummary';
const sheet = (page: Page) => page.locator('app-vehicle-sheet');
/**
 * The button is found only when its name has a number after "Select". Waiting for the sheet to
 * vanish keeps it from covering the next thing that is clicked.
 */
const confirm = async (page: Page) => {
  await sheet(page)
    .getByRole('button', { name: /^Select \d/ })
    .click();
  await expect(sheet(page)).toHaveCount(0);
};
/**
 * Each name is searched for on its own. In a tree a match comes below the entries that hold it, so
 * the last item is the one to click; a search must therefore end with the wanted entry.
 */
const tick = async (tree: Locator, names: readonly string[]) => {
  for (const name of names) {
    await tree.getByRole('searchbox').fill(name);
    await tree.getByRole('treeitem').last().click();
  }
};

test('a report about seven vehicles comes in a grid that groups, and each trip shows its two ends', async ({
  page,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Reports' }).click();
  await page.getByRole('button', { name: 'Engine Hours summary report' }).click();
  await page.getByRole('button', { name: /^Vehicles/ }).click();
  await tick(sheet(page), ['4821', '2086', '1207', '3390', '7754', '6612', '5178']);
  await confirm(page);
  await expect(page.getByRole('button', { name: /^Vehicles/ })).toContainText('7');
  // the keyboard stays on the last day that can be chosen
  const from = page.getByRole('combobox', { name: 'From' });
  // The arrow key opens the calendar from the field. The last day on offer is 19 October, so a
  // second press has nowhere to go and the focus must stay.
  await from.press('ArrowDown');
  const yesterday = page.getByRole('button', { name: '19 October 2026' });
  await expect(yesterday).toBeFocused();
  await yesterday.press('ArrowDown');
  await expect(yesterday).toBeFocused();
  // with a day chosen, it goes on to the time
  await yesterday.press('Enter');
  await expect(page.getByRole('combobox', { name: 'Hour' })).toBeFocused();
  // The arrow moves the hour from 00 to 01, Tab goes on to the minutes, and typing 30 there makes
  // it 01:30.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Tab');
  await page.keyboard.type('30');
  await expect(from).toHaveValue('19 Oct 2026 01:30');
  await page.keyboard.press('Escape');
  await expect(from).toBeFocused();
  // a date that is typed in the calendar belongs into the field, and a click beside it also does what it clicked
  const show = page.getByRole('button', { name: 'Show report' });
  await from.click();
  await expect(yesterday).toBeFocused();
  // The focus is on a day, not in the field, yet the typed text must end up in the field. The
  // click on the button then has to close the calendar and also submit the form, which is refused
  // because the 21st lies after the latest day. The text stays as typed, so that it can be
  // corrected.
  await page.keyboard.type('21/10/2026');
  await show.click();
  await expect(page.locator('app-rir-report-form')).toContainText('The latest day is 19 Oct 2026.');
  await expect(from).toHaveValue('21/10/2026');
  await from.fill('19/10/2026 00:05');
  await show.click();

  const grid = page.locator('app-table');
  await expect(grid.locator('tbody tr').first()).toContainText('2026-10-19');
  // The number of rows is also announced to screen readers.
  await expect(page.locator('.cdk-live-announcer-element')).toHaveText(/^\d+ rows$/);
  await expectAccessible(page);
  // Dropping a column's heading on this area groups the rows by that column. The first row is then
  // the heading of a group, which is why the click below takes the second one, a real trip.
  await grid
    .getByRole('columnheader', { name: 'Plate no' })
    .dragTo(grid.getByLabel('Drag a column and drop it here to group by that column'));
  await expect(grid).toContainText('Grouped by');
  await expect(grid.locator('tbody tr').first()).toContainText('HSD');

  await grid.locator('tbody tr').nth(1).click();
  await expect(page.locator('app-map-modal')).toContainText('6612');
});

test('if a report can’t be loaded, the page says so and offers to try again', async ({ page, server, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Reports' }).click();
  const show = page.getByRole('button', { name: 'Show report' });
  await show.click();
  const rows = page.locator('app-table tbody tr');
  await expect(rows).toHaveCount(15);
  // The full path is taken from the request that the first report has made, so the test needs to
  // know only its end. The failure must hit one request and be used up, since the retry has to
  // succeed.
  server.fail(server.requests.find(({ path }) => path.endsWith(SUMMARY))!.path, { status: 500 });
  await show.click();
  await expect(page.getByText('The data did not load')).toBeVisible();
  // Rows of the earlier report must not stay beside the message, or they would pass for the new
  // result.
  await expect(rows).toHaveCount(0);
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(rows).toHaveCount(15);
});

test('after a change of language, a menu and a calendar that were open before fit the new one', async ({
  page,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Reports' }).click();
  await page.getByRole('button', { name: 'Alert report' }).click();
  // Opens and closes the account menu and the calendar by their names in the current language. A
  // ratio of 1 asks for the whole box to be in view. Running it before and after the change shows
  // that both are placed anew when the page turns from left-to-right to right-to-left.
  const openAndClose = async (account: string, from: string, choose: string) => {
    const calendar = page.getByRole('dialog', { name: choose });
    await page.getByRole('button', { name: account }).click();
    await expect(page.getByRole('dialog', { name: account })).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
    await page.getByRole('combobox', { name: from }).press('ArrowDown');
    await expect(calendar).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
    await expect(calendar).toHaveCount(0);
  };
  await openAndClose('Account', 'From', 'Choose a date');
  await page.getByRole('button', { name: 'العربية' }).click();
  await openAndClose('الحساب', 'من', 'اختر تاريخًا');

  const from = page.getByRole('combobox', { name: 'من' });
  await expect(from).toHaveValue('٢٠ أكتوبر ٢٠٢٦ ٠٠:٠٠');
  await from.press('ArrowDown');
  const hour = page.getByRole('combobox', { name: 'الساعة' });
  await hour.selectOption('٠١');
  await expect(from).toHaveValue('٢٠ أكتوبر ٢٠٢٦ ٠١:٠٠');
  const minute = page.getByRole('combobox', { name: 'الدقيقة' });
  // Times are read from left to right in Arabic too, so the hour must stand to the left of the
  // minute although the page runs the other way.
  expect((await hour.boundingBox())!.x).toBeLessThan((await minute.boundingBox())!.x);
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a chosen group offers its own vehicles, and the report is shown as cards', async ({ page, server, signIn }) => {
    await signIn(page);
    await page.getByRole('button', { name: 'Menu' }).click();
    await page.getByRole('button', { name: 'Reports' }).click();
    const form = page.locator('app-reports-form');
    // The group comes first, because it decides which vehicles the second sheet offers.
    const choose = async (plates: readonly string[]) => {
      await form.getByRole('button', { name: /^Group/ }).click();
      await tick(sheet(page), ['Al Kharj']);
      await confirm(page);
      await form.getByRole('button', { name: /^Vehicles/ }).click();
      await tick(sheet(page), plates);
      await confirm(page);
    };
    await page.setViewportSize({ width: 640, height: 360 }); // held sideways
    await form.getByRole('button', { name: /^Group/ }).click();
    // With a height of only 360 pixels, the sheet must still leave room for its entries.
    await expect(sheet(page).getByRole('treeitem').nth(1)).toBeInViewport();
    await sheet(page).getByRole('button', { name: 'Close' }).click();
    await page.setViewportSize(phone.viewport);

    await choose(['8816', '9043']);
    // Two vehicles are chosen, but the button has room for one plate and the start of the next.
    await expect(form).toContainText('XLD 8816, BKR...');
    const from = form.getByLabel('From', { exact: true });
    await from.click({ position: { x: 20, y: 20 } });
    // Day and month are both 09, so it makes no difference which of them the date field asks for
    // first.
    await page.keyboard.type('09092026');
    await expect(from).toHaveValue('2026-09-09');
    await expectAccessible(page);
    await form.getByRole('button', { name: 'Show report' }).click();

    const result = page.locator('app-report-view');
    await expect(result.locator('app-report-card')).toContainText('BKR');
    // Of the two chosen vehicles one is shown here, and the page says that one more is in the PDF.
    await expect(result).toContainText('1 more in the PDF');
    // The two vehicles travel in one text with a single comma between them, which the pattern
    // checks.
    expect(server.requests.find(({ path }) => path.endsWith(SUMMARY))!.body).toMatchObject({
      vin: expect.stringMatching(/^\w+,\w+$/),
    });
    // Going back skips the form and ends at the list of reports, so neither the result nor the
    // form may remain.
    await result.getByRole('button', { name: 'Back' }).click();
    await expect(page.locator('app-rir-reports')).toBeVisible();
    await expect(result).toHaveCount(0);
    await expect(form).toHaveCount(0);

    await page.getByRole('button', { name: 'Engine Hours summary report' }).click();
    await choose(['8816']);
    await form.getByRole('button', { name: 'Show report' }).click();
    await result.getByRole('button', { name: 'XLD 8816' }).nth(1).click();
    await expect(page.locator('app-row-map canvas')).toBeVisible();
    // While the map is open, the row it belongs to is marked and must be scrolled into view.
    await expect(result.locator('[aria-current]')).toBeInViewport();
    await expectAccessible(page);
  });
});
