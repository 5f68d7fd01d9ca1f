/*
 * Checks what the app finds near a vehicle, and where it says the phone itself is. The expected
 * values come from the server's side: the live reply is caught during the login, and placesNear is
 * called directly with a vehicle's coordinates. From there the tests push a changed position, make
 * a request fail or count the requests, and compare the page with the result. The last test needs
 * no fleet and works with the browser's location permission instead.
 */
import type { Page } from '@playwright/test';
import { placesNear } from '../server/places';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import { expectAccessible } from './axe';
import { expect, phone, test } from './fixtures';

const list = (page: Page) => page.locator('app-rir-nearby [role=listitem]');
const count = (page: Page) => page.locator('app-rir-nearby h2');

test('the nearest vehicles are measured again for each list', async ({ page, server, signIn }) => {
  // The reply arrives while signIn runs, so the wait has to be set up before it and is awaited
  // only afterwards.
  const fleet = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
  await signIn(page);
  // Takes the first and the fifth vehicle of the reply; the empty places skip the three between
  // them.
  const [own, , , , far] = Object.values<LiveVehicleRecord>((await fleet).liveDatas);
  await page.getByRole('button', { name: 'Grid view' }).click();
  await page.getByRole('button', { name: 'Nearby' }).click();
  await expect(count(page)).toHaveText(/^\d+ vehicles/);
  // parseInt reads the number at the start, so "12 vehicles" gives 12. The check above makes sure
  // that a number is already there; without it the result could be NaN.
  const near = parseInt(await count(page).innerText());
  await expectAccessible(page);

  await expect(list(page).first()).toBeVisible();
  const distances = (await list(page).locator('b.num').allInnerTexts()).map(Number);
  // The copy matters because sort changes its array in place, and the list would then be compared
  // with itself. The comparison by number is needed as well: as text, 10 would come before 9.
  expect(distances).toEqual([...distances].sort((a, b) => a - b));
  await page.getByLabel('Range in km').selectOption('250');
  await expect.poll(async () => parseInt(await count(page).innerText())).toBeGreaterThan(near);
  // The heading gives the number of vehicles in range, while the list itself must stay below 40
  // items even at 250 km.
  expect(await list(page).count()).toBeLessThan(40);

  // The far vehicle gets the exact position of the first one. Measured again, its distance is 0
  // km, which must put it at the top of the new list.
  const { latitude, longitude } = own;
  server.push({ liveDatas: { [far.vin]: { ...far, latitude, longitude } }, statusCount: null, alerts: null });
  await page.getByRole('button', { name: 'Show Near By Vehicle' }).click();
  await expect(list(page).first()).toContainText(far.plateNo.match(/\d+/)![0]);
  await expect(list(page).first()).toContainText('0 km');
});

test.describe('on a phone', () => {
  test.use(phone);

  test('places near a vehicle can be called, and opened for navigation', async ({ page, server, signIn }) => {
    const asked = () => server.requests.filter(({ path }) => path.includes('/login/nearby/')).length;
    const fleet = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
    await signIn(page);
    // The coordinates are optional in the record, hence the zeros. The card 1207 that is opened
    // below has to be this same vehicle, or the stations and the failing address would belong to
    // another place.
    const [{ latitude = 0, longitude = 0 }] = Object.values<LiveVehicleRecord>((await fleet).liveDatas);
    const stations = placesNear(latitude, longitude, 'gas_station');
    await page.getByRole('link', { name: 'Grid' }).click();
    await page.locator('app-gridview-card', { hasText: '1207' }).click();
    await page.getByRole('button', { name: 'Nearby' }).click();
    const few = await list(page).count();
    await page.getByRole('button', { name: 'Show the list' }).click();
    await expect.poll(() => list(page).count()).toBeGreaterThan(few);
    const places = page.locator('app-stations li');
    // The list is opened and closed twice. The first round has to ask the server and the second
    // must do without it, so the count after the loop is 1.
    for (const _ of ['asked for', 'known']) {
      await page.getByRole('link', { name: 'Fuel' }).click();
      await expect(places.first()).toContainText(/\d km/);
      await page.getByRole('button', { name: 'Back' }).last().click();
      await expect(places).toHaveCount(0);
    }
    expect(asked()).toBe(1);

    // The refusal is told by the status inside the body. It has to be used up by one request,
    // because the retry expects real places.
    const refusal = { body: { status: 'OVER_QUERY_LIMIT', results: [] } };
    server.fail(`/fleettracking/login/nearby/${latitude}/${longitude}/police`, refusal);
    await page.getByRole('link', { name: 'Police Station' }).click();
    await expect(page.getByText('Something went wrong')).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await page.getByRole('button', { name: 'Retry' }).click();
    await expect(places.first()).toContainText('Police');
    await page.getByRole('button', { name: 'Back' }).last().click();

    await page.getByRole('link', { name: 'Fuel' }).click();
    // The index is valid on the page only while the page lists the stations in the order of
    // placesNear. At least one station must lack a phone number: with none, findIndex gives -1,
    // and nth(-1) means the last item.
    const silent = stations.findIndex(({ phone }) => !phone);
    await places.nth(silent).getByRole('button', { name: 'Call' }).click();
    await expect(page.getByText('Sorry,Contact is Not Available')).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page.locator('ion-alert')).toHaveCount(0);
    await expectAccessible(page);

    // The directions open in a new tab, so the route is set on the context, which covers that tab
    // too. The reply is made up here, and the test needs no outside network.
    await page.context().route(/google/, route => route.fulfill({ body: 'map' }));
    const opened = page.context().waitForEvent('page');
    await places.first().getByRole('button', { name: 'Directions' }).click();
    const { pathname, searchParams } = new URL((await opened).url());
    expect(pathname).toBe('/maps/dir/');
    // toEqual compares arrays in order, so the sequence of the parameters is fixed as well as
    // their names.
    expect(Object.keys(Object.fromEntries(searchParams))).toEqual(['api', 'origin', 'destination', 'travelmode']);
    expect(searchParams.get('destination')).toBe(`${stations[0].name},${stations[0].vicinity}`);
  });

  test('the phone tells where it is, or why not', async ({ page, context, signIn }) => {
    const field = page.getByRole('textbox', { name: 'Position' });
    const open = async () => {
      await page.getByRole('button', { name: 'Menu' }).last().click();
      await page.getByRole('button', { name: 'poc-geolocation' }).click();
    };
    await signIn(page, { user: 'trip.planner' });
    await open();
    await expect(field).toHaveValue('This app is not allowed to see your location');
    await expect(page.locator('app-poc-geolocation app-map')).toHaveCount(0);

    await context.grantPermissions(['geolocation']);
    // A longitude of 0 must be shown as a position and not be taken for a missing value, and the
    // nine decimals of the latitude must survive unrounded.
    await context.setGeolocation({ latitude: 24.711400123, longitude: 0 });
    // The refusal is already on the page, so it is loaded again to ask for the position with the
    // new permission.
    await page.reload();
    await expect(field).toHaveValue('24.711400123,0');
    await expect(page.locator('app-poc-geolocation canvas').first()).toBeVisible();
  });
});
