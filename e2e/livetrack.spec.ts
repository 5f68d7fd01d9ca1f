/*
 * Tests that the live view of one vehicle keeps up with the server, in the pane on a wide screen
 * and as a page of its own on a phone. `now` and `later` are the same vehicle's records five
 * minutes apart. `server.advance` moves the server from the first to the second, and the view must
 * then show the values of `later`.
 */
import type { Page } from '@playwright/test';
import { FLEET } from '../server/testing';
import { plainPlate, record } from '../server/world';
import { arabicDigits } from '../src/app/domain/text';
import { expectAccessible } from './axe';
import { expect, NOW, phone, test } from './fixtures';

/** With a clock that stands still, the map would not move. */
test.beforeEach(({ page }) => page.clock.setSystemTime(NOW));

const LATER_MS = 300_000;
/** A vehicle that drives now, and is in another street later. */
const states = FLEET.map(asset => [0, LATER_MS].map(more => record(asset, new Date(Date.parse(NOW) + more))));
/**
 * Speed must not be zero at either time and the address must differ, or the checks could not tell
 * new data from old. If no vehicle qualified, taking the pair apart would throw while the tests
 * load.
 */
const [now, later] = states.find(([a, b]) => a.speed && b.speed && a.location !== b.location)!;
/**
 * Keeps the part after the space: `KHB 1207` gives `1207`.
 */
const [, digits] = plainPlate(now).split(' ');
const card = (page: Page, plate: string) => page.locator('app-gridview-card', { hasText: plate });
const asked = (requests: { path: string }[], path: string) => requests.filter(request => request.path.endsWith(path));

test('the pane follows the chosen vehicle, and turns to another one without a connection', async ({
  page,
  server,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Grid view' }).click();
  await card(page, digits).click();
  await page.getByRole('button', { name: 'Live Track' }).click();
  const live = page.locator('app-vtslivetrack');
  await expect(live).toContainText(`${now.speed} km/h`);
  await expect(live).toContainText(now.location!);
  await live.getByRole('button', { name: 'Counters and sensors' }).click();
  await expect(live.getByRole('listitem').filter({ hasText: 'Seat belt' })).toContainText('On');
  await expectAccessible(page);

  server.advance(LATER_MS);
  await expect(live).toContainText(`${later.speed} km/h`);
  // Metres are shown as kilometres with three decimals: 55700123 becomes `55700.123 km`.
  await expect(live).toContainText(`${(Number(later.odometer) / 1000).toFixed(3)} km`);
  await expect(live).toContainText(later.location!);
  // While the connection stands, live data alone must feed the view, without a request for the
  // history.
  expect(asked(server.requests, '/device/trackhistory')).toHaveLength(0);

  server.drop();
  await card(page, '1207').click();
  await expect(live).toContainText('1207');
  await expect(live).toContainText('0 km/h');
  // Without the connection, the newly chosen vehicle has to be asked for, and exactly once. The
  // request is polled because it may be recorded after the text has appeared.
  await expect.poll(() => asked(server.requests, '/device/trackhistory').length).toBe(1);
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a page follows the vehicle, and its back button shows the whole fleet with new data', async ({
    page,
    server,
    signIn,
  }) => {
    await signIn(page, { lang: 'ar' });
    await page.getByRole('link', { name: 'المركبات', exact: true }).click();
    await card(page, arabicDigits(digits, true)).click();
    await page.getByRole('button', { name: 'تتبع مباشر' }).click();
    const live = page.locator('app-livetrack');
    await expect(live).toContainText(`${arabicDigits(now.speed, true)} كم/س`);
    await expect(live).toContainText(now.location!);
    await expect(card(page, arabicDigits(digits, true))).toBeHidden(); // the grid has disappeared
    await expectAccessible(page);

    server.advance(LATER_MS);
    // On this page the new address is fetched by a tap, unlike in the pane above, where it changes
    // by itself.
    await live.getByRole('button', { name: 'اضغط هنا لتحديد العنوان' }).click();
    await expect(live).toContainText(later.location!);

    // Earlier pages have already asked for the dashboard, so only the difference counts: going
    // back must load it once more, and not twice.
    const before = asked(server.requests, '/Dashboarddata/dashboard').length;
    await live.getByRole('button', { name: 'رجوع' }).click();
    await expect(page).toHaveURL(/tabs\/gridview\/All$/);
    await expect.poll(() => asked(server.requests, '/Dashboarddata/dashboard').length).toBe(before + 1);
    await expect(live).toHaveCount(0);
  });
});
