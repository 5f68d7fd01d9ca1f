/*
 * Takes one vehicle through its whole life: it is added, renamed, found in the grid and deleted.
 * The steps build on each other, since the new vehicle is expected in the first row each time. At
 * the end, the list must be as long as the fleet was at the start.
 */
import { expect, fleet, test } from './fixtures';

test('a vehicle is added with its device, changed, found in the grid and deleted', async ({ page, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Manage', exact: true }).click();
  const rows = page.locator('tbody tr');
  const form = page.locator('app-adv-manage-vehicle');
  // Only for a save that must succeed, as it waits for the form to close. The incomplete form
  // below is sent with a plain click because it has to stay open.
  const save = async () => {
    await form.getByRole('button', { name: 'Save' }).click();
    await expect(form).toBeHidden();
  };

  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await form.getByLabel('Plate No').fill('TST 1000');
  // Takes the second option, whatever device it names.
  await form.getByLabel('Imei Number').selectOption({ index: 1 });
  await form.getByLabel('Vehicle type').selectOption('Car');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-toast')).toContainText('Please fill the valid details');
  await form.getByLabel('omar.siddiqui').check();
  await form.getByLabel('Model', { exact: true }).selectOption('CAMRY');
  await save();
  await expect(rows.first()).toContainText('TST');

  // without a mouse: the buttons are two stops away from the row, past the heads
  await rows.first().focus();
  for (const key of ['Enter', 'Shift+Tab', 'Shift+Tab', 'ArrowRight']) await page.keyboard.press(key);
  await expect(page.getByRole('button', { name: 'Edit', exact: true })).toBeFocused();
  await page.keyboard.press('Enter');
  await form.getByLabel('Plate No').fill('TST 2000');
  await save();
  await expect(rows.first()).toContainText('2000');

  await page.getByRole('button', { name: 'Grid view' }).click();
  // The plate is saved as "TST 2000". The search has to find it in small letters and without the
  // blank.
  await page.getByPlaceholder('Plate No').fill('tst2000');
  await expect(page.locator('app-vehicle-list').getByRole('listitem')).toHaveCount(1);

  await page.getByRole('button', { name: 'Manage', exact: true }).click();
  await rows.first().click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('ion-toast').last()).toContainText('Deleted successfully');
  await expect(page.locator('#stage').getByText(`${fleet.length} rows`)).toBeVisible();
});
