import type { Page } from '@playwright/test';
import { expectAccessible } from './axe';
import { expect, NOW, phone, test } from './fixtures';

/** With a clock that stands still, the map would not be drawn. */
test.beforeEach(({ page }) => page.clock.setSystemTime(NOW));
test.use({ contextOptions: { reducedMotion: 'reduce' } });

const clickMap = (page: Page, x: number, y: number) =>
  page.locator('app-rir-trackhistory').getByRole('application', { name: 'Map' }).click({ position: { x, y } });

test.describe('on a desktop', () => {
  test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

  test('a vehicle’s day is replayed, cut at its stops and shared without a login', async ({
    browser,
    page,
    signIn,
  }) => {
    await signIn(page);
    await page.getByRole('button', { name: 'Track history' }).click();
    const screen = page.locator('app-rir-trackhistory');
    await expect(screen.locator('app-trips-card li')).toHaveCount(2); // KHB 1207 was already driving at midnight
    await screen.locator('app-plate-combo button').click();
    await page.getByPlaceholder('Plate No').fill('xld8816');
    await page.getByRole('option', { name: 'XLD 8816' }).click();
    await expect(screen.getByRole('button', { name: '06:31:50' })).toHaveAttribute('aria-pressed', 'true');

    await screen.getByRole('button', { name: 'Legs' }).click();
    await screen.getByLabel('Cut at stops from').fill('10');
    await expect(screen.locator('app-leg-cards li')).toHaveCount(2);
    await expect(screen.locator('app-leg-cards li').last()).toContainText('131 km/h');
    await expectAccessible(page);

    await clickMap(page, 600, 700); // a click beside the markers means the nearest one
    await expect(screen.locator('app-point-popup')).toContainText(/IDLE FOR: 00:12:54.*Zaid Ibn Thabit St/);

    await screen.getByRole('button', { name: 'Play', exact: true }).click();
    await expect(screen.locator('app-playback-bar')).toContainText('2026-10-20 06:3');
    await expect(screen.getByRole('button', { name: 'Legs' })).toBeHidden();
    await screen.getByRole('button', { name: 'Pause' }).click();

    await screen.getByRole('button', { name: 'Copy a link to this leg' }).last().click();
    await expect(page.getByText('Url copied.')).toBeVisible();
    const link = await page.evaluate(() => navigator.clipboard.readText());
    const visitor = await (await browser.newContext()).newPage();
    await visitor.goto(link);
    await expect(visitor.locator('app-trips-card')).toContainText('2026-10-20 09:58:24');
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
    await screen.getByRole('button', { name: '04:01:18' }).click();
    await screen.getByRole('button', { name: 'Alerts' }).click();
    await expect(screen.locator('app-alert-card')).toHaveCount(5);
    await screen.getByRole('button', { name: 'Trip report' }).click();
    await expect(screen.locator('app-trip-report li')).toHaveCount(5);
    await expectAccessible(page);
    const download = page.waitForEvent('download');
    await screen.getByRole('button', { name: 'KML' }).click();
    expect((await download).suggestedFilename()).toBe('KML_KHB 1207_2026-10-20_2026-10-20.kml');

    await screen.getByRole('button', { name: '00:01:11' }).click();
    await expect(screen.locator('app-trip-report')).toHaveCount(0);
  });
});

test.describe('on a phone, in Arabic', () => {
  test.use(phone);

  test('a vehicle is chosen first, then its whole period shows', async ({ page, signIn }) => {
    await signIn(page, { lang: 'ar' });
    await page.getByRole('button', { name: 'القائمة' }).click();
    await page.getByRole('button', { name: 'سجل المسار' }).click();
    await page.getByPlaceholder('رقم اللوحة').fill('8816');
    await page.getByRole('option', { name: 'ص ل د' }).click();
    const screen = page.locator('app-rir-trackhistory');
    await expect(screen.locator('app-gridview-card')).toContainText('ص ل د');
    await expectAccessible(page);
    await screen.getByText('أمس').click();
    await screen.getByRole('button', { name: 'تشغيل', exact: true }).click();
    await expect(screen.locator('app-playback-bar')).toContainText('٢٠٢٦-١٠-١٩');
    await screen.getByRole('button', { name: 'سرعة التشغيل' }).click();
    await screen.getByRole('slider').fill('1000');
    await expect(screen.getByRole('button', { name: 'سرعة التشغيل' })).toHaveText('١٥×');
    await page.goBack(); // closes the slider, but stays on the page
    await expect(screen.getByRole('slider')).toHaveCount(0);
    await page.setViewportSize({ width: 844, height: 390 });
    await expect(screen.locator('app-playback-bar')).toBeInViewport({ ratio: 1 }); // the buttons stand beside the map
  });
});
