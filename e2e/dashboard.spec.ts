/*
 * Compares the tiles and charts of the dashboard with figures computed from the same world that
 * feeds the test server. Fixed dates such as 2026-10-20 belong to the fixed `NOW`, so they have to
 * change together. The tests cover live updates, the way from a figure to its list of vehicles,
 * the choice of vehicles, failed charts and late loading on a phone. Where the screen can't show
 * which vehicles or days were asked for, the recorded requests are examined.
 */
import { companies, distribution, hoursDistribution } from '../server/world';
import { arabicDigits } from '../src/app/domain/text';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import { alertsOf, countOf, expect, fleet, NOW, phone, test } from './fixtures';

const CHARTS = '/fleettracking/report/';
/**
 * In the order of the tiles, which the first test relies on: the total is tile 0, Running is 1 and
 * Stop is 3.
 */
const STATUSES = ['Running', 'Idle', 'Stop', 'No Transmission', 'Overspeed', 'Towed', 'Yet_to_transmit', 'Online'];
const company = companies.get('centralregion')!;

test('the dashboard counts the fleet by status, and live data updates the numbers', async ({
  page,
  server,
  signIn,
}) => {
  // Registered before signing in, since the answer arrives while the dashboard opens and would be
  // missed afterwards.
  const held = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
  await signIn(page);
  const counts = page.locator('app-fleet-status').getByRole('button').locator('b');
  await expect(counts).toHaveText([fleet.length, ...STATUSES.map(countOf)].map(String));
  await expect(page.locator('app-fleet-status app-donut b')).toHaveText(String(fleet.length));

  const { liveDatas } = await held;
  const parked = Object.values<LiveVehicleRecord>(liveDatas).find(({ status }) => status === 'Stop')!;
  // A handle stays with this one element, unlike a locator. If the update replaced the tile
  // instead of changing its text, the handle would keep the old number and the check below would
  // fail.
  const running = await counts.nth(1).elementHandle();
  // The message holds one vehicle and no totals, so the page has to work out the new counts: one
  // less for Stop, one more for Running.
  server.push({ liveDatas: { [parked.vin]: { ...parked, status: 'Running' } }, statusCount: null, alerts: null });
  await expect(counts.nth(3)).toHaveText(String(countOf('Stop') - 1));
  const more = countOf('Running') + 1;
  expect(await running!.textContent()).toBe(String(more));

  await page.getByRole('button', { name: 'العربية' }).click();
  await expect(counts.nth(1)).toHaveText(arabicDigits(more, true));
  await expect(page.getByText('حالة المركبات الحالية')).toBeVisible();
});

test('a click on a tile or a column lists exactly its vehicles', async ({ page, server, signIn }) => {
  await page.setViewportSize({ width: 1440, height: 1400 });
  await signIn(page);
  const card = page.locator('app-vehicle-list').getByRole('listitem').first();
  await page.getByRole('button', { name: `${countOf('Online')} Online` }).click();
  await expect(page).toHaveURL(/#\/tabs\/gridview\/Online$/);
  // The size of the whole list is read from the attribute, so it doesn't matter how many cards are
  // drawn.
  await expect(card).toHaveAttribute('aria-setsize', String(countOf('Online')));

  // a user who comes back to the page sees new figures
  server.requests.length = 0;
  await page.getByRole('button', { name: 'Dashboard' }).click();
  // The record was emptied just before, so these three requests can only come from the return to
  // the dashboard.
  await expect.poll(() => server.requests.filter(({ path }) => path.endsWith('ChartSummaryData')).length).toBe(3);
  const speeds = distribution(company, 'speedometerSummary', '2026-10-20', '2026-10-20', 'All', new Date(NOW));
  // The last column that isn't empty, as one without vehicles would have nothing to list. If it
  // were "60-80" with 4 vehicles, the button would be called "4 60-80".
  const [range, { count }] = Object.entries(speeds).findLast(([, column]) => column.count)!;
  await page.getByRole('button', { name: `${count} ${range}` }).click();
  await expect(page).toHaveURL(/#\/tabs\/gridview\/Vin$/);
  await expect(card).toHaveAttribute('aria-setsize', String(count));

  // the grid says that it shows only a part of the fleet
  const grid = page.locator('app-gridview-tab');
  await expect(grid.getByRole('button', { name: `${count} Selected`, pressed: true })).toBeVisible();
  await page.getByRole('button', { name: 'Grid view' }).click();
  await expect(grid.getByRole('button', { name: `${fleet.length} Total`, pressed: true })).toBeVisible();
  await expect(grid.getByRole('button', { name: 'Selected' })).toHaveCount(0);
});

test('after a choice of vehicles, all figures are about those only', async ({ page, server, signIn }) => {
  await signIn(page);
  const fastest = page.locator('app-ranking-chart').first().getByRole('listitem');
  await expect(fastest).toHaveCount(5);

  await page.getByRole('button', { name: 'Select Group and Asset' }).click();
  const tree = page.getByRole('dialog', { name: 'Select Group and Asset' });
  await tree.getByRole('searchbox').fill('KHB 12');
  await tree.getByRole('treeitem', { name: 'KHB 1207' }).click();
  await tree.getByRole('button', { name: 'Apply' }).click();

  await expect(page.locator('app-fleet-status app-donut b')).toHaveText('1');
  await expect(fastest).toHaveCount(1);
  /** The vehicles for which each chart was last requested. */
  const asked = () => {
    // The map keeps the last vehicles for each path and mode, as later requests overwrite earlier
    // ones, and the set then merges equal values. One remaining value means that all charts agree.
    // If one chart still has "All" and the others "v1", two values remain and the poll goes on.
    const charts = server.requests.filter(({ path }) => path.startsWith(CHARTS));
    const vehicles = charts.map(({ path, body }) => {
      const { mode, vins, multivins } = body as Record<string, string>;
      return [path + mode, vins ?? multivins] as const;
    });
    return [...new Set(new Map(vehicles).values())];
  };
  // Exactly one id: a comma doesn't match `\w+`, and the lookahead rules out "All".
  await expect.poll(asked).toEqual([expect.stringMatching(/^(?!All)\w+$/)]);

  // Found by its place rather than its label, so it doesn't matter what the button says after a
  // choice.
  const choice = page.locator('app-vehicle-choice > button').first();
  await choice.click();
  await tree.getByRole('treeitem', { name: 'Select all' }).click();
  await tree.getByRole('button', { name: 'Apply' }).click();
  // so many vehicle ids need several requests
  await expect(page.getByRole('link', { name: `Alerts ${alertsOf().length}` })).toBeVisible();

  await choice.click();
  await tree.getByRole('button', { name: 'Clear' }).click();
  await expect(page.locator('app-fleet-status app-donut b')).toHaveText(String(fleet.length));
});

test('a chart that can’t be loaded says so, keeps its old data, and can be loaded again', async ({
  page,
  server,
  signIn,
}) => {
  server.fail(CHARTS + 'totalHrsDistribution', { status: 500 });
  await signIn(page);
  const card = page.locator('app-shares-chart');
  await card.getByRole('button', { name: 'Retry' }).click();
  // The chart starts with the day before `NOW`. A share of 41.27 would be shown as "41.3%".
  const { Running } = hoursDistribution(company, '2026-10-19', '2026-10-19', 'All', new Date(NOW));
  await expect(card.getByText(`${Running.toFixed(1)}%`)).toBeVisible();

  await card.getByRole('combobox').selectOption('Last 7 Days');
  // Waiting for the new label makes sure that the last recorded request is the one for seven days,
  // 13 to 20 October.
  await expect(card.getByText('7 DAYS', { exact: true })).toBeVisible();
  expect(server.requests.filter(({ path }) => path.endsWith('totalHrsDistribution')).at(-1)!.body).toMatchObject({
    fromDate: '2026-10-13',
    toDate: '2026-10-20',
    multivins: 'All',
  });
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a chart loads its data when it comes into view', async ({ page, server, signIn }) => {
    const asked = (mode: string) =>
      server.requests.some(({ body }) => (body as { mode?: string } | null)?.mode === mode);
    await signIn(page, { lang: 'ar' });
    await expect(page.getByText(arabicDigits(alertsOf().length, true), { exact: true })).toBeVisible();
    // Meaningful only because the number of alerts is already visible: before any data had
    // arrived, this would be false in any case.
    expect(asked('doorCount')).toBe(false);
    await page.getByText('أعلى ٥ في فتح الباب').scrollIntoViewIfNeeded();
    await expect.poll(() => asked('doorCount')).toBe(true);
  });
});
