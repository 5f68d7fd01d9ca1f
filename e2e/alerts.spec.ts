/*
 * Drives the alerts list in a browser against a test server and compares it with the alerts that
 * the fixtures compute. `alertsOf()` gives the expected list, newest first, and `alertsOf(plate)`
 * that of one vehicle, so no total is written down here. The locators at the top are looked up
 * anew at each use and therefore serve every test. What the page asked for is read from the
 * requests that the server recorded, once the page shows the result.
 */
import type { Page } from '@playwright/test';
import { plainPlate } from '../server/world';
import { arabicDigits, BETWEEN_NAMES } from '../src/app/domain/text';
import { expectAccessible } from './axe';
import { alertsOf, expect, phone, test } from './fixtures';

const CALL = '/fleettracking/alert/mobileAlert';
const alerts = (page: Page) => page.locator('app-alerts');
const rows = (page: Page) => alerts(page).getByRole('listitem');
const card = (page: Page) => page.locator('app-alerts-tab section');

test('every alert of today can be reached, the newest first, and searched', async ({ page, signIn }) => {
  const { length } = alertsOf();
  const [newest] = alertsOf();
  await signIn(page);
  await page.getByRole('button', { name: 'Alerts' }).click();
  await expect(card(page)).toContainText(String(length));
  await expect(rows(page).first()).toContainText(newest.timeStamp.slice(11));
  await expect(rows(page)).toHaveCount(30);
  // The list grows by 30 rows whenever its last row comes into view: 30, 60, 90, then 120 or the
  // total if that is smaller. The test data must hold at least 90 alerts.
  for (const count of [60, 90, Math.min(120, length)]) {
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(rows(page)).toHaveCount(count);
  }
  // Without the space and in lower case, so "KHB 1207" is typed as "khb1207" and still has to
  // match.
  await page.getByPlaceholder('Plate No or alert type').fill(plainPlate(newest).replace(' ', '').toLowerCase());
  await expect(rows(page)).toHaveCount(alertsOf(newest.plateNo).length);
});

test('a filter by vehicle and type shows only matching alerts, says if there are none, and can be removed', async ({
  page,
  server,
  signIn,
}) => {
  // The body of the latest request for alerts. Call it after an expectation has waited for the new
  // list, or it may still return the request before.
  const asked = () => server.requests.filter(({ path }) => path === CALL).at(-1)!.body;
  await signIn(page);
  await page.getByRole('button', { name: 'Alerts' }).click();
  const filter = page.locator('app-alert-filter');
  const open = page.getByRole('button', { name: 'Filter', exact: true });

  // A vehicle that has alerts, but none of type POWERCUT: the filter by vehicle then finds rows,
  // and the added type empties the list.
  const { plateNo } = alertsOf().find(
    alert => !alertsOf(alert.plateNo).some(other => other.alertTypes === 'POWERCUT'),
  )!;
  const [letters, digits] = plainPlate({ plateNo }).split(' ');
  await open.click();
  await filter.getByRole('searchbox').fill(letters);
  await filter.getByText(digits).click();
  await expectAccessible(page);
  await filter.getByRole('button', { name: 'Apply' }).click();
  await expect(rows(page)).toHaveCount(alertsOf(plateNo).length);
  // `\w+` allows no comma, so exactly one vehicle id was sent.
  expect(asked()).toMatchObject({ vin: expect.stringMatching(/^\w+$/), alertType: 'All' });

  await open.click();
  await filter.getByText('Alert types').click();
  await filter.getByText('POWERCUT').click();
  await filter.getByRole('button', { name: 'Apply' }).click();
  await expect(alerts(page)).toContainText('No alerts found for this filtered vehicle');
  // The single choice POWERCUT is sent as two types.
  expect(asked()).toMatchObject({ alertType: 'POWERCUT,POWERON' });

  await card(page).getByRole('button', { name: 'Clear filter' }).click();
  await expect(card(page)).toContainText(String(alertsOf().length));
});

test('if the alerts can’t be loaded, the list says so and offers to try again', async ({ page, server, signIn }) => {
  await signIn(page);
  server.fail(CALL, { status: 500 });
  await page.getByRole('button', { name: 'Alerts' }).click();
  await expect(alerts(page)).toContainText('The alerts did not load');
  // The failure is never lifted here, so the retry works only because `fail` spoils a single
  // request.
  await alerts(page).getByRole('button', { name: 'Retry' }).click();
  await expect(rows(page)).toHaveCount(30);
});

test.describe('on a phone, in Arabic', () => {
  test.use(phone);

  test('fleet and vehicle show the same list', async ({ page, signIn }) => {
    await signIn(page, { lang: 'ar' });
    await page.getByRole('link', { name: 'التنبيهات' }).last().click();
    await expect(card(page)).toContainText(arabicDigits(alertsOf().length, true));
    await expect(rows(page).filter({ hasText: 'تجاوز السرعة' }).first()).toBeVisible();

    await page.getByRole('link', { name: 'المركبات', exact: true }).click();
    const [{ plateNo }] = alertsOf();
    const [plate, arabic] = plateNo.split(BETWEEN_NAMES);
    await page.getByRole('searchbox', { name: 'رقم اللوحة', exact: true }).fill(plate);
    await page.locator('app-gridview-card').click();
    await page.getByRole('button', { name: 'التنبيهات' }).click();
    await expect(rows(page)).toHaveCount(alertsOf(plateNo).length);
    // Cuts the space and the Latin digits after it, so only the Arabic letters are compared.
    await expect(rows(page).first()).toContainText(arabic.replace(/ \d+/, ''));
  });
});
