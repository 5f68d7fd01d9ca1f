/*
 * Tests what can be done with a single vehicle: cutting its engine, resetting a generator's
 * service counter and following it on the map. The helpers at the top lead from the grid to the
 * details and through the password prompt. Tests then set the answer of the device, act, and
 * compare the page with the requests in the server's log. Expected values are partly computed from
 * the same world data that the server module exports, so they don't have to be written down twice.
 */
import type { Page } from '@playwright/test';
import { companies, record } from '../server/world';
import { clock } from '../src/app/domain/time';
import { expect, live, NOW, phone, test } from './fixtures';

const COMMAND = '/Admin/api/device/command';

/** Searches for a vehicle's card in the grid. */
async function find(page: Page, plate: string) {
  await page.getByRole('button', { name: 'Grid view' }).click();
  await page.getByPlaceholder('Plate No').fill(plate);
  // Waits until the search has narrowed the grid to one card. A click before that could fail
  // because several cards match.
  await expect(page.locator('app-gridview-card')).toHaveCount(1);
  return page.locator('app-gridview-card');
}
/**
 * Expects a plate of two parts with a blank between them: for "RSD 4821", the details are searched
 * for "4821".
 */
async function openDetails(page: Page, plate: string) {
  await (await find(page, plate)).click();
  await page.getByRole('button', { name: 'Detail View' }).click();
  await expect(page.locator('app-vehicle-facts')).toContainText(plate.split(' ')[1]);
}
const immobiliser = (page: Page) => page.getByRole('switch', { name: 'Immobilize' });
async function enterPassword(page: Page, password: string) {
  const prompt = page.getByRole('alertdialog', { name: 'Enter Password!' });
  await expect(prompt).toContainText('RSD 4821');
  // The password goes to whatever has the focus, since it is typed on the keyboard and not filled
  // into the field. Without this check, the keys could be lost.
  await expect(prompt.getByPlaceholder('Password')).toBeFocused();
  await page.keyboard.type(password);
  await page.keyboard.press('Enter');
}

test('a wrong password cuts no engine; the right one does', async ({ page, server, signIn }) => {
  const commands = () => server.requests.filter(({ path }) => path === COMMAND);
  const { password } = server.logins.find(({ company }) => company === 'centralregion')!;
  await signIn(page);
  await openDetails(page, 'RSD 4821');
  await expect(immobiliser(page)).not.toBeChecked();
  await immobiliser(page).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(immobiliser(page)).not.toBeChecked();
  // Opening the prompt and cancelling it must send nothing to the device.
  expect(commands()).toEqual([]);

  // The second value says both which message to expect and how the switch must stand afterwards.
  // The wrong password comes first, while the switch is still off.
  for (const [typed, cut] of [
    ['a guess', false],
    [password, true],
  ] as const) {
    await immobiliser(page).click();
    await enterPassword(page, typed);
    await expect(page).toHaveURL(/gridview/); // every answer of the device closes the page
    await expect(page.getByText(cut ? 'Status of immobilize changed' : 'Invalid password')).toBeVisible();
    await page.getByRole('button', { name: 'Detail View' }).click();
    await expect(immobiliser(page)).toBeChecked({ checked: cut });
  }
  // One command for each password: the wrong one is sent too, and it is the answer that keeps the
  // switch off.
  expect(commands()).toHaveLength(2);
});

test('a device that stays silent is given up after a minute', async ({ page, server, signIn }) => {
  await signIn(page);
  await openDetails(page, 'RSD 4821');
  server.fail(COMMAND, { silent: true });
  await immobiliser(page).click();
  await enterPassword(page, 'whatever');
  // The wait must have begun before the clock jumps, otherwise its timer would start after the
  // jump and never run out.
  await expect(page.getByText('Please Wait!')).toBeVisible();
  await page.clock.fastForward(60_000);
  await expect(page.getByRole('alertdialog', { name: 'No Reply' })).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(immobiliser(page)).not.toBeChecked();
});

test('a generator shows its dials, and its next service can be counted anew', async ({ page, server, signIn }) => {
  const reminder = page.locator('app-subscription-alert'); // this reminder opens by itself
  // Registered before signing in. Playwright runs this handler when the reminder is visible and an
  // action or check is about to happen, so it cannot block a later step.
  await page.addLocatorHandler(reminder, () => reminder.getByRole('button').click());
  await signIn(page, { company: 'powergen' });
  await openDetails(page, 'GEN 0214');
  // Builds the record for the fixed time NOW, to know the running hours that the card and the
  // reset request must contain.
  const generator = record(companies.get('powergen')!.vehicles[0], new Date(NOW));
  const details = page.locator('app-detail-view');
  await expect(details.getByRole('img', { name: /OIL PRESSURE [\d.]+ BARS/ })).toBeVisible();
  await expect(details.locator('app-generator-alarm')).toContainText('AIR FILTER DUE');

  const card = details.locator('app-maintenance-card');
  await expect(card).toContainText(clock(Number(generator.preventiveMaintenance)));
  await card.getByRole('button', { name: 'Reset' }).click();
  // Another company signs in in a second tab while the dialog is open. The reset in the first tab
  // must still go by the password of powergen.
  await signIn(await page.context().newPage(), { company: 'fieldforce' }); // each browser tab keeps its own password
  const dialog = page.locator('app-preventive-model');
  for (const [password, told] of [
    ['a guess', 'Wrong Password'],
    [server.logins.find(({ company }) => company === 'powergen')!.password, 'Reset successfully'],
  ]) {
    await dialog.getByLabel('Password').fill(password);
    await dialog.getByRole('button', { name: 'Reset' }).dblclick(); // a double click must only reset once
    await expect(page.locator('ion-toast').getByText(told)).toBeVisible();
  }
  // After the reset, the card counts down from the full 250 hours again.
  await expect(card).toContainText('250:00');
  await expect(card).toContainText('250 h');
  const sent = server.requests.filter(({ path }) => path.endsWith('/device/resetpreventiveMaintenance'));
  // An array only matches at the same length, so exactly one reset may have been sent: none for
  // the wrong password, and one for the double click with the right one.
  expect(sent.map(({ body }) => body)).toMatchObject([
    { type: 'PreventiveMaintenance', currenttime: String(generator.totalRuntime) },
  ]);
});

test('the popup of the map follows its vehicle and finds the nearest ones', async ({ page, server, signIn }) => {
  // Starts listening before signing in and is awaited later. Otherwise the answer could have
  // passed already.
  const held = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
  await signIn(page);
  await page.getByRole('button', { name: 'Map view' }).click();
  await page.getByPlaceholder('Plate No').fill('ZUL 5178');
  await page.locator('app-gridview-card', { hasText: '5178' }).click();
  const popup = page.locator('app-vehicle-overview');
  await expect(popup).toContainText(`${live('ZUL 5178').speed} km/h`);

  const { liveDatas } = await held;
  const vehicle = Object.values<{ vin: string; plateNo: string }>(liveDatas).find(each =>
    /^ZUL 5178/.test(each.plateNo),
  )!;
  // A copy of the vehicle as the server sent it, with only the speed changed. The popup must
  // follow a pushed message without being opened again.
  const now = { ...vehicle, speed: 91 };
  server.push({ liveDatas: { [vehicle.vin]: now }, statusCount: null, alerts: null } as never);
  await expect(popup).toContainText('91 km/h');

  await popup.getByText('NEARBY').click();
  await expect(popup.getByRole('group', { name: 'NEARBY' }).locator('label').first()).toContainText(/\d$/);
  // Messages over the socket are in the same log under the method SOCKET. The result is undefined
  // as long as there is none.
  const lastAsked = () => server.requests.findLast(({ method }) => method === 'SOCKET')?.body;
  expect(lastAsked()).toMatchObject({ mode: 'liveTrackConnect', dashboardVin: vehicle.vin });
  // Leaving the page must end the tracking of this vehicle. The message arrives in its own time,
  // so the log is polled.
  await page.goto('about:blank');
  await expect.poll(lastAsked).toMatchObject({ mode: 'liveTrackDisConnect', dashboardVin: vehicle.vin });
});

test.describe('on a phone', () => {
  test.use(phone);

  test('a lost connection is no success, and the dialog closes', async ({ page, server, signIn }) => {
    await signIn(page);
    await page.getByRole('link', { name: 'Grid' }).click();
    await page.getByPlaceholder('Plate No').fill('RSD 4821');
    await page.locator('app-gridview-card', { hasText: '4821' }).click();
    await page.getByRole('button', { name: 'Immobilize' }).click();
    server.fail(COMMAND, { cut: true }, 9); // browsers repeat a failed request by themselves
    await immobiliser(page).click();
    await enterPassword(page, 'whatever');
    await expect(page.getByText('Empty response from device. Please try after sometime')).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    // Also passes if the switch is gone from the page altogether, which is the case when its
    // dialog has closed.
    await expect(immobiliser(page)).toBeHidden();
  });
});
