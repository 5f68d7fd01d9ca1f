/*
 * Creates a user, grants one right, and checks in a second browser context what this user can
 * open. The administrator stays signed in on the first page and later takes the right away. The
 * change is checked after a new login of the user, first by the buttons and then by typing
 * addresses.
 */
import { expectAccessible } from './axe';
import { expect, logIn, odd, test } from './fixtures';

/**
 * The form, the row and both logins use this one value, so the app has to treat it alike in all of
 * them.
 */
const NAME = odd('night.shift');

test('a new user signs in and sees only what the granted rights open', async ({ page, signIn, browser, baseURL }) => {
  // Triples the time limit, as the test goes through three logins and two browser contexts.
  test.slow();
  await signIn(page);
  await page.getByRole('button', { name: 'Manage', exact: true }).click();
  await page.getByRole('tab', { name: 'Users' }).click();
  const list = page.locator('app-users');
  const row = list.getByRole('row', { name: NAME });
  await list.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-userform');
  // This name is already in use. The refusal must keep the form open with its entries and put the
  // focus on the name, so that only the name has to be typed again.
  await form.getByLabel('User Name').fill('faisal.harbi');
  await form.getByLabel('Password').fill('secret');
  await form.getByLabel('Role').selectOption('Fleet Manager');
  // Typed key by key, unlike fill, so the field also has to cope with a half-written date.
  await form.getByLabel('Expiry date').pressSequentially('1 Oct 2027');
  await form.getByLabel('Full Name').fill('Nadia Saleh');
  // Arabic digits with a blank between them; the row must show them as 055123.
  await form.getByLabel('Contact Number').fill('٠٥٥ ١٢٣');
  await form.getByLabel('Email Address').pressSequentially(' nadia@example.com '); // no blank moves the cursor
  await form.getByLabel('Address Line 1').fill('1 Olaya St');
  await form.getByLabel('Address Line 2').fill('Al Olaya');
  await form.getByLabel('City').fill('Riyadh');
  await form.getByLabel('Country').selectOption('Jordan');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-toast')).toContainText('User already added');
  await expect(form.getByLabel('User Name')).toBeFocused();
  await form.getByLabel('User Name').fill(NAME);
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(row).toContainText('055123');
  await expect(page.locator('u')).toHaveCount(0);

  await row.getByRole('button', { name: 'Feature' }).click();
  const rights = page.locator('app-add-feature');
  // A click on the item switches the right: this one grants Trip, and the same click further down
  // takes it away.
  await rights.getByRole('treeitem', { name: 'Trip', exact: true }).click();
  await expectAccessible(page);
  await rights.getByRole('button', { name: 'Save' }).click();
  // The form closes after saving, so the other user logs in only when this is done.
  await expect(rights).toHaveCount(0);

  // A new context has its own storage, so this login doesn't disturb the administrator's.
  const other = await (await browser.newContext({ baseURL })).newPage();
  await other.goto('/');
  await logIn(other, { company: 'centralregion', user: NAME, password: 'secret' });
  await expect(other.getByRole('button', { name: 'Trip' })).toBeVisible();
  await expect(other.getByRole('button', { name: 'Manage' })).toHaveCount(0);

  // a right that was taken away is missing after the next login, also for a user who types the page's address
  await row.getByRole('button', { name: 'Feature' }).click();
  await rights.getByRole('treeitem', { name: 'Trip', exact: true }).click();
  await rights.getByRole('button', { name: 'Save' }).click();
  await expect(rights).toHaveCount(0);
  await other.getByRole('button', { name: 'Log out' }).click();
  await other.getByRole('button', { name: 'Ok' }).click();
  await logIn(other, { company: 'centralregion', user: NAME, password: 'secret' });
  await expect(other.getByRole('button', { name: 'Dashboard' })).toBeVisible();
  await expect(other.getByRole('button', { name: 'Trip' })).toHaveCount(0);
  // Hidden buttons are not enough: each address typed by hand must end at the dashboard.
  for (const address of ['trip-summary/All', 'managefleets']) {
    await other.goto(`/#/${address}`);
    await expect(other).toHaveURL(/dashboard/);
  }
});
