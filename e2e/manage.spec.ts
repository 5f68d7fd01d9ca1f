/*
 * Tests the management pages: devices and SIM cards on a wide screen, then the granted tabs and a
 * deletion on a phone. The first test also delays the scripts of a form, to see that a form asked
 * for on one tab does not open on another. Both need devices of the demo data in a known state,
 * one in use and one free.
 */
import { expect, phone, test } from './fixtures';

test('a device is found, changed and added to the stock with a new SIM card; one in use stays', async ({
  page,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Manage' }).click();
  await page.getByRole('tab', { name: 'Drivers' }).click();
  await expect(page.locator('app-operator tbody tr').first()).toBeVisible();
  // the form loads slowly: if the user goes to another tab meanwhile, it must not open there
  let arrive = () => {};
  // The promise runs its callback at once, so `arrive` is already the real resolver when the route
  // is set. Scripts wait until it is called; those requested later pass straight through.
  const late = new Promise<void>(resolve => (arrive = resolve));
  await page.route('**/*.js', route => late.then(() => route.continue()));
  // Listening starts before the click, or a quick request could be missed. Waiting for it ensures
  // that the form is really loading when the tab changes.
  const asked = page.waitForRequest('**/*.js');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await asked;
  await page.getByRole('tab', { name: 'Devices' }).click();
  arrive();
  const rows = page.locator('tbody tr');
  const used = rows.filter({ hasText: '865226852751383' });
  // The space key selects the row, so this covers the keyboard too.
  await used.press(' ');
  await expect(used).toHaveAttribute('aria-selected', 'true');
  await expect(page.locator('app-operatorform')).toHaveCount(0);
  await page.getByRole('button', { name: 'Delete' }).click();
  await expect(page.locator('ion-toast')).toContainText('Associated device cannot be deleted');

  await page.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-device-form');
  await form.getByRole('button', { name: 'Save' }).click();
  // The message about the refused deletion may still be on the page, so the newest one is read.
  await expect(page.locator('ion-toast').last()).toContainText('please Enter Mandatory Fields');
  await page.keyboard.press('Escape');
  await expect(form).toBeHidden();

  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await form.getByLabel('Imei no').fill('865200999999999');
  await form.getByLabel('Manufacture name').selectOption({ index: 1 });
  await form.getByLabel('Model').selectOption({ index: 1 });
  await form.getByRole('button', { name: 'Add SIM card' }).click();
  const card = page.locator('app-sim-form');
  await card.getByLabel('Sim card no').fill('8996 6123');
  await card.getByRole('button', { name: 'Save' }).click();
  await expect(card).toBeHidden();
  // The SIM card was typed with a space and is offered without it. It has to appear in the device
  // form that stayed open underneath, with its other entries kept for the save.
  await form.getByLabel('Sim card no').selectOption('89966123');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toBeHidden();
  await expect(page.locator('#stage').getByText('499 rows')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use(phone);
  test('"Manage" shows the tabs that the login grants; a device is deleted in its form', async ({ page, signIn }) => {
    await signIn(page, { company: 'fieldforce' });
    await page.goto('/#/generalform');
    await expect(page.getByRole('tab', { name: 'SIM cards' })).toBeVisible();
    await expect(page.getByRole('tab', { name: 'Vehicles' })).toBeHidden();
    const last = page.getByRole('tab').last();
    await last.click();
    // Turns the phone on its side and upright again; the chosen tab must be entirely in view both
    // times.
    for (const turned of [{ width: 844, height: 390 }, phone.viewport]) {
      await page.setViewportSize(turned);
      await expect(last).toBeInViewport({ ratio: 1 });
    }
    await page.getByRole('tab', { name: 'Devices' }).click();
    // This device must not be in use, because the app refuses to delete one that is, as the first
    // test shows.
    const free = '865200956200001';
    await page.getByPlaceholder('Imei no').fill(free);
    await page.getByRole('button', { name: free }).click();
    await page.getByRole('button', { name: 'Delete' }).click();
    await page.getByRole('button', { name: 'Ok' }).click();
    await expect(page.getByText('Device deleted successfully')).toBeVisible();
    // The search still holds the deleted number, so the list has to come out empty.
    await expect(page.getByText('Nothing found')).toBeVisible();
  });
});
