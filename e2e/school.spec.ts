/*
 * Enrols a child through nested forms and then looks at the result from the parent's side. The
 * student form stays open while a parent and a class are made in forms of their own, and the phone
 * number entered for that parent is the one that logs in at the end. A second browser context
 * plays the parent against the same server. The other test holds that a user without access to
 * children's data gets neither the button nor the page behind it.
 */
import { expect, logInParent, NOW, odd, phone, test } from './fixtures';

test('a new child gets a class that was missing, and parents hear of it', async ({
  page,
  signIn,
  server,
  browser,
  baseURL,
}) => {
  await signIn(page, { company: 'cityschool', user: 'school.office' });
  await page.getByRole('button', { name: 'Student details' }).click();
  const list = page.locator('app-student-details');
  // Waits for the list to load and fixes the count to start from: 901 further down then means
  // exactly one more row.
  await expect(list).toContainText('900 rows');
  await list.getByRole('button', { name: 'Add', exact: true }).click();
  const form = page.locator('app-student-addtional');
  await form.getByLabel('Student Name').fill(odd('Zahra Nasr'));

  const parent = page.locator('app-parent-additional');
  await form.getByRole('button', { name: 'New parent' }).click();
  const entries = {
    'First Name': odd('Omar'),
    'Last Name': 'Barakat',
    'Contact No': '0559998877',
    Address: '1 Olaya St',
  };
  // Labels match by part of their text unless exact is set, so a short one such as Address could
  // otherwise meet several fields.
  for (const [label, text] of Object.entries({ ...entries, 'Pin Code': '12211' }))
    await parent.getByLabel(label, { exact: true }).fill(text);
  await parent.getByRole('button', { name: 'Save' }).click();
  await expect(parent).toBeHidden();
  await form.getByLabel('Parent Name').click();
  await page.getByRole('combobox', { name: 'Search' }).fill('Barakat');
  await page.getByRole('option', { name: `${odd('Omar')} Barakat` }).click();

  await form.getByRole('button', { name: 'New class' }).click();
  const classForm = page.locator('app-class-additional');
  await classForm.getByLabel('Class Id').fill(odd('11'));
  await classForm.getByLabel('Section Id').fill('A');
  await classForm.getByLabel('Tutor').fill('Huda Saleh');
  await classForm.getByLabel('Class Description').fill('Middle school');
  await classForm.getByRole('button', { name: 'Save' }).click();
  await expect(classForm).toBeHidden();

  // What was typed before the two inner forms opened must still be here after they closed.
  await expect(form.getByLabel('Student Name')).toHaveValue(odd('Zahra Nasr'));
  // selectOption waits for the option to exist, so this passes only once the new class has reached
  // the form that was already open.
  await form.getByLabel('Class', { exact: true }).selectOption(odd('11'));
  await form.getByLabel('Section').selectOption('A');
  await form.getByLabel('Tag Id').selectOption({ index: 1 });
  await form.getByLabel('Pickup Route').selectOption('Route 1 Al Olaya');
  await form.getByLabel('Pickup Trip').selectOption({ index: 1 });
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toBeHidden();
  await expect(list).toContainText('901 rows');

  await page.getByRole('button', { name: 'Broadcast sms' }).click();
  const log = page.locator('app-broadcast-sms');
  await log.getByRole('button', { name: 'Broadcast', exact: true }).click();
  const sms = page.locator('app-broadcast-additional');
  await sms.getByText('All', { exact: true }).click();
  await sms.getByLabel('Message').fill('Welcome to class 11');
  await sms.getByRole('button', { name: 'Send' }).click();
  // The log shows the newest message first, so only the first row is looked at.
  await expect(log.locator('tbody tr').first()).toContainText('Welcome to class 11');

  // A context of its own has its own storage, so the login of the school office does not carry
  // over to the parent.
  const home = await (await browser.newContext({ ...phone, baseURL })).newPage();
  // The clock has to be in place before the first page loads, or scripts would already have read
  // the real time.
  await home.clock.install({ time: NOW });
  await logInParent(home, server, '0559998877');
  const card = home.locator('app-student-dashboard article');
  await expect(card).toContainText(odd('Zahra Nasr'));
  await expect(home.locator('u')).toHaveCount(0);
  await card.getByRole('button').first().click();
  await home.locator('app-parent-tab nav').getByRole('button', { name: 'Live bus' }).click();
  // Any of the three states will do: the test asks for a live state, not for a certain one.
  await expect(home.locator('app-vtslivetrack')).toContainText(/Running|Idle|Stop/);
});

test('a login for bus trips alone can’t read the data of children', async ({ page, signIn }) => {
  await signIn(page, { company: 'cityschool', user: 'bus.dispatcher' });
  await expect(page.getByRole('button', { name: 'Student details' })).toHaveCount(0);
  // A missing button is not enough, as the address can be typed by hand: it must lead to the
  // dashboard without drawing the list.
  await page.goto('/#/student-details');
  await expect(page).toHaveURL(/dashboard/);
  await expect(page.locator('app-student-details')).toHaveCount(0);
});
