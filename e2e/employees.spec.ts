/*
 * Adds an employee, creates a shift from within the employee's form, finds the person in the grid,
 * and deletes the record again. The order matters: the shift must be saved before it can be
 * ticked, and the deletion takes whatever row is first, which the check after saving has shown to
 * be the new one.
 */
import { expect, test } from './fixtures';

test('somebody new gets a device and a new shift, shows in the grid, and is deleted', async ({ page, signIn }) => {
  await signIn(page, { company: 'fieldforce' });
  await page.getByRole('button', { name: 'Manage', exact: true }).click();
  // A locator is looked up anew at each use, so the first row is E-1001 now, the new employee
  // after the save, and E-1001 again after the deletion.
  const rows = page.locator('tbody tr');
  await expect(rows.first()).toContainText('E-1001');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-employees-model');
  await form.getByLabel('Employee ID').fill('E-7');
  await form.getByLabel('Serial NO').fill('7');
  // The exact match keeps this apart from "Employee Name In Arabic".
  await form.getByLabel('Employee Name', { exact: true }).fill('Mona Saleh');
  await form.getByLabel('Employee Name In Arabic').fill('منى صالح');
  await form.getByLabel('Employee Type').selectOption({ index: 1 });
  await form.getByLabel('Device IMEINo').selectOption({ index: 1 });
  // Arabic digits for 26, in a field that holds a number.
  await form.getByLabel('Working Days Per Month').fill('٢٦');
  await form.getByLabel('Average Salary per Hour').fill('21.5');
  await form.getByRole('group', { name: 'Supervisor' }).getByLabel('Select all').check();
  await form.getByRole('treeitem', { name: 'North Park' }).click();

  await form.getByRole('button', { name: 'Add shift' }).click();
  const shift = page.locator('app-shift-details-model');
  // refused: the server's list of names would take it for two shifts
  await shift.getByLabel('Shift Name').fill('Friday, Saturday');
  await shift.getByLabel('Shift Type').selectOption('Night');
  await shift.getByRole('button', { name: 'Save' }).click();
  await expect(shift.getByText('Enter a name without')).toBeVisible();
  await shift.getByLabel('Shift Name').fill('Weekend');
  await shift.getByLabel('Shift Start Time').fill('22:00');
  // An end before the start means a shift across midnight: 22:00 to 06:00 must be accepted as
  // eight hours, not refused.
  await shift.getByLabel('Shift End Time').fill('06:00');
  await shift.getByRole('button', { name: 'Save' }).click();
  await expect(shift).toBeHidden();
  // The shift saved a moment ago must already be on offer in the employee form, which stayed open
  // beneath.
  await form.getByLabel('Weekend').check();
  await form.getByLabel('Friday').check();
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toBeHidden();
  await expect(rows.first()).toContainText('Weekend');

  await page.getByRole('button', { name: 'Grid view' }).click();
  // Typed in lower case on purpose of the match: "mona" has to find "Mona Saleh", and nobody else.
  await page.getByPlaceholder('Employee Name').fill('mona');
  await expect(page.locator('app-vehicle-list').getByRole('listitem')).toHaveCount(1);

  await page.getByRole('button', { name: 'Manage', exact: true }).click();
  await rows.first().click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('ion-toast').last()).toContainText('successfully deleted');
  await expect(rows.first()).toContainText('E-1001');
});
