/*
 * Checks what a dealer does with subscriptions and reports, and what a renewal means to the
 * customer. The first test walks through one session: renewal, exports, a report, and a search
 * with values taken from that report. The second compares the customer's reminder before and after
 * the dealer renews one of its devices. The expected dates follow from `NOW`, which lies on 20
 * October 2026.
 */
import { expectAccessible } from './axe';
import { expect, logIn, logInDealer, NOW, test } from './fixtures';

test('a dealer renews a device that expires, runs a report and finds whose a SIM card is', async ({ page, server }) => {
  await logInDealer(page, server);
  const menu = page.getByRole('navigation', { name: 'Menu' });

  await menu.getByRole('button', { name: 'Subscription' }).click();
  const list = page.locator('app-subscription');
  const cards = list.locator('app-row-card');
  await list.getByRole('button', { name: '30 days' }).click();
  // The last day of the period: 20 October plus 30 days is 19 November.
  await expect(cards.first()).toContainText('2026-11-19');
  await expectAccessible(page);
  await cards.first().getByRole('button', { name: 'Renew' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('Successfully Updated')).toBeVisible();
  // The new year is counted from today, 20 October 2026, and not from the old end on 19 November.
  await expect(cards.first()).toContainText('2027-10-20');
  for (const [name, file] of [
    ['PDF', 'Subscription Report.pdf'],
    ['Excel', 'Subscription.xlsx'],
  ]) {
    const download = page.waitForEvent('download');
    await list.getByRole('button', { name }).click();
    expect((await download).suggestedFilename()).toBe(file);
  }
  await list.getByText('Installed', { exact: true }).click();
  const installed = page.locator('app-sales-report');
  await installed.getByRole('button', { name: 'Show devices' }).click();
  await expect(installed.locator('app-row-card').first()).toContainText('2026-10');

  await menu.getByRole('button', { name: 'Report' }).click();
  const reports = page.locator('app-delar-report');
  await reports.getByRole('button', { name: 'Yet To Transmission Report' }).click();
  await reports.getByRole('button', { name: 'Show report' }).click();
  const row = reports.locator('tbody tr').first();
  await expect(row).toContainText('8652');
  await expectAccessible(page);
  const download = page.waitForEvent('download');
  await reports.getByRole('button', { name: 'Excel' }).click();
  expect((await download).suggestedFilename()).toMatch(/^Yet To Transmission Report_[\d-]+\.xlsx$/);
  // Read once and without waiting, which works because the row was awaited above. It must happen
  // before the menu leaves the report: the fifth cell is typed into the SIM search, and the second
  // must appear in what is found.
  const cells = await row.locator('td').allTextContents();

  await menu.getByRole('button', { name: 'Home' }).click();
  await page.getByRole('button', { name: 'Asset Search' }).click();
  const search = page.locator('app-asset-search');
  await search.getByText('SIM', { exact: true }).click();
  await search.getByLabel('Number').fill(cells[4].trim());
  await search.getByRole('button', { name: 'Search' }).click();
  await expect(search.locator('app-found-records')).toContainText(cells[1].trim());
});

test('a renewal ends the reminder that the customer sees', async ({ page, server, browser, baseURL }) => {
  const reminder = async () => {
    // A context of its own has separate cookies and storage, so the customer's login doesn't
    // disturb the dealer's. The clock is set before the page opens, so its first scripts already
    // see `NOW`.
    const customer = await (await browser.newContext({ baseURL })).newPage();
    await customer.clock.install({ time: NOW });
    await customer.goto('/');
    await logIn(customer, server.account('powergen')!);
    await customer.getByRole('button', { name: 'Grid view' }).click();
    const ended = customer.locator('app-subscription-alert li');
    // Also waits for the list, because `allTextContents` returns at once, even with nothing.
    await expect(ended.first()).toContainText('2026-10-19');
    return ended.locator('app-plate').allTextContents();
  };
  // At least two ended devices are needed, since the second call again waits for an entry.
  const [first, ...others] = await reminder();

  await logInDealer(page, server);
  await page.getByRole('navigation', { name: 'Menu' }).getByRole('button', { name: 'Subscription' }).click();
  const list = page.locator('app-subscription');
  // Both ends get the same day, which limits the list to devices that ended on 19 October.
  for (const end of ['From', 'To']) await list.getByLabel(end).fill('19 Oct 2026');
  await list.getByRole('button', { name: 'Show devices' }).click();
  const card = list.locator('app-row-card').filter({ hasText: first });
  await card.getByRole('button', { name: 'Renew' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('Successfully Updated')).toBeVisible();
  // A new login reads the reminder afresh: the renewed vehicle is gone, and the others are still
  // there in the same order.
  expect(await reminder()).toEqual(others);
});
