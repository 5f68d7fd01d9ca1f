/*
 * Follows a dealer from a wrong password to a customer account that can sign in by itself. The
 * company form is saved four times: with no country chosen, with a taken login ID whose first
 * answer is an error, with the same ID again, and with a free one. The server's request log is
 * checked along the way for calls that must not have been made. The last login reuses the ID and
 * password from the form.
 */
import type { Page } from '@playwright/test';
import { expectAccessible } from './axe';
import { expect, logIn, test } from './fixtures';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('a dealer signs in and makes a customer, whose own login works', async ({ page, server }) => {
  const dealer = server.logins.find(({ role }) => role === 'Dealer')!;
  await page.goto('/#/new-dashboard');
  // Only the password is replaced, so the refusal can't come from a wrong company or user.
  await logIn(page, { ...dealer, password: 'a guess' });
  await expect(page.getByText('Invalid User name and password')).toBeVisible();
  await logIn(page, dealer);
  const home = page.locator('app-new-dashboard');
  await expect(home).toContainText('Najd Tracking');
  // Any digit but zero will do: 10 passes, while a bare 0, as before the counts arrive, keeps the
  // check waiting.
  await expect(home.getByRole('button', { name: 'Online' })).toContainText(/[1-9]/);

  await home.getByRole('button', { name: 'Company creation' }).click();
  const form = page.locator('app-add-company');
  const entries = { 'Company Name': 'Acme Cargo', 'Login ID': 'acme', 'Email Address': 'office@example.com' };
  for (const [label, text] of Object.entries(entries)) await form.getByLabel(label).fill(text);
  await form.getByLabel('Password').fill('secret');
  await form.getByLabel('Contact Number').fill('0551234567');
  // Without the exact match, this label would also find "Email Address".
  await form.getByLabel('Address', { exact: true }).fill('1 King Rd');
  await press(page, 'Save');
  await expect(page.getByText('Fill required field..')).toBeVisible();
  await expectAccessible(page);
  await form.getByLabel('Country').selectOption('India');
  // an id that belongs to a customer is refused, also if the first answer was lost
  await form.getByLabel('Login ID').fill('powergen');
  server.fail('/fleettracking/user/provider/company', { status: 502 });
  await press(page, 'Save');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await press(page, 'Save');
  await expect(form).toContainText('Company already exist.');
  // Has to stand before the next save, which may make this call. Comparing with an empty list
  // prints the unwanted requests on failure.
  expect(server.requests.filter(({ path }) => path.includes('newFleetCreation'))).toEqual([]);
  await form.getByLabel('Login ID').fill('acme');
  await press(page, 'Save');
  await expect(page.getByText('Successfully saved')).toBeVisible();
  await expect(form).toBeHidden();
  expect(server.requests.filter(({ path }) => path.includes('Dashboarddata'))).toEqual([]);

  await page.goto('/#/tabs/members/dashboard');
  await expect(page.getByText('There is no page at this address.')).toBeVisible();
  await expect(page).toHaveURL(/tabs-login/);
  await press(page, 'Log-out');
  await press(page, 'Ok');
  await page.getByText('User', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Forgot Password?' })).toBeVisible(); // the user's form is there
  await logIn(page, { company: 'acme', user: 'acme', password: 'secret' });
  // The address that was refused to the dealer above now opens for the customer.
  await expect(page).toHaveURL(/tabs\/members\/dashboard$/);
});
