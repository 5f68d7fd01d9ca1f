import type { Page } from '@playwright/test';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import { expectAccessible } from './axe';
import { expect, NOW, phone, test } from './fixtures';

/** A map moves: its time has to run. */
test.beforeEach(({ page }) => page.clock.setSystemTime(NOW));

/** Signs in and answers a way to report about a vehicle of the fleet, found by a part of its plate. */
async function open(page: Page, signIn: () => Promise<void>) {
  const fleet = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
  await signIn();
  const vehicles = Object.values<LiveVehicleRecord>((await fleet).liveDatas);
  return (plate: string, change: Partial<LiveVehicleRecord>) => {
    const vehicle = vehicles.find(({ plateNo }) => plateNo.includes(plate))!;
    return { liveDatas: { [vehicle.vin]: { ...vehicle, ...change } }, statusCount: null, alerts: null };
  };
}
const card = (page: Page, plate: string) => page.locator('app-gridview-card', { hasText: plate });
const asked = (requests: { path: string }[], path: string) => requests.filter(request => request.path.endsWith(path));

test('the pane follows the chosen vehicle, and turns to another one without a connection', async ({
  page,
  server,
  signIn,
}) => {
  const report = await open(page, () => signIn(page));
  await page.getByRole('button', { name: 'Grid view' }).click();
  await card(page, '4821').click();
  await page.getByRole('button', { name: 'Live Track' }).click();
  const live = page.locator('app-vtslivetrack');
  await expect(live).toContainText('72 km/h');
  await expect(live).toContainText('King Fahd Rd, Al Olaya');
  await live.getByRole('button', { name: 'Counters and sensors' }).click();
  await expect(live.getByRole('listitem').filter({ hasText: 'Seat belt' })).toContainText('On');
  await expectAccessible(page);

  server.push(report('4821', { speed: 64, latitude: 24.7, odometer: 148_300_500 }));
  await expect(live).toContainText('64 km/h');
  await expect(live).toContainText('148300.500 km');
  expect(asked(server.requests, '/device/trackhistory')).toHaveLength(0);

  server.drop();
  await card(page, '7754').click();
  await expect(live).toContainText('7754');
  await expect(live).toContainText('0 km/h');
  await expect.poll(() => asked(server.requests, '/device/trackhistory').length).toBe(1);
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a page follows the vehicle, and its end shows the whole fleet as it is now', async ({
    page,
    server,
    signIn,
  }) => {
    const report = await open(page, () => signIn(page, { lang: 'ar' }));
    await page.getByRole('link', { name: 'الشبكة' }).click();
    await card(page, '٤٨٢١').click();
    await page.getByRole('button', { name: 'تتبع مباشر' }).click();
    const live = page.locator('app-livetrack');
    await expect(live).toContainText('٧٢ كم/س');
    await expect(live).toContainText('King Fahd Rd, Al Olaya');
    await expectAccessible(page);

    server.push(report('4821', { latitude: 24.752, longitude: 46.658 }));
    await live.getByRole('button', { name: 'اضغط هنا لتحديد العنوان' }).click();
    await expect(live).toContainText('Northern Ring Rd');

    const before = asked(server.requests, '/Dashboarddata/dashboard').length;
    await live.getByRole('button', { name: 'رجوع' }).click();
    await expect(page).toHaveURL(/tabs\/gridview\/All$/);
    await expect.poll(() => asked(server.requests, '/Dashboarddata/dashboard').length).toBe(before + 1);
    await expect(live).toHaveCount(0);
  });
});
