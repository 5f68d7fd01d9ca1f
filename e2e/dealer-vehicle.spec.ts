/*
 * Takes one dealer through a single form that creates a vehicle together with its customer and
 * device, then signs in as that customer to look for it. The form is first refused for empty
 * fields, then sent while four server calls in turn go unanswered, and only then completes. The
 * second half depends on the first: the login uses the company ID and password typed there, and
 * the plate's letters are looked for in the grid, the map, the management table and a report.
 */
import { expectAccessible } from './axe';
import { expect, logIn, logInDealer, test, unanswered } from './fixtures';

test('a dealer makes a vehicle of a new customer and a new device, and the customer finds it', async ({
  page,
  server,
}) => {
  await logInDealer(page, server);
  await page.getByRole('button', { name: 'Vehicle creation' }).first().click();

  const form = page.locator('app-vehicle-creation');
  const choose = (name: string, label: string) => form.getByRole('combobox', { name }).selectOption({ label });
  await form.getByLabel('Company ID').fill('acme');
  await form.getByLabel('Imei Number').fill('359710049095007');
  await page.keyboard.press('Tab'); // the fields for a new device must appear before the Tab key reaches them
  await expect(form.getByLabel('Manufacturer')).toBeFocused();
  await form.getByLabel('Plate No').fill('TST 1000');
  await choose('Vehicle type', 'Car');
  await form.getByLabel('Odometer').fill('1200');
  // Pressed while the contact number, password and other customer fields are still empty, so this
  // attempt has to end in the toast.
  await form.getByRole('button', { name: 'Create vehicle' }).click();
  await expect(page.locator('ion-toast').last()).toContainText('Avoid empty Fields');
  await expectAccessible(page);

  // These Arabic digits spell 0551234567; the form has to accept them as they are typed.
  await form.getByLabel('Contact Number').fill('٠٥٥١٢٣٤٥٦٧');
  await form.getByLabel('Password').fill('secret');
  await form.getByLabel('Email Address').fill('info@acme.example');
  await form.getByLabel('Address Line 1').fill('1 King Rd');
  await form.getByLabel('City').fill('Riyadh');
  await choose('Country', 'Saudi Arabia');
  await choose('Manufacturer', 'M2');
  await choose('Model', 'FM2200');
  await form.getByLabel('SIM Card Number').fill('8996612345');
  // A function rather than a click, because the same press is repeated: once for each lost step
  // and once more for the attempt that succeeds.
  const create = () => form.getByRole('button', { name: 'Create vehicle' }).click();
  // the server goes away during each step; the next try must go on from there
  for (const step of [
    'user/provider/company',
    'simcard/company/branch/inventory',
    'simcard/assignimei',
    'site/add/vehicle',
  ])
    await unanswered(page, server, `/fleettracking/${step}`, create);
  await create();
  await expect(page).toHaveURL(/tabs-login\/dashboard/);
  // Stricter than being visible: the new company's card must also have been scrolled into view.
  await expect(page.locator('app-company-cards .is-new')).toBeInViewport();

  await page.getByRole('button', { name: 'Log-out' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByText('User', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Forgot Password?' })).toBeVisible(); // the user's form is there
  await logIn(page, { company: 'acme', user: 'acme-ca', password: 'secret' });
  await page.getByRole('button', { name: 'Grid view' }).click();
  // A text check on a locator fails if several elements match, so this also proves that the new
  // customer sees exactly one vehicle.
  await expect(page.locator('app-vehicle-list').getByRole('listitem')).toContainText('TST');
  await page.getByRole('button', { name: 'Map view' }).click();
  await expect(page.locator('app-mapview-tab').getByRole('listitem')).toContainText('TST');
  await page.getByRole('button', { name: 'Manage', exact: true }).click();
  await expect(page.locator('tbody tr').filter({ hasText: 'TST' })).toBeVisible();
  await page.getByRole('navigation', { name: 'Menu' }).getByRole('button', { name: 'Reports' }).click();
  await page.getByRole('button', { name: 'Engine Hours summary report' }).click();
  await page.getByRole('button', { name: /^Vehicles/ }).click();
  await expect(page.getByRole('treeitem').last()).toContainText('TST');
});
