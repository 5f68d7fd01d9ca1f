/*
 * Tests the grid of vehicle cards: search, status, sorting, filter, history and scrolling, on a
 * wide screen and on a phone. Expected counts and times come from the demo fleet, worked out for
 * the same moment at which the clock is set. The small helpers return locators, which look at the
 * page anew on each use and so follow a list that changes.
 */
import type { Page } from '@playwright/test';
import { FLEET } from '../server/testing';
import { record } from '../server/world';
import { arabicDigits } from '../src/app/domain/text';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import { expectAccessible } from './axe';
import { countOf, expect, fleet, live, NOW, phone, test } from './fixtures';

/** With a clock that stands still, the map beside the list would not move. */
test.beforeEach(({ page }) => page.clock.setSystemTime(NOW));

/**
 * Works from any page that shows the menu button of the wide layout; the phone tests go through
 * the tab links instead.
 */
async function openGrid(page: Page) {
  await page.getByRole('button', { name: 'Grid view' }).click();
  return page.locator('app-gridview-tab');
}
/**
 * Finds only the cards that are in the document. The list draws a part of a long result, so this
 * count equals the result's size only when that is small.
 */
const cards = (page: Page) => page.locator('app-vehicle-list').getByRole('listitem');
const chosen = (page: Page) => cards(page).filter({ has: page.locator('[aria-current=true]') });
const first = (page: Page) => cards(page).first();

test('a vehicle is found among all, stays the chosen one, and its card follows the live data', async ({
  page,
  server,
  signIn,
}) => {
  await signIn(page);
  const grid = await openGrid(page);
  await expect(chosen(page)).toContainText('KHB');
  // However many vehicles there are, only a few cards may be drawn at once.
  expect(await cards(page).count()).toBeLessThan(15);

  await grid.getByRole('button', { name: `${countOf('Idle')} Idle` }).click();
  await expect(first(page)).toContainText('Idle');
  await expectAccessible(page); // checked while the mouse still rests on the card
  await grid.getByPlaceholder('Plate No').fill('zul5178');
  // The status `Idle` is still chosen, so the search has to be widened to the whole fleet before
  // it gives the one card.
  await grid.getByRole('button', { name: 'Search all' }).click();
  await expect(cards(page)).toHaveCount(1);
  await grid.getByPlaceholder('Plate No').press('Enter');
  await expect(chosen(page)).toContainText(`${live('ZUL 5178').speed} km/h`);
  await expectAccessible(page);

  // Despite the key's name, the app stores the whole record there, not just the `vin`. The message
  // below needs all of its fields.
  const vehicle = await page.evaluate((): LiveVehicleRecord => JSON.parse(localStorage.getItem('selectedVin')!));
  // A handle stays tied to this one element, while a locator would find a replacement too.
  // `isConnected` below thus shows that the card was updated in place and not drawn anew.
  const card = await cards(page).elementHandle();
  // The odometer counts metres: 55,700,000 is shown as `55700.0 km`.
  const frame = { [vehicle.vin]: { ...vehicle, speed: 41, odometer: 55_700_000 } };
  server.push({ liveDatas: frame, statusCount: null, alerts: null });
  await expect(chosen(page)).toContainText('41 km/h');
  await expect(chosen(page)).toContainText('55700.0 km');
  expect(await card!.evaluate(element => element.isConnected)).toBe(true);

  await page.getByRole('button', { name: 'Dashboard' }).click();
  await page.getByRole('button', { name: 'Grid view' }).click();
  // The choice outlives a visit to another page.
  await expect(chosen(page)).toContainText('ZUL');
});

test('going back shows the status that the address names', async ({ page, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: `${countOf('Running')} Running` }).click();
  const grid = page.locator('app-gridview-tab');
  const running = grid.getByRole('button', { name: `${countOf('Running')} Running`, pressed: true });
  await expect(running).toBeVisible();
  await page.getByRole('button', { name: 'Dashboard' }).click();
  await openGrid(page);
  await expect(grid.getByRole('button', { name: 'Total', pressed: true })).toBeVisible();
  // The history is dashboard, grid with `Running`, dashboard, grid with `Total`. Two steps back
  // from the end lead to `Running`, past the second dashboard.
  await page.goBack();
  await page.goBack();
  await expect(running).toBeVisible();
});

test('sorting covers all vehicles of the status, and live data does not reorder the cards', async ({
  page,
  server,
  signIn,
}) => {
  await signIn(page);
  const grid = await openGrid(page);
  await grid.getByRole('button', { name: `${countOf('Stop')} Stop` }).click();
  await grid.getByRole('button', { name: 'Sort' }).click();
  await page.getByRole('menuitemradio', { name: 'Last transmission' }).click();
  const stands = fleet.filter(({ status }) => status === 'Stop');
  // Time stamps are compared as text, which works because they run from the year down to the
  // second. Of equal ones the first stays.
  const oldest = stands.reduce((a, b) => (b.timeStamp < a.timeStamp ? b : a));
  const timeOf = ({ timeStamp }: LiveVehicleRecord) => timeStamp.slice(11);
  await expect(first(page)).toContainText(timeOf(oldest));
  const plates = () => cards(page).locator('app-plate').allInnerTexts();
  // The order is noted before the server's clock moves, to be compared once new data is in.
  const before = await plates();
  server.advance(10_000);
  const asset = FLEET.find(({ vin }) => vin === oldest.vin)!;
  // Waits until the first card shows its time ten seconds later. Without this the order could be
  // compared before any live data had arrived, and the check would prove nothing.
  await expect(first(page)).toContainText(timeOf(record(asset, new Date(Date.parse(NOW) + 10_000))));
  expect(await plates()).toEqual(before);
});

test('a filter beside the list ends when it is closed; one that finds nothing is not applied', async ({
  page,
  signIn,
}) => {
  await signIn(page);
  const grid = await openGrid(page);
  const total = grid.getByRole('button', { name: 'Total' });
  await grid.getByRole('button', { name: 'Filter' }).click();
  await grid.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Towed' }).click();
  // `Tab` closes the open options and moves on to the next field, so the filter can be filled in
  // without a mouse.
  await page.keyboard.press('Tab');
  await expect(page.getByRole('listbox')).toHaveCount(0);
  await expect(grid.getByRole('combobox', { name: 'Vehicle type' })).toBeFocused();
  const search = grid.getByRole('button', { name: 'Search', exact: true });
  await search.click();
  await expect(total).toContainText(String(countOf('Towed')));
  await expect(cards(page)).toHaveCount(countOf('Towed'));

  await grid.getByPlaceholder('Search PlateNo or Group').fill('RSD 4821');
  await grid.getByRole('treeitem', { name: 'RSD' }).click();
  await search.click();
  await expect(page.getByText('No Data Available')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // After the filter without a result the total is that of the whole fleet, not the `Towed` count
  // that was applied before.
  await expect(total).toContainText(String(fleet.length));
  await page.keyboard.press('Escape');
  await expect(search).toBeHidden();

  // the focus moves into the filter, and back to its button when the filter is closed
  await expect(grid.getByRole('button', { name: 'Filter' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(grid.getByRole('button', { name: 'Close' })).toBeFocused();
  await grid.getByRole('tree').press('ArrowLeft'); // folds the group that has the focus
  await grid.getByPlaceholder('Search PlateNo or Group').fill('4821');
  await grid.getByRole('treeitem', { name: 'RSD' }).click();
  await search.click();
  await expect(total).toContainText('1');
  // Leaving for the map closes the filter as well, so on return the whole fleet is back.
  await page.getByRole('button', { name: 'Map view' }).click();
  await openGrid(page);
  await expect(total).toContainText(String(fleet.length));
  await expect(search).toBeHidden();
});

test.describe('on a phone', () => {
  test.use(phone);

  test('the bar scrolls to the chosen status', async ({ page, signIn }) => {
    await signIn(page);
    for (const status of ['Online', 'Running']) {
      await page.locator('app-dashboard').getByRole('button', { name: status }).first().click();
      const chosen = page.locator('app-gridview-tab').getByRole('button', { name: status, pressed: true });
      // A ratio of 1 asks for the entire button, so one cut off at the edge of the bar fails.
      await expect(chosen).toBeInViewport({ ratio: 1 });
      await page.getByRole('link', { name: 'Dashboard' }).click();
    }
  });

  test("who comes back from a vehicle's page finds what they left, and a tab leads to all", async ({
    page,
    signIn,
  }) => {
    await signIn(page);
    const tab = (name: string) => page.getByRole('link', { name, exact: true }).click();
    // Builds the selector from the screen's name: `grid` gives `app-gridview-tab`, `map` gives
    // `app-mapview-tab`.
    const chosen = (screen: string) => page.locator(`app-${screen}view-tab app-status-bar [aria-pressed=true]`);
    await tab('Grid');
    await page.locator('app-gridview-tab').getByRole('button', { name: 'Idle' }).first().click();
    await first(page).getByRole('button').click();
    await page.getByRole('button', { name: 'Detail View' }).click();
    const map = page.locator('app-detail-view').getByRole('application', { name: 'Map' });
    await expect(map.locator('canvas').first()).toBeVisible();
    await page.setViewportSize({ width: 390, height: 600 }); // so small that the page scrolls
    // Playwright's own touchscreen only taps, so the drag goes through Chromium's DevTools
    // protocol: one finger moves from 250 up to 100 pixels, then lifts with an empty list of
    // points.
    const touch = await page.context().newCDPSession(page);
    for (const y of [250, 200, 150, 100])
      await touch.send('Input.dispatchTouchEvent', {
        type: y === 250 ? 'touchStart' : 'touchMove',
        touchPoints: [{ x: 200, y }],
      });
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    await expect(map, 'one finger moves the page, not the map').not.toBeInViewport({ ratio: 0.9 });
    // The back button keeps `Idle`, whereas a tap on a tab starts again with `Total`.
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(chosen('grid')).toContainText('Idle');
    for (const name of ['Grid', 'Map']) {
      await tab(name);
      await expect(chosen(name.toLowerCase())).toContainText('Total');
    }
  });

  test('the list can be scrolled to its last vehicle, and a filter stays until it is removed', async ({
    page,
    signIn,
  }) => {
    await signIn(page, { lang: 'ar' });
    await page.getByRole('link', { name: 'المركبات', exact: true }).click();
    await expect(first(page)).toContainText('١٢٠٧');

    await page.getByRole('button', { name: /مسحوبة/ }).click();
    await expect(cards(page)).toHaveCount(countOf('Towed'));
    await page.getByRole('button', { name: /متوقفة/ }).click();
    // Scrolls to the end and reports the position of the last card drawn. As cards are drawn while
    // scrolling, one jump may not be enough, so the caller repeats this until the position equals
    // the number of vehicles.
    const toEnd = () =>
      page.locator('app-vehicle-list').evaluate(list => {
        list.scrollTo(0, list.scrollHeight);
        return list.querySelector('[role=listitem]:last-child')!.getAttribute('aria-posinset');
      });
    await expect.poll(toEnd, { intervals: [50] }).toBe(String(countOf('Stop')));
    // The heading scrolls away with the list, which leaves more room for cards.
    await expect(page.getByRole('heading', { name: 'المركبات', exact: true })).not.toBeInViewport();
    await page.getByRole('button', { name: /الإجمالي/ }).click();

    await page.getByRole('button', { name: 'تصفية' }).click();
    await page.getByRole('treeitem', { name: '٤٨٢١' }).click();
    await page.getByRole('button', { name: 'بحث' }).click();
    await expect(cards(page)).toHaveCount(1);
    await page.getByRole('button', { name: 'إلغاء التصفية' }).click();
    // In Arabic the total is written with Arabic digits, so the expected number is converted too.
    await expect(page.getByRole('button', { name: /الإجمالي/ })).toContainText(arabicDigits(fleet.length, true));
  });
});
