import { expect, phone, test } from './fixtures';

test('a vehicle is linked to a zone, its alerts are changed, and the link ends', async ({ page, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Manage' }).click();
  await page.getByRole('tab', { name: 'Geo-association' }).click();
  await page.locator('app-geofence-association').getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-geofence-association-model');
  await expect(form.getByPlaceholder('Search PlateNo or Group')).toBeFocused();
  await form.getByPlaceholder('Search zones').fill('Embassy');
  await form.getByRole('treeitem', { name: 'Embassy Row' }).click();
  await form.getByRole('button', { name: 'Save' }).click();
  const refusal = page.locator('ion-alert');
  await expect(refusal).toContainText('Please Select Plate Numbers');
  await refusal.getByRole('button', { name: 'OK' }).click();
  await form.getByPlaceholder('Search PlateNo or Group').fill('RXD');
  await form.getByRole('treeitem', { name: 'RXD' }).first().click();
  await form.getByLabel('On Enter').check();
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-toast')).toContainText('Geofence associated successfully');

  const head = page.getByRole('columnheader', { name: 'Zone Name' });
  await head.getByRole('button', { name: 'Filter' }).click();
  await page.locator('app-column-filter input').fill('Embassy');
  await page.getByRole('button', { name: 'Apply' }).click();
  const rows = page.locator('app-geofence-association tbody tr');
  await expect(rows).toHaveText([/RXD.*Embassy Row.*No.*Yes.*No.*Circle/s]);

  await expect(rows, 'only the user chooses').toHaveAttribute('aria-selected', 'false');
  await rows.click();
  await page.getByRole('button', { name: 'Edit' }).click();
  await expect(form.getByLabel('On Enter')).toBeChecked();
  await form.getByLabel('On Leave').check();
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(rows).toHaveText([/Embassy Row.*No.*Yes.*Yes/s]);

  await rows.click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('No row matches the filters')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use(phone);
  test('vehicles, zones and alerts are three steps; a missing choice leads back to its step', async ({
    page,
    signIn,
  }) => {
    await signIn(page);
    await page.goto('/#/generalform');
    await page.getByRole('tab', { name: 'Geo-association' }).click();
    await page.locator('app-geofence-association').getByRole('button', { name: 'Add', exact: true }).click();
    const form = page.locator('app-geofence-association-model');
    await form.getByRole('treeitem').nth(1).click();
    await form.getByRole('button', { name: 'Next' }).click();
    await form.getByRole('button', { name: 'Next' }).click();
    await form.getByRole('button', { name: 'Save' }).click();
    await page.getByRole('button', { name: 'OK' }).click();
    await form.getByRole('treeitem', { name: 'Riyadh East' }).click();
    await form.getByRole('button', { name: 'Next' }).click();
    await form.getByRole('button', { name: 'Save' }).click();
    await expect(form).toBeHidden();
  });
});
