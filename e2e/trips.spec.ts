/*
 * Follows trips from start to deletion on the screens of a vehicle, and checks both the cards
 * shown and the requests the server recorded. The recorded requests are read without waiting, so a
 * message or a card on the page has to be awaited first. Failures are set on the server just
 * before the step they should hit, and the same step is then repeated to show that nothing was
 * lost.
 */
import type { Page } from '@playwright/test';
import { expectAccessible } from './axe';
import { expect, phone, test } from './fixtures';

const cards = (page: Page) => page.locator('app-trip-card');
/**
 * exact matters here: Trip would otherwise also match New trip and End trip.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('trips are started, ended and deleted beside the list of vehicles', async ({ page, server, signIn }) => {
  // Searches from the end, as the same path can be requested several times and only the newest
  // request counts.
  const last = (path: string) => server.requests.findLast(request => request.path.endsWith(path));
  await signIn(page);
  await press(page, 'Grid view');
  await press(page, 'Trip');
  await expect(cards(page)).toHaveCount(4);
  await expectAccessible(page);

  await press(page, 'New trip');
  await press(page, 'Custom');
  await press(page, 'Ok');
  await expect(page.getByText('Trip started successfully..!')).toBeVisible();
  await expect(cards(page)).toHaveCount(2);
  const started = last('/report/add/tripsummary')!.body as Record<string, string>;
  // A running trip is sent with null as its end.
  expect(started).toMatchObject({ tripEndtime: null, status: 'active' });
  // The page's clock runs on during the test, so any minute from 10:40 to 10:49 is accepted.
  expect(started['tripStarttime']).toMatch(/^2026-10-20 10:4\d:\d+$/);

  // Read before the trip ends, so that the start time in the later request can be compared with
  // what the card showed.
  const [running] = await cards(page).allInnerTexts();
  await cards(page).first().getByRole('button', { name: 'End trip' }).click();
  await press(page, 'Ok');
  await expect(page.getByText('Trip ended successfully..!')).toBeVisible();
  await expect(cards(page)).toHaveCount(1);
  const ended = last('/report/update/tripsummary')!.body as Record<string, string>;
  expect(running).toContain(ended['tripStarttime']);
  // The end is sent with the day first, unlike the start, which begins with the year.
  expect(ended['tripEndtime']).toMatch(/^20\/10\/2026 10:4\d:\d+$/);

  server.fail('/fleettracking/report/delete/tripsummary', { status: 500 });
  // The first round meets the error set above, and the card must stay; the second succeeds and
  // leaves none.
  for (const [told, left] of [
    ['Contact support team', 1],
    ['Trip deleted successfully..!', 0],
  ] as const) {
    // Only the beginning of the name is fixed, as the rest holds the start time, which differs
    // from run to run.
    await page.getByRole('button', { name: /^Delete trip 2026/ }).click();
    await press(page, 'Ok');
    await expect(page.getByText(told)).toBeVisible();
    await expect(cards(page)).toHaveCount(left);
  }

  await page.locator('app-gridview-card', { hasText: '4821' }).click();
  await expect(page.locator('app-rir-trip-summary app-plate').first()).toContainText('4821');
  // The newest request must ask for another vin than the one the trip was started for, which shows
  // that the click loaded the other vehicle's trips.
  expect(last('/report/get/tripEnd')!.query['vin']).not.toBe(started['vin']);
});

test('if the trips can’t be loaded, the screen says so instead of showing an empty list', async ({
  page,
  server,
  signIn,
}) => {
  await signIn(page);
  // Set after the login and before the screen opens, so that the failure meets the first load and
  // Retry gets the answer.
  server.fail('/fleettracking/report/get/tripEnd', { status: 500 });
  await press(page, 'Grid view');
  await press(page, 'Trip');
  await expect(page.getByText('The data did not load')).toBeVisible();
  await press(page, 'Retry');
  await expect(cards(page)).toHaveCount(4);
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a past trip is entered for a vehicle of the user’s choice', async ({ page, server, signIn }) => {
    const add = '/fleettracking/report/add/tripsummary';
    // Filters anew at each call, so it counts what has been sent up to that moment.
    const sent = () => server.requests.filter(({ path }) => path === add);
    await signIn(page, { user: 'trip.planner' });
    await press(page, 'Menu');
    await press(page, 'Trip');
    await page.getByRole('option', { name: '4821' }).click();
    await expect(cards(page).first()).toBeVisible();
    await press(page, 'Distance per day');
    await expect(page.locator('app-odometer-history li')).toHaveCount(7);
    // Going back closes the distances only; the next press still finds the trip screen.
    await page.goBack();
    await expect(page.locator('app-odometer-history')).toHaveCount(0);

    await press(page, 'New trip');
    await press(page, 'Manual');
    const form = page.locator('app-manual-trip');
    await form.getByLabel('Date').first().fill('2026-10-18');
    await press(page, 'Ok');
    // Only the first date is filled in, so three messages remain, in the order of the fields:
    // start time, end date, end time.
    await expect(form.locator('small')).toHaveText(['Enter a time.', 'Enter a date.', 'Enter a time.']);
    // The first field with a mistake gets the focus, so the user can type at once.
    await expect(form.getByLabel('Time').first()).toBeFocused();
    await expectAccessible(page);
    await form.locator('[name=fromtime]').fill('08:00');
    await form.getByLabel('Date').last().fill('2026-10-18');
    await form.locator('[name=totime]').fill('10:30');
    // The refused Ok must not have reached the server.
    expect(sent()).toEqual([]);

    // Going back with entries in the form asks first, and Stay must keep them, as they are sent
    // below without being typed again.
    await page.goBack();
    await expect(page.getByText('Leave without saving?')).toBeVisible();
    await press(page, 'Stay');

    server.fail(add, { status: 500 });
    await press(page, 'Ok');
    await expect(page.getByText('Contact support team')).toBeVisible();
    await expect(form.locator('[name=totime]')).toHaveValue('10:30');
    // The second click of a double click must not save the trip twice. Two requests in all are
    // right: the failed one and this one.
    await page.getByRole('button', { name: 'Ok', exact: true }).dblclick();
    await expect(form).toHaveCount(0);
    await expect(cards(page)).toContainText(['2026-10-18 08:00:00']);
    expect(sent()).toHaveLength(2);
    // Index 1 is the request after the failed one. Date and time are joined and the seconds added:
    // 08:00 becomes 2026-10-18 08:00:00.
    expect(sent()[1].body).toMatchObject({
      tripStarttime: '2026-10-18 08:00:00',
      tripEndtime: '2026-10-18 10:30:00',
    });
  });
});
