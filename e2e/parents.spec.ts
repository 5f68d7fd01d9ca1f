/*
 * Follows a parent on a phone from the list of children to the live bus, the attendance and the
 * logout. Alongside the page, the test signs in a school user directly at the server and gives the
 * route another bus, which the parent's page has to notice by itself. The server's request log
 * shows which vehicle is followed and how often the list is loaded.
 */
import { signIn as signInUser } from '../server/testing';
import type { LiveSocketRequest } from '../src/app/interfaces/live';
import type { RouteTripRecord } from '../src/app/interfaces/school';
import { expectAccessible } from './axe';
import { expect, logInParent, phone, test } from './fixtures';

test.use({ ...phone });

test('a parent follows the child’s bus, and sees the attendance', async ({ page, server }) => {
  await logInParent(page, server);
  const children = page.locator('app-student-dashboard');
  const cards = children.locator('article');
  await expect(cards).toHaveCount(2);
  // Names and route are read while the cards are on the screen; the route finds the trip further
  // down, and the second name checks the other child.
  const names = await cards.locator('h2').allTextContents();
  const route = await cards.first().locator('p').textContent();
  await cards.first().getByRole('button').click();

  const stops = page.locator('app-rout-map');
  await expect(stops.getByRole('heading', { level: 2 })).toHaveCount(2);
  await expect(stops.locator('.crossed').first()).toBeVisible();
  await expect(stops).toContainText('As of 10:42');

  const tabs = page.locator('app-parent-tab nav');
  await tabs.getByRole('button', { name: 'Live bus' }).click();
  const live = page.locator('app-vtslivetrack');
  await expect(live).toContainText('Running');
  // Reads the log anew on each call and keeps only the socket messages that start live tracking,
  // oldest first, so at(-1) is the latest.
  const followed = () =>
    server.requests
      .filter(({ method }) => method === 'SOCKET')
      .map(({ body }) => body as LiveSocketRequest)
      .filter(({ mode }) => mode === 'liveTrackConnect');
  expect(followed()).toEqual([expect.objectContaining({ emailId: server.parents[0], delay: 10 })]);
  // A parent's page must not load the dashboard of the whole fleet.
  expect(server.requests.some(({ path }) => path.endsWith('/Dashboarddata/dashboard'))).toBe(false);

  // the school sends another bus
  const office = await signInUser(server, 'school.office');
  const trips: RouteTripRecord[] = await office.json('/routetrip/getRoute');
  // Times written as HH:mm compare correctly as text: "14:10" is greater than "10:42", "07:30" is
  // not. This picks a trip of the child's route that has not ended yet.
  const trip = trips.find(({ routetype, tripEndtime }) => routetype === route && tripEndtime > '10:42')!;
  const plates: string[] = await office.json('/routetrip/getVehiclename');
  const plateNo = plates.find(plate => plate !== trip.plateNo);
  expect(await office.text('/routetrip/updateroute', { ...trip, plateNo })).toContain('Updated');
  // The followed vehicle is noted before the clock runs, because the check below waits for a
  // different one.
  const [{ dashboardVin }] = followed();
  // runFor fires the timers that fall due within this minute, which gives the page the chance to
  // learn about the new bus.
  await page.clock.runFor(60_000);
  await expect.poll(() => followed().at(-1)!.dashboardVin).not.toBe(dashboardVin);
  // The last four characters of the plate, for example 5178 from ZUL 5178.
  await expect(live).toContainText(plateNo!.slice(-4));

  await tabs.getByRole('button', { name: 'Overview' }).click();
  const overview = page.locator('app-student-overview');
  await expect(overview.locator('app-pie')).toContainText('Present');
  await overview.getByRole('button', { name: 'Show on the map' }).click();
  await expectAccessible(page);
  await overview.getByRole('button', { name: 'Calendar' }).click();
  const calendar = page.locator('app-attendence-report');
  await expect(calendar.locator('ol .holiday')).toHaveCount(2);
  await calendar.getByRole('button', { name: 'Back' }).click();
  await tabs.getByRole('button', { name: 'School' }).click();
  await expect(page.locator('app-about')).toContainText('City School');

  const asked = () => server.requests.filter(({ path }) => path.includes('/parentapp/dashboard')).length;
  // Counted before going back, since the return must load the list once more.
  const before = asked();
  await page.goBack();
  await expect(page).toHaveURL(/student-dashboard/);
  await expect.poll(asked).toBe(before + 1);
  // The focus returns to the card that was opened, so keyboard users keep their place.
  await expect(cards.first().getByRole('button')).toBeFocused();
  await cards.last().getByRole('button').click();
  await expect(stops).toContainText(names[1]);

  // The menu with the logout is on the list of children, so the test leaves the child's pages
  // first.
  await page.goBack();
  await children.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Log-Out' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByLabel('Phone number')).toBeVisible();
  // getItem gives null for a key that is gone, so three nulls mean that the logout removed these
  // values.
  expect(await page.evaluate(() => ['userName', 'corpId', 'mainMenu'].map(key => localStorage.getItem(key)))).toEqual([
    null,
    null,
    null,
  ]);
  // After the logout, typing the page's address must lead to the login again.
  await page.goto('/#/student-dashboard');
  await expect(page.getByLabel('Phone number')).toBeVisible();
});
