/*
 * Takes a vehicle through its whole life on a phone-sized screen: the form is filled in for a
 * device that the app calls new, saved, found again in the list, and deleted. It is one long path,
 * so each step needs what the former one left behind.
 */
import { expect, phone, test } from './fixtures';

test.use(phone);

test('somebody in the yard adds a cooled vehicle with a new device, finds it and deletes it', async ({
  page,
  signIn,
  server,
}) => {
  await signIn(page);
  await page.goto('/#/generalform');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-fleet-form');
  // The middle digits are Arabic ones and the groups are separated by spaces, so the field has to
  // cope with both.
  await form.getByLabel('Imei Number').fill('3597 ١٠٠٤٩ 095095');
  await expect(form.getByText('New here')).toBeVisible();
  await form.getByLabel('Manufacture name').selectOption('M2');
  await form.getByLabel('Model').selectOption('FM2200');
  await form.getByLabel('Sim card no').fill('8996 6123 001');
  await form.getByLabel('Plate No').fill('TST 1000');
  await form.getByLabel('Vehicle type').selectOption('Refrigerator');
  await form.getByLabel('sara.otaibi').check();
  await form.getByRole('button', { name: 'On the map' }).click();
  const map = page.locator('app-lat-long-map-picker app-map');
  await map.locator('canvas').first().waitFor();
  await map.click({ position: { x: 150, y: 200 } });
  await page.getByRole('button', { name: 'Use this place' }).click();
  await form.getByLabel('Address').fill('Cold store 9');

  // The first save fails and the second gets through with the same open form. The SIM card may
  // still be assigned only once over both, so a retry must not repeat that request.
  server.fail('/fleettracking/site/add/vehicle', { status: 503 });
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-toast')).toContainText(['Vehicle not added']);
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '100');
  // Moves the page's clock seven seconds on, so that its timers fire without a real wait.
  await page.clock.runFor(7000);
  await expect(form).toBeHidden();
  const calls = server.requests.map(({ path }) => path);
  expect(calls.filter(path => path.endsWith('/simcard/assignimei'))).toHaveLength(1);

  // Lower case and a missing space must still find `TST 1000`.
  await page.getByPlaceholder('Plate No').fill('tst1');
  await page.locator('app-row-card').click();
  await expect(form.getByLabel('Address')).toHaveValue('Cold store 9');
  await form.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('Nothing found')).toBeVisible();
});
