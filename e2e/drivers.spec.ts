/*
 * Covers two edits that must outlast the form they were made in. The first test opens a driver
 * form on top of a vehicle form, assigns the new driver to that vehicle, and then finds that the
 * driver can't be deleted while assigned. The second changes a password and an address in the
 * profile on a phone, and reloads after the login has expired.
 */
import { expectAccessible } from './axe';
import { expect, odd, phone, test } from './fixtures';

test('a driver who is added while a vehicle is edited drives it, and cannot be deleted then', async ({
  page,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Manage' }).click();
  await page.getByRole('row', { name: 'NDK 1766' }).click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  const vehicle = page.locator('app-adv-manage-vehicle');
  await vehicle.getByRole('button', { name: 'Add driver' }).click();
  const driver = page.locator('app-operatorform');
  // The name goes through the same helper here, in the selection and in the row's lookup, so all
  // three compare the same text.
  await driver.getByRole('textbox', { name: 'Operator Name' }).fill(odd('Sami Haddad'));
  await driver.getByRole('button', { name: 'Save' }).click();
  await expect(driver).toContainText('Enter a contact number.');
  await expectAccessible(page);
  // Arabic digits with a blank between them; the list below must show them as 055123.
  await driver.getByRole('textbox', { name: 'Contact', exact: true }).fill('٠٥٥ 123');
  await driver.getByRole('textbox', { name: 'Address Line 1' }).fill('1 Olaya St');
  await driver.getByRole('textbox', { name: 'City' }).fill('Riyadh');
  await driver.getByRole('combobox', { name: 'Country' }).selectOption('Jordan');
  await driver.getByRole('combobox', { name: 'License Expiry Date' }).click();
  await expect(page.getByRole('dialog', { name: 'Choose a date' })).toBeVisible();
  // Escape may close the date dialog only. The driver form under it has to stay open with its
  // entries, because it is saved next.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog', { name: 'Choose a date' })).toHaveCount(0);
  await driver.getByRole('button', { name: 'Save' }).click();
  await expect(driver).toHaveCount(0);
  // The vehicle form was open before this driver existed, so its list of operators must take in
  // the new one without being reopened.
  await vehicle.getByRole('combobox', { name: 'Operator' }).selectOption(odd('Sami Haddad'));
  await vehicle.getByRole('button', { name: 'Save' }).click();
  await expect(vehicle).toHaveCount(0);

  await page.getByRole('tab', { name: 'Drivers' }).click();
  const list = page.locator('app-operator');
  // Filtering by the plate leaves the driver in view only if the vehicle was saved with him.
  await list.getByRole('columnheader', { name: 'Plate No' }).getByRole('button', { name: 'Filter' }).click();
  await page.locator('app-column-filter input').fill('NDK 1766');
  await page.keyboard.press('Enter');
  const row = list.getByRole('row', { name: odd('Sami Haddad') });
  await expect(row).toContainText('055123');
  await expect(row).toContainText('1766');
  await row.click();
  await list.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('Associated operator cannot be deleted')).toBeVisible();
  // The refusal alone isn't enough: the row must not have been taken out of the list either.
  await expect(row).toBeVisible();
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a new password in the profile counts at the next start', async ({ page, server, signIn }) => {
    await signIn(page);
    await page.getByRole('button', { name: 'Account' }).click();
    await page.getByRole('button', { name: 'Profile' }).click();
    const profile = page.locator('app-profile');
    await profile.getByRole('textbox', { name: 'Password' }).fill('another one');
    await profile.getByRole('textbox', { name: 'Address Line 2' }).fill('Al Malaz');
    // Leaving with unsaved entries has to ask first. "Stay" must keep both entries, since the save
    // below relies on them.
    await page.getByRole('button', { name: 'Back' }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
    await expectAccessible(page);
    await profile.getByRole('button', { name: 'Save' }).click();
    await page.getByRole('button', { name: 'Change' }).click();
    await expect(page.getByText('successfully Updated')).toBeVisible();

    // Comes after the save and before the reload, so that the page has to get back in with the new
    // password.
    server.expire();
    await page.reload();
    await expect(profile.getByRole('textbox', { name: 'Address Line 2' })).toHaveValue('Al Malaz');
    await expect(profile.getByRole('textbox', { name: 'Password' })).toHaveValue('');
  });
});
