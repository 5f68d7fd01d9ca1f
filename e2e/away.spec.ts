/*
 * Saves a driver, an alert rule and a ticket while the answer to the first attempt gets lost, then
 * presses the button again. `saveInto` plays the break for all three, and each part ends by
 * counting the entries in the list. For the driver and the ticket the page asks the user before it
 * sends again; for the rule the second attempt is refused as a duplicate. The parts run in one
 * session, so each must close its form before the next begins.
 */
import { expect, test } from './fixtures';

/** The server does what it was asked to, and is gone before anybody hears so. */
test('what is saved while the connection breaks is there once', async ({ page, server, signIn }) => {
  test.slow();
  await signIn(page);
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const spinner = page.locator('ion-loading');
  const saveInto = async (path: string, button = 'Save') => {
    // The order matters: the spinner must be seen before its absence is checked, or that check
    // would pass before the request has begun. The server comes back only after the first attempt
    // has ended, so the second press is the one that gets an answer.
    server.leave(path);
    await press(button);
    await expect(spinner).toBeVisible();
    await expect(spinner).toHaveCount(0);
    server.comeBack();
    await press(button);
  };
  const question = page.getByText('It may be in the list already.');

  // a driver: somebody looks into the list first
  await press('Manage');
  await page.getByRole('tab', { name: 'Drivers' }).click();
  const driver = page.locator('app-operatorform');
  await press('Add');
  for (const [label, text] of [
    ['Operator Name', 'Sami Haddad'],
    ['Address Line 1', '1 Olaya St'],
    ['City', 'Riyadh'],
  ])
    await driver.getByRole('textbox', { name: label }).fill(text);
  await driver.getByRole('textbox', { name: 'Contact', exact: true }).fill('055123');
  await driver.getByRole('combobox', { name: 'Country' }).selectOption('Jordan');
  await saveInto('/fleettracking/operator/addOperatorInfo');
  await expect(question).toBeVisible();
  await press('Cancel');
  // Cancel sends nothing and leaves the form filled in, which is why closing it has to be
  // confirmed with Leave.
  await expect(driver.getByRole('textbox', { name: 'Operator Name' })).toHaveValue('Sami Haddad');
  await driver.getByRole('button', { name: 'Close' }).click();
  await press('Leave');
  await expect(driver).toHaveCount(0);
  const drivers = page.locator('app-operator');
  await drivers.getByRole('columnheader', { name: 'Name' }).first().getByRole('button', { name: 'Filter' }).click();
  await page.locator('.p-datatable-filter-overlay input').fill('Sami Haddad');
  await page.keyboard.press('Enter');
  // No row would mean that the first attempt was lost, two rows that the second press saved the
  // driver again.
  await expect(drivers.locator('tbody tr')).toHaveCount(1);

  // an alert rule: the server knows that it has it
  await press('Alerts');
  await page.getByText('Alert configuration').click();
  const rules = page.locator('app-alert-configuration');
  await expect(rules).toContainText('of 60');
  await press('Add');
  const rule = page.locator('app-alert-configuration-model');
  await rule.getByText('SEATBELT').click();
  await rule.getByText('4821').click();
  await rule.getByLabel('Limit', { exact: true }).fill('5');
  await saveInto('/fleettracking/Alert/add');
  await expect(page.getByText('this Alert is Already Exits')).toBeVisible();
  await rule.getByRole('button', { name: 'Close' }).click();
  await press('Leave');
  // Two presses on Save, but the total went from 60 to 61 and not to 62.
  await expect(rules).toContainText('of 61');

  // a ticket
  await page.goto('/#/ticket');
  await press('New ticket');
  const ticket = page.locator('app-add-ticket');
  await ticket.getByRole('textbox', { name: 'Subject' }).fill('Lost key');
  await ticket.getByRole('textbox', { name: 'Description' }).fill('The driver has lost it.');
  await saveInto('/helpdesk/api/v2/tickets', 'Send');
  await expect(question).toBeVisible();
  await press('Cancel');
  await ticket.getByRole('button', { name: 'Close' }).click();
  await press('Leave');
  // `toHaveCount(1)` fails for a missing ticket as well as for a doubled one.
  await expect(page.getByRole('button', { name: 'Lost key' })).toHaveCount(1);
});
