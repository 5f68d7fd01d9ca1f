/*
 * Changes alerts at two levels, for the whole company and for a single vehicle, through the two
 * small helpers below. The company test checks each change where it ends up: in local storage, in
 * the request the server recorded, or in a message on the page. The phone test goes from a
 * vehicle's card to its settings, and from there to a map on which a sensor gets a new place.
 */
import type { Page } from '@playwright/test';
import { expectAccessible } from './axe';
import { expect, fleet, phone, test } from './fixtures';

const alert = (page: Page, label: string) => page.getByRole('switch', { name: label });
/**
 * Hands back the promise of the click, so callers have to await it.
 */
const confirm = (page: Page) => page.getByRole('button', { name: 'Confirm' }).click();

test('the company’s settings hold: start page, an alert for all vehicles, a command over the air', async ({
  page,
  server,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(alert(page, 'Door open')).toBeChecked();

  await page.locator('app-start-settings').getByRole('button', { name: 'Grid view' }).click();
  // The value may be written a moment after the click, so it is polled instead of read once.
  await expect.poll(() => page.evaluate(() => localStorage['inItPage'])).toBe('gridView');

  await alert(page, 'Towed').click();
  await page.getByRole('checkbox', { name: 'Email notification' }).click();
  await confirm(page);
  await expect(page.getByText('Settings changed successfully')).toBeVisible();
  // find does not wait. The message above has to be seen first, as it shows that the request has
  // been answered.
  const saved = server.requests.find(({ path }) => path.endsWith('/alert/automate/alertconfig'))!.body;
  // Of vehicleDatas only the length is compared: one entry for each vehicle of the fleet.
  expect(saved).toMatchObject({ alerttype: 'TOWED', throughEmail: '1', vehicleDatas: { length: fleet.length } });

  const command = page.locator('app-air-command');
  await command.getByRole('button', { name: 'Send' }).click();
  // A list of texts must match in number and order, so the empty form has to show exactly these
  // two messages.
  await expect(command.locator('small')).toHaveText(['Select a vehicle', 'Select a command']);
  await command.getByLabel('Vehicle').click();
  await page.getByRole('combobox', { name: 'Plate No' }).fill('KHB 1207');
  await page.keyboard.press('Enter');
  await page.getByLabel('Command').selectOption('Led on');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('LEDON successfully')).toBeVisible();

  // a user who comes back to the page sees the current settings
  await page.getByRole('button', { name: 'Dashboard' }).first().click();
  // The switch must be gone before the way back; otherwise the check below could pass on the old
  // page, still in its old state.
  await expect(alert(page, 'Towed')).toHaveCount(0);
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(alert(page, 'Towed')).toBeChecked();
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a vehicle’s own settings lead from its card to a sensor’s place on the map', async ({ page, signIn }) => {
    await signIn(page);
    await page.getByRole('link', { name: 'Grid' }).click();
    await page.getByRole('searchbox').fill('TVS 8702');
    await page.locator('app-gridview-card').first().click();
    await page.getByRole('button', { name: 'Settings' }).click();
    await expect(alert(page, 'SOS')).toBeChecked();
    await expectAccessible(page);

    await alert(page, 'SOS').click();
    await expect(alert(page, 'SOS')).not.toBeChecked();
    // Switching one alert off must leave the others as they were.
    await expect(alert(page, 'Watch mode')).toBeChecked();

    const sensor = page.locator('app-sensor-fields').first();
    const place = sensor.locator('.place-text');
    // Read before the map opens, as the old text is the only thing the new place can be compared
    // with.
    const before = await place.textContent();
    await sensor.getByRole('button', { name: 'On the map' }).click();
    const take = page.getByRole('button', { name: 'Use this place' });
    // Until a place has been picked there is nothing to take over.
    await expect(take).toBeDisabled();
    await page.getByRole('searchbox').last().fill('24.7136, 46.6753');
    await page.keyboard.press('Enter');
    await page
      .locator('app-lat-long-map-picker canvas')
      .first()
      .click({ position: { x: 120, y: 120 } });
    // The click waits for the button to become enabled, so it fails if neither the search nor the
    // click on the map has set a place.
    await take.click();
    await expect(place).not.toHaveText(before!);
    await page.locator('app-temperature-settings').getByRole('button', { name: 'Save' }).click();
    await confirm(page);
    await expect(page.getByText('Changes saved')).toBeVisible();
  });
});
