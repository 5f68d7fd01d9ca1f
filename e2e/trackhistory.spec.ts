/*
 * Tests the replay of a vehicle's day: choosing a trip, cutting it into legs, playing it, sharing
 * it and saving it as a file. Expected counts, times and speeds are not written down but worked
 * out with the functions from the server directory, for the period from midnight to NOW. The
 * page's clock is set to the same NOW before each test, since both sides must agree on what today
 * is.
 */
import type { Page } from '@playwright/test';
import { FLEET, vehicleWith } from '../server/testing';
import type { Period } from '../server/time';
import { stretchesBetween, tripsBetween } from '../server/trips';
import { alerts, plainPlate, track, wallClock, type Asset } from '../server/world';
import { expectAccessible } from './axe';
import { expect, NOW, phone, test } from './fixtures';

/** With a clock that stands still, the map would not be drawn. */
test.beforeEach(({ page }) => page.clock.setSystemTime(NOW));
// Lets pages see the wish for reduced motion, so that animations which respect it do not get in
// the way of clicks and checks.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

/** What the track history lists as today's trips. */
const tripsOf = (asset: Asset) => tripsBetween(asset, new Date('2026-10-20T00:00:00+03:00'), new Date(NOW), 15 * 60);
/**
 * Cuts off the date and the blank after it: 2026-10-20 10:45:00 becomes 10:45:00.
 */
const timeOf = (at: Date) => wallClock(at).slice(11);

/** The stops of five minutes and more during today's first trip. */
const stopsOf = (asset: Asset) =>
  tripsOf(asset)
    .slice(0, 1)
    .flatMap(({ from, to }) => stretchesBetween(asset, from, to))
    .filter(({ doing, from, to }) => doing === 'stop' && +to - +from >= 300_000);

/**
 * x and y are pixels from the map's top left corner, so they depend on the size of the window.
 */
const clickMap = (page: Page, x: number, y: number) =>
  page.locator('app-rir-trackhistory').getByRole('application', { name: 'Map' }).click({ position: { x, y } });

test.describe('on a desktop', () => {
  // Needed to read the copied link back from the clipboard.
  test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

  test('a vehicle’s day is replayed, cut at its stops and shared without a login', async ({
    browser,
    page,
    signIn,
  }) => {
    await signIn(page);
    await page.getByRole('button', { name: 'Track history' }).click();
    const screen = page.locator('app-rir-trackhistory');
    // The screen opens with this vehicle. Waiting for its trips makes sure the list is there
    // before another vehicle is chosen.
    await expect(screen.locator('app-trips-card li')).toHaveCount(tripsOf(vehicleWith('KHB 1207')).length);
    // Looks for a vehicle whose first trip has at least two stops of 300,000 ms, five minutes, so
    // that the cut gives several legs. The test fails if the fleet has none.
    const vehicle = FLEET.find(asset => stopsOf(asset).length > 1)!;
    const plate = plainPlate(vehicle);
    const [trip] = tripsOf(vehicle);
    await screen.locator('app-plate-combo button').click();
    // The search must ignore case and blanks: KHB 1207 would be typed as khb1207.
    await page.getByPlaceholder('Plate No').fill(plate.replace(' ', '').toLowerCase());
    await page.getByRole('option', { name: plate }).click();
    // The first trip is chosen without a click, and the legs below are those of this trip.
    await expect(screen.getByRole('button', { name: timeOf(trip.from) })).toHaveAttribute('aria-pressed', 'true');

    await screen.getByRole('button', { name: 'Legs' }).click();
    // The same five minutes as in stopsOf; another number here would make the counts differ.
    await screen.getByLabel('Cut at stops from').fill('5');
    await expect(screen.locator('app-leg-cards li')).toHaveCount(stopsOf(vehicle).length);
    const last = stopsOf(vehicle).at(-1)!;
    // The last leg runs from the end of the last stop to the end of the trip, and its card shows
    // the highest speed in between.
    const speeds = track(vehicle, last.to, trip.to).map(({ speed }) => speed);
    await expect(screen.locator('app-leg-cards li').last()).toContainText(`${Math.max(...speeds)} km/h`);
    await expectAccessible(page);

    await clickMap(page, 600, 700); // a click beside the markers means the nearest one
    await expect(screen.locator('app-point-popup')).toContainText(/TIME: ?2026-10-20/);

    await screen.getByRole('button', { name: 'Play', exact: true }).click();
    // Fifteen characters keep the time to the tens of minutes, as in 2026-10-20 10:4, so the check
    // holds although the replay moves on.
    await expect(screen.locator('app-playback-bar')).toContainText(wallClock(trip.from).slice(0, 15));
    await expect(screen.getByRole('button', { name: 'Legs' })).toBeHidden();
    await screen.getByRole('button', { name: 'Pause' }).click();

    // The last button belongs to the last leg, so the visitor's card below must show the time at
    // which the last stop ended.
    await screen.getByRole('button', { name: 'Copy a link to this leg' }).last().click();
    await expect(page.getByText('Url copied.')).toBeVisible();
    const link = await page.evaluate(() => navigator.clipboard.readText());
    // A new context has no login: the link alone must open the leg. The visitor can play it but
    // gets no alerts.
    const visitor = await (await browser.newContext()).newPage();
    await visitor.goto(link);
    await expect(visitor.locator('app-trips-card')).toContainText(wallClock(last.to).slice(0, 15));
    await expect(visitor.getByRole('button', { name: 'Play', exact: true })).toBeEnabled();
    await expect(visitor.getByRole('button', { name: 'Alerts' })).toHaveCount(0);
    await visitor.context().close();
  });

  test('alerts, report and file belong to the chosen trip', async ({ page, signIn }) => {
    await page.setViewportSize({ width: 1366, height: 650 }); // a small laptop
    await signIn(page);
    await page.getByRole('button', { name: 'Grid view' }).click();
    await page.getByRole('button', { name: 'Track History', exact: true }).click();
    const screen = page.locator('app-rir-trackhistory');
    const vehicle = vehicleWith('KHB 1207');
    // The number also serves as the test in find below: 0 counts as false, so trips without alerts
    // are passed over.
    const alertsIn = ({ from, to }: Period) => alerts(vehicle, from, to).length;
    const trips = tripsOf(vehicle);
    const trip = trips.find(alertsIn)!;
    await screen.getByRole('button', { name: timeOf(trip.from) }).click();
    await screen.getByRole('button', { name: 'Alerts' }).click();
    await expect(screen.locator('app-alert-card')).toHaveCount(alertsIn(trip));
    await screen.getByRole('button', { name: 'Trip report' }).click();
    await expect(screen.locator('app-trip-report li')).toHaveCount(
      stretchesBetween(vehicle, trip.from, trip.to).length,
    );
    await expectAccessible(page);
    // The wait begins before the click and is awaited after it; begun later, it could miss the
    // download.
    const download = page.waitForEvent('download');
    await screen.getByRole('button', { name: 'KML' }).click();
    // The name carries the plate and the first and last day, here the same day twice.
    expect((await download).suggestedFilename()).toBe('KML_KHB 1207_2026-10-20_2026-10-20.kml');

    // Any other trip will do. This one is chosen by its end time, the earlier one by its start, so
    // both buttons must choose a trip.
    const other = trips.find(each => each !== trip)!;
    await screen.getByRole('button', { name: timeOf(other.to) }).click();
    // The report belonged to the trip chosen before, so it must close when the choice changes.
    await expect(screen.locator('app-trip-report')).toHaveCount(0);
  });
});

test.describe('on a phone, in Arabic', () => {
  test.use(phone);

  test('a vehicle is chosen first, then its whole period shows', async ({ page, signIn }) => {
    await signIn(page, { lang: 'ar' });
    await page.getByRole('button', { name: 'القائمة' }).click();
    await page.getByRole('button', { name: 'سجل المسار' }).click();
    // Found by the digits of the plate, while the option is recognised by its Arabic letters.
    await page.getByPlaceholder('رقم اللوحة').fill('8816');
    await page.getByRole('option', { name: 'ص ل د' }).click();
    const screen = page.locator('app-rir-trackhistory');
    await expect(screen.locator('app-gridview-card')).toContainText('ص ل د');
    await expectAccessible(page);
    await screen.getByText('أمس').click();
    await screen.getByRole('button', { name: 'تشغيل', exact: true }).click();
    // Yesterday, 2026-10-19, in Arabic digits, which the page must use for dates too.
    await expect(screen.locator('app-playback-bar')).toContainText('٢٠٢٦-١٠-١٩');
    await screen.getByRole('button', { name: 'سرعة التشغيل' }).click();
    await screen.getByRole('slider').fill('1000');
    // The slider's value is not the speed itself: 1000 shows as fifteen times.
    await expect(screen.getByRole('button', { name: 'سرعة التشغيل' })).toHaveText('١٥×');
    await page.goBack(); // closes the slider, but stays on the page
    await expect(screen.getByRole('slider')).toHaveCount(0);
    await page.setViewportSize({ width: 844, height: 390 });
    await expect(screen.locator('app-playback-bar')).toBeInViewport({ ratio: 1 }); // the buttons stand beside the map
  });
});
