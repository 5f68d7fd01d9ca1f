/*
 * Follows one device from the dealer's stock to a customer's grid: it is assigned to a company,
 * turned into a vehicle, and then looked up after logging in as that company. Both saving steps
 * are first tried while the server carries them out but doesn't answer, and repeated once it is
 * back. Each step needs the one before, since the form offers the device only after it was
 * assigned.
 */
import { expectAccessible } from './axe';
import { expect, logInDealer, phone, test } from './fixtures';

test.use({ ...phone });

test('a device from the shelf becomes a vehicle, which its customer finds', async ({ page, server }) => {
  await logInDealer(page, server);
  await page.getByRole('button', { name: 'Company', exact: true }).click();

  const companies = page.locator('app-dealer-companies');
  await companies.getByText('Devices').click();
  await companies.getByRole('searchbox').fill('0210007');
  await companies.getByRole('button', { name: '865201000210007', exact: true }).click();
  const sheet = page.locator('app-add-imei-company');
  await expectAccessible(page);
  await sheet.getByRole('searchbox').fill('east & w');
  // Runs twice; the sheet stays open after the failed try, so the company can be picked again at
  // once.
  const assign = async () => {
    await sheet.getByRole('button', { name: 'East & West' }).click();
    await page.getByRole('button', { name: 'Ok' }).click();
  };
  // the server does the next step, and goes away before it answers; the next try must notice that
  server.leave('/fleettracking/api/rir/superadmin/device');
  await assign();
  await expect(page.getByText('There was a problem to assign this Imei')).toBeVisible();
  server.comeBack();
  await assign();
  await expect(page.getByText('Your Imei assign successfully')).toBeVisible();

  const vehicles = page.locator('app-company-vehicle');
  await expect(vehicles.getByRole('heading', { level: 1 })).toHaveText('East & West');
  await expectAccessible(page);
  await vehicles.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-add-company-vehicle');
  await form.getByLabel('Plate No').fill('KHB 4321');
  await form.getByLabel('IMEI no').selectOption('865201000210007');
  await form.getByLabel('Asset type').selectOption('Bus');
  await expect(form.getByLabel('Fleet Manager')).toHaveValue('No Fleet');
  server.leave('/fleettracking/api/rir/company/assets');
  await form.getByRole('button', { name: 'Save' }).click();
  // Wait for the error before the server comes back, or the first try might still get its answer.
  // The second Save must then report success, although the vehicle already exists.
  await expect(page.getByText('Something went wrong')).toBeVisible();
  server.comeBack();
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('This vehicle was added successfully!')).toBeVisible();

  await companies.getByText('Companies').click();
  // Typed without spaces, yet it has to find "East & West".
  await companies.getByRole('searchbox').fill('east&west');
  await companies.getByRole('button', { name: 'Log in as' }).click();
  // `&`, `/` and `+` have a meaning in addresses, so this shows that the id reaches the login form
  // unchanged.
  await expect(page.getByLabel('Company ID')).toHaveValue('east&west/2+');
  await page.getByLabel('Password', { exact: true }).fill(server.account('east&west/2+')!.password);
  await page.getByRole('button', { name: 'LOGIN' }).click();
  await expect(page).toHaveURL(/tabs\/members\/dashboard/);
  await page.getByRole('link', { name: 'Grid' }).click();
  await expect(page.getByText('4321')).toBeVisible();
});
