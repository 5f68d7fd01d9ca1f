/*
 * Takes a customer through the help desk: reading a ticket, writing a new one, and answering it
 * with text, a file and voice notes. The first test builds on one ticket from its creation to the
 * end, where a colleague in a second browser context must find the same answers. The phone test
 * starts from a company with no tickets and runs in Arabic.
 */
import { expectAccessible } from './axe';
import { expect, phone, test } from './fixtures';

test('a user asks the help desk, and answers with a file and with their voice', async ({
  page,
  server,
  signIn,
  browser,
  baseURL,
}) => {
  // Triples the time limit, as the voice notes are recorded in real time.
  test.slow();
  await signIn(page);
  await page.goto('/#/ticket');
  const pane = page.locator('app-conversation-tab');
  await page.getByRole('button', { name: 'Marker stands still on the map' }).click();
  // the server also has an internal note, which customers must not see
  await expect(pane.locator('app-conversation-entry')).toHaveCount(64);
  await expect(pane).toContainText('It should arrive tomorrow.');
  await expectAccessible(page);
  const box = pane.getByRole('textbox');
  // A draft belongs to its ticket: the box is empty on the other ticket, and the text is back on
  // return.
  await box.fill('About the marker');
  await page.getByRole('button', { name: 'Invoice for October' }).click();
  await expect(box).toBeEmpty();
  await page.getByRole('button', { name: 'Marker stands still on the map' }).click();
  await expect(box).toHaveValue('About the marker');

  await page.getByRole('button', { name: 'New ticket' }).click();
  const form = page.locator('app-add-ticket');
  // The tags must survive as plain text: the ticket is later looked up by a name in which they can
  // be read.
  await form.getByRole('textbox', { name: 'Subject' }).fill(' Lost <b>key</b> ');
  await form.getByRole('textbox', { name: 'Description' }).fill('The driver has lost it.');
  // The first Send meets this error, the second is expected to get through. Nothing is filled in
  // between, so the form must have kept both texts.
  server.fail('/helpdesk/api/v2/tickets', { status: 500 });
  await form.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Something bad happened')).toBeVisible();
  await form.getByRole('button', { name: 'Send' }).click();
  await expect(form).toHaveCount(0);

  await page.getByRole('button', { name: 'Lost <b>key</b>' }).click();
  await expect(pane).toContainText('The help desk has your message.');
  await pane
    .locator('input[type=file]')
    .setInputFiles({ name: 'key.txt', mimeType: 'text/plain', buffer: Buffer.from('Nr 7') });
  // File and text are both in place before the one click on Send.
  await box.fill('Its number');
  await pane.getByRole('button', { name: 'Send' }).click();
  await expect(pane.getByRole('link', { name: 'key.txt' })).toBeVisible();
  const speak = async () => {
    await pane.getByRole('button', { name: 'Record a voice note' }).click();
    // Matches 0:01 to 0:09 but not 0:00, so at least one second has been recorded before the stop.
    await expect(pane.getByText(/^0:0[1-9]/)).toBeVisible(); // a busy browser takes a while to open the microphone
    await pane.getByRole('button', { name: 'Stop and send' }).click();
  };
  await speak();
  await expect(pane.locator('audio')).toHaveCount(1);
  // as after an update of the app: the worker's script has another name now
  await page.route('**/worker-*.js', route => route.fulfill({ status: 404 }));
  // With the worker's script answering 404, a second note must still arrive, so recording may not
  // depend on loading it afresh at this point.
  await speak();
  await expect(pane.locator('audio')).toHaveCount(2);

  // a colleague opens the same ticket
  const other = await (await browser.newContext({ baseURL })).newPage();
  // Another user in a context of their own shares nothing with the first page, so the answer seen
  // here has come from the server.
  await signIn(other, { user: 'trip.planner' });
  await other.goto('/#/ticket');
  await other.getByRole('button', { name: 'Lost <b>key</b>' }).click();
  await expect(other.locator('app-conversation-tab')).toContainText('Its number');
});

test.describe('on a phone', () => {
  test.use(phone);
  test('a company that is new to the help desk writes its first ticket', async ({ page, signIn }) => {
    await signIn(page, { company: 'powergen', lang: 'ar' });
    await page.goto('/#/ticket');
    // The text may stand in more than one place, and an expectation on several matches would fail
    // without first.
    await expect(page.getByText('لا توجد تذاكر').first()).toBeVisible();
    await page.getByRole('button', { name: 'تذكرة جديدة' }).click();
    await page.getByRole('textbox', { name: 'الموضوع' }).fill('المولد لا يرسل');
    await page.getByRole('textbox', { name: 'الوصف' }).fill('منذ الأمس');
    await page.getByRole('button', { name: 'إرسال' }).click();
    await page.getByRole('button', { name: 'المولد لا يرسل' }).click();
    // A new ticket holds a single entry, what its writer has just sent.
    await expect(page.locator('app-conversation-entry')).toHaveCount(1);
    await expectAccessible(page);
  });
});
