/*
 * Drives the map page in a desktop browser and, at the end, in its Arabic phone form. The tests
 * sign in through a fixture, open the page with openMap and then search inside the locator that it
 * returns. What the canvas shows can't be queried as elements, so the zoom is judged by the tile
 * requests that the test server has recorded. Vehicle data reaches an open page through the server
 * too: a pushed record must change the card without a reload.
 */
import type { Locator, Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { arabicDigits } from '../src/app/domain/text';
import { expectAccessible } from './axe';
import { alertsOf, countOf, expect, fleet, live, NOW, phone, test } from './fixtures';

/** With a clock that stands still, the map would not move. */
test.beforeEach(({ page }) => page.clock.setSystemTime(NOW));

/**
 * Waiting for the first canvas gives later clicks and wheel turns a map to land on. The second
 * parameter exists because the Arabic phone page has a link under another name instead of this
 * button.
 */
async function openMap(page: Page, link = page.getByRole('button', { name: 'Map view' })): Promise<Locator> {
  await link.click();
  await page.locator('app-map canvas').first().waitFor();
  return page.locator('app-mapview-tab');
}
const cards = (map: Locator) => map.getByRole('listitem');
/** The zoom of the map, read from the tiles that it has requested. */
const tileZoom = ({ requests }: TrackingServer) =>
  Math.max(...requests.map(({ path }) => Number(/^\/tiles\/road\/(\d+)/.exec(path)?.[1] ?? 0)));
const popup = (map: Locator) => map.locator('app-vehicle-overview');

test('a search leaves a single vehicle on the map, and a click opens its live card', async ({
  page,
  server,
  signIn,
}) => {
  await signIn(page);
  const map = await openMap(page);
  await expect(map.getByRole('button', { name: `${fleet.length} Total` })).toHaveAttribute('aria-pressed', 'true');
  // The exact match keeps a count such as 3 from being found inside 13. The locator is resolved
  // again at each use, so the same constant also serves after the map has been reopened.
  const alerts = map.getByText(String(alertsOf().length), { exact: true });
  await expect(alerts).toBeVisible();

  // Written in small letters and without the blank, the plate must still find ZUL 5178.
  await map.getByPlaceholder('Plate No').fill('zul5178');
  await expect(cards(map)).toHaveCount(1);
  // tileZoom takes the highest zoom among all recorded requests, so it can rise but not fall while
  // polling: a path that starts with /tiles/road/14 gives 14, and other paths count as 0.
  await expect.poll(() => tileZoom(server)).toBeGreaterThan(13); // the map has zoomed in
  // a click beside the vehicles means the nearest one
  await map.getByRole('application', { name: 'Map' }).click({ position: { x: 700, y: 500 } });
  await expect(popup(map)).toContainText('ZUL');
  await expect(popup(map)).toContainText(`${live('ZUL 5178').speed} km/h`);
  await expectAccessible(page);

  // The page keeps the chosen vehicle as JSON under selectedVin. Sending that record back with
  // nothing but the speed replaced shows that the open card follows the push.
  const vehicle = await page.evaluate(() => JSON.parse(localStorage.getItem('selectedVin')!));
  server.push({ liveDatas: { [vehicle.vin]: { ...vehicle, speed: 41 } }, statusCount: null, alerts: null });
  await expect(popup(map)).toContainText('41 km/h');
  await map.getByRole('button', { name: 'Filter', exact: true }).click();
  const filter = page.getByRole('dialog', { name: 'Filter vehicles' });
  // Key presses go to the focused element, so the dialog must hold the focus before Escape is
  // sent.
  await expect(filter.getByRole('button', { name: 'Close' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(filter).toBeHidden();
  await expect(popup(map)).toBeVisible(); // each Escape closes one thing
  await page.keyboard.press('Escape');
  await expect(popup(map)).toBeHidden();

  // The server moves on by 3,600,000 ms, which is one hour. Going to the grid and back opens the
  // map again, and the old count must then be gone.
  server.advance(3_600_000);
  await page.getByRole('button', { name: 'Grid view' }).click();
  await openMap(page);
  await expect(alerts).toBeHidden(); // the number has changed
});

test('the wheel zooms a map that nobody has clicked', async ({ page, server, signIn }) => {
  await signIn(page);
  await openMap(page);
  // Wheel events arrive where the mouse is, so it is moved over the map first, without a click.
  await page.mouse.move(950, 480);
  await expect
    .poll(async () => {
      // The wheel turns again on each poll, because a single turn need not reach zoom 14.
      await page.mouse.wheel(0, -300);
      return tileZoom(server);
    })
    .toBeGreaterThan(13);
});

test('the filter narrows list, counts and map, and its reset brings everything back', async ({ page, signIn }) => {
  await signIn(page);
  const map = await openMap(page);
  // A status is chosen before the filter is applied, so that the later check of Total proves that
  // applying the filter also drops this choice.
  await map.getByRole('button', { name: `${countOf('Stop')} Stop` }).click();
  await map.getByRole('button', { name: 'Map filter' }).click();
  await map.getByRole('combobox', { name: 'Asset type' }).click();
  await page.getByRole('option', { name: 'Crane' }).click();
  await page.keyboard.press('Escape');
  await map.getByRole('button', { name: 'Apply' }).click();
  // Found by its name without the number, because the number changes with the filter.
  const total = map.getByRole('button', { name: 'Total' });
  await expect(total).toHaveAttribute('aria-pressed', 'true');
  await expect(total).not.toContainText(String(fleet.length));
  await map.getByRole('button', { name: 'Reset' }).click();
  await expect(total).toContainText(String(fleet.length));
});

test('the hiring companies can be exported as files', async ({ page, signIn }) => {
  await signIn(page);
  const map = await openMap(page);
  await map.getByRole('button', { name: 'Hiring Company' }).click();
  await expect(page.getByRole('cell', { name: 'Najd Contracting' }).first()).toBeVisible();
  for (const [button, file] of [
    ['PDF', 'Hiring CompanyInfo.pdf'],
    ['Excel', 'Hiring CompanyInfo.xlsx'],
  ]) {
    // The wait starts before the click and is awaited after it; otherwise the download could begin
    // before anyone listens.
    const download = page.waitForEvent('download');
    await page.getByRole('button', { name: button }).click();
    expect((await download).suggestedFilename()).toBe(file);
  }
});

test.describe('on a phone, in Arabic', () => {
  test.use(phone);

  test('the list is pulled up over the map, and a vehicle in it opens its live card', async ({ page, signIn }) => {
    await signIn(page, { lang: 'ar' });
    const map = await openMap(page, page.getByRole('link', { name: 'الخريطة' }));
    await expect(map.getByText(`${arabicDigits(fleet.length, true)} مركبة`)).toBeVisible();
    await map.getByRole('button', { name: 'تصفية الخريطة' }).click();
    await expect(map.locator('app-map-filter')).toBeVisible();
    await page.goBack(); // closes the panel over the map, but stays on the page
    await expect(map.locator('app-map-filter')).toBeHidden();
    await map.getByRole('button', { name: 'عرض القائمة' }).click();
    // The Arabic digits stand for 4821, and the card opened from the single hit must show the
    // plate's letters in Arabic.
    await map.getByPlaceholder('رقم اللوحة').fill('٤٨٢١');
    await expect(cards(map)).toHaveCount(1);
    await cards(map).click();
    await expect(popup(map)).toContainText('ر س د');
    await expectAccessible(page);
  });
});
