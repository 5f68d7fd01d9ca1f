/*
 * Follows upkeep records from the form where they are entered to the other places that show them.
 * On a desktop, a reminder and a hired-out vehicle are entered under "Manage" and then looked up
 * on the maintenance page and the map. On a phone, an expense is corrected and then deleted, with
 * its amount as the mark by which the card is recognized.
 */
import { expectAccessible } from './axe';
import { expect, phone, test } from './fixtures';

test('a reminder from "Manage" is also on the menu’s page, and a hired-out vehicle is listed on the map', async ({
  page,
  signIn,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Manage' }).click();
  await page.getByRole('tab', { name: 'Maintenance' }).click();
  await page.locator('app-non-moveable-maintenance').getByRole('button', { name: 'Add' }).click();
  const form = page.locator('app-maintenance-modal');
  // Saving the empty form brings up its messages, so that the accessibility check below covers
  // them as well.
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form.locator('app-field').first()).toContainText('Select a vehicle');
  await expectAccessible(page);
  await form.getByRole('button', { name: 'Vehicle' }).click();
  await page.getByRole('option', { name: 'KHB 1207' }).click();
  await form.getByRole('combobox', { name: 'Alert type' }).selectOption('TUV');
  // Six months counted from 1 Oct 2026 end on 1 April 2027. The table is searched for that date
  // further down, so these two fields and the date there must change together.
  await form.getByRole('textbox', { name: 'Due after' }).fill('6');
  // Types key by key instead of setting the value at once, so the field gets the key events of a
  // real user.
  await form.getByRole('combobox', { name: 'Valid from' }).pressSequentially('1 Oct 2026');
  await form.getByRole('textbox', { name: 'Description' }).fill('Second inspection');
  await form.getByRole('textbox', { name: 'ID number' }).fill('TUV@7');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toContainText('Enter it without "@".');
  await form.getByRole('textbox', { name: 'ID number' }).fill('TUV 7');
  await form.getByRole('button', { name: 'Save' }).click();
  // The form closes only after the corrected number is accepted; with "TUV@7" it stayed open.
  await expect(form).toHaveCount(0);

  await page.getByRole('tab', { name: 'Hiring company' }).click();
  const hire = page.locator('app-hiring-company');
  await hire.getByRole('treeitem', { name: 'KHB 1207' }).click();
  // check() turns the switch on and would leave it alone if it were on already.
  await hire.getByRole('switch').check();
  await hire.getByRole('combobox', { name: 'Hiring Company' }).fill('Red Sea Transport');
  await hire.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Updated successfully')).toBeVisible();
  await expect(hire.locator('tbody')).toContainText('Red Sea Transport');

  await page.getByRole('button', { name: 'Maintenance' }).click();
  const inspection = page.locator('app-maintanence-table tbody tr').filter({ hasText: '2027-04-01' });
  await expect(inspection).toContainText('KHB');
  await page.getByRole('button', { name: 'Map view' }).click();
  await page.getByRole('button', { name: 'Hiring Company' }).click();
  await expect(page.locator('app-hired-vehicles')).toContainText('Red Sea Transport');
});

test.describe('on a phone', () => {
  test.use(phone);

  test('what a vehicle has cost can be corrected and deleted', async ({ page, signIn }) => {
    await signIn(page);
    await page.getByRole('button', { name: 'Menu' }).click();
    await page.getByRole('button', { name: 'Maintenance' }).click();
    await page.getByText('Expenses').click();
    const cards = page.locator('app-row-card');
    await expect(cards.first()).toContainText('Tyre replace');
    await cards.first().click();
    const form = page.locator('app-expense-form');
    // This is 245.5 in Arabic digits with the Arabic decimal sign. The form has to read it as a
    // number, since the card then shows it in Western digits.
    await form.getByRole('textbox', { name: 'Price' }).fill('٢٤٥٫٥');
    await form.getByRole('button', { name: 'Save' }).click();
    await expect(cards.first()).toContainText('245.5');
    await cards.first().click();
    await form.getByRole('button', { name: 'Delete' }).click();
    await page.getByRole('button', { name: 'Ok' }).click();
    await expect(form).toHaveCount(0);
    // Looks for the corrected amount, not for a number of cards, so it holds however many other
    // expenses are listed.
    await expect(cards.filter({ hasText: '245.5' })).toHaveCount(0);
  });
});
