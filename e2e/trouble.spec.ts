/*
 * Drives the app through bad conditions: answers lost after the server has done its work, a
 * storage that refuses writes, answers that come in the wrong order, and a login that expires
 * under several calls. The tests act through the page and then compare what it shows, or what
 * server.requests has logged, with a count or text known beforehand. The order of steps matters
 * throughout: a condition is set up first, the test waits until the app has run into it, and only
 * then is it lifted or followed by the next action.
 */
import type { Route } from '@playwright/test';
import { expect, fleet, logIn, NOW, phone, test, unanswered } from './fixtures';

/** The server does what was asked, but goes away before it answers. */
test('a record that is saved while the connection breaks is not saved twice', async ({ page, server, signIn }) => {
  // Triples the timeout, because four forms and a deletion run one after the other in this single
  // test.
  test.slow();
  await signIn(page);
  // Names match as a whole, so press('Save') does not hit "Save (1 vehicle)". A click fails if
  // several buttons match.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  // Presses the button once while the answer for the path gets lost, then once more as a user
  // would who saw no success. The second press has to bring up the question instead of a second
  // record, which is what the callers check next. The label is a parameter since it differs
  // between the forms.
  const saveInto = async (path: string, button = 'Save') => {
    await unanswered(page, server, path, () => press(button));
    await press(button);
  };
  // A locator is looked up anew at each use, so this one serves all four forms.
  const question = page.getByText('It may be in the list already.');

  // a driver: the user looks into the list before sending it again
  await press('Manage');
  await page.getByRole('tab', { name: 'Drivers' }).click();
  const driver = page.locator('app-operatorform');
  await expect(page.locator('app-operator')).toBeVisible(); // the tab before has such a button, too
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
  // Cancel must leave the form open with its entries, or the user could not send them after a look
  // into the list.
  await expect(driver.getByRole('textbox', { name: 'Operator Name' })).toHaveValue('Sami Haddad');
  await driver.getByRole('button', { name: 'Close' }).click();
  // Closing a filled form asks first. Waiting for the form to go keeps the filter steps below from
  // running against it.
  await press('Leave');
  await expect(driver).toHaveCount(0);
  const drivers = page.locator('app-operator');
  await drivers.getByRole('columnheader', { name: 'Name' }).first().getByRole('button', { name: 'Filter' }).click();
  await page.locator('app-column-filter input').fill('Sami Haddad');
  await page.keyboard.press('Enter');
  const found = drivers.locator('tbody tr').filter({ hasText: 'Sami Haddad' });
  // Two rows would mean that the second press saved again, none that the first one was lost.
  await expect(found).toHaveCount(1);
  // a driver who was deleted, although the answer was lost, must not be in the list
  const remove = async () => {
    await press('Delete');
    await press('Ok');
  };
  await found.click();
  // Unlike saveInto, this does not ask a second time. The list that is loaded below has to show
  // that the one request was carried out.
  await unanswered(page, server, '/fleettracking/operator/deleteOperatorInfo', remove);
  for (const name of ['Users', 'Drivers']) await page.getByRole('tab', { name }).click(); // loads the list again
  await expect(found).toHaveCount(0);

  // an alert rule
  await press('Alerts');
  await page.getByText('Alert configuration').click();
  const rules = page.locator('app-alert-configuration');
  // Also waits for the list to load, so that the total before adding is known: 60 now, 61 after
  // one rule is saved, 62 if it were saved twice.
  await expect(rules).toContainText('of 60');
  await press('Add');
  const rule = page.locator('app-alert-configuration-model');
  await rule.getByText('SEATBELT').click();
  await rule.getByText('4821').click();
  await rule.getByLabel('Limit', { exact: true }).fill('5');
  await saveInto('/fleettracking/Alert/add', 'Save (1 vehicle)');
  await expect(question).toBeVisible();
  await press('Cancel');
  await rule.getByRole('button', { name: 'Close' }).click();
  await press('Leave');
  await expect(rules).toContainText('of 61');

  // a report that is mailed regularly
  await press('Reports');
  await press('Recurrence');
  const report = page.locator('app-rir-report-form');
  await press('Schedule');
  // Pressing "Schedule" on the empty form moves the focus to the first thing that is missing and
  // names it.
  await expect(report.getByRole('button', { name: /^Vehicles/ })).toBeFocused();
  await expect(report).toContainText('Select a vehicle');
  await report.getByRole('button', { name: /^Vehicles/ }).click();
  await page.locator('app-vehicle-sheet').getByRole('treeitem').last().click();
  // The label counts the ticked vehicles, so finding this button proves that the click above has
  // chosen exactly one.
  await press('Select 1 vehicle');
  await report.getByLabel('Report', { exact: true }).selectOption('Alert report');
  await report.getByLabel('Email addresses').fill('office@example.com');
  await report.getByLabel('File').selectOption('PDF');
  await saveInto('/fleettracking/ReportController/SaveRecurrence/', 'Schedule');
  await expect(question).toBeVisible();
  await press('Cancel');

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
  // The list on the page shows the ticket once, although "Send" was pressed twice.
  await expect(page.getByRole('button', { name: 'Lost key' })).toHaveCount(1);
});

test('the app works in a browser whose storage is full, from login to logout', async ({ page, server }) => {
  // Init scripts run before the scripts of the page, so the app meets the full storage from its
  // very first access.
  await page.addInitScript(() => {
    const full = () => {
      throw new DOMException('', 'QuotaExceededError');
    };
    // localStorage and sessionStorage share this prototype, so one patch covers both. Only writing
    // fails, reading still works. The line below makes IndexedDB throw right at the call instead
    // of reporting an error event later.
    Storage.prototype.setItem = full;
    IDBFactory.prototype.open = full;
  });
  await page.goto('/');
  await logIn(page, server.logins[0]);
  await page.getByRole('button', { name: 'Grid view' }).click();
  const vehicles = page.locator('app-vehicle-list').getByRole('listitem');
  await vehicles.nth(2).click();
  await expect(vehicles.nth(2).locator('[aria-current=true]')).toBeVisible();
  await page.getByRole('button', { name: 'Track history', exact: true }).click();
  await expect(page.locator('app-rir-trackhistory')).toContainText('2026-10-20');
  await page.getByRole('button', { name: 'Log out' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByLabel('Company ID')).toBeVisible();
});

test('the vehicle chosen last is the one that shows, whichever answer comes first', async ({ page, signIn }) => {
  await page.clock.setSystemTime(NOW); // with a clock that stands still, the map would not move
  await signIn(page, { user: 'trip.planner' });
  await page.getByRole('button', { name: 'Grid view' }).click();
  const choose = (plate: string) => page.locator('app-gridview-card', { hasText: plate }).click();
  // holds back the requests about vehicle 4821 until everything else has loaded
  const held: Route[] = [];
  await page.route('**/fleettracking/**', async route => {
    const asked = route.request();
    // The vehicle may be named in the address or in the body, so both are searched. A request
    // without a body adds the text "null", which does no harm.
    if (`${asked.url()} ${asked.postData()}`.includes('CRL00002')) held.push(route);
    else await route.continue();
  });
  // Has to come before the next choice. Without a request that is held back, no late answer would
  // exist and the test would prove nothing.
  const isAsked = () => expect.poll(() => held.length).toBeGreaterThan(0);
  const answer = async () => {
    // splice(0) empties the list while handing out its routes, so the next isAsked waits for new
    // requests instead of passing because of old ones.
    for (const route of held.splice(0)) {
      await route.continue();
      // Waits for the whole body, not just the headers. The response is null if the request
      // failed, hence the "?.".
      await (await route.request().response())?.finished();
    }
    // One animation frame gives the page the chance to draw the late answer before the caller
    // reads the text.
    await page.evaluate(() => new Promise(requestAnimationFrame));
  };
  // The empty name stands for the pane that is open at the start, so the first round clicks no
  // button. Each round ends with 1207 chosen, which is the state the next one starts from.
  for (const [pane, part] of [
    ['', 'app-day-alerts li'],
    ['Track History', 'app-trips-card li'],
    ['Trip', 'app-trip-card'],
  ]) {
    if (pane) await page.locator('app-vehicle-function').getByRole('button', { name: pane, exact: true }).click();
    const shown = page.locator(part);
    await expect(shown.first()).toBeVisible();
    // The texts of 1207 before the choice changes. They are the yardstick for both comparisons
    // below.
    const own = await shown.allInnerTexts();
    await choose('4821');
    await isAsked();
    await choose('1207');
    // The newer choice must be on show before the older answers are let go, or they would not be
    // late.
    await expect.poll(() => shown.allInnerTexts()).toEqual(own);
    await answer();
    // Reads once and does not retry: an old answer that has overwritten the newer one must fail
    // here, not get time to disappear.
    expect(await shown.allInnerTexts()).toEqual(own);
  }

  await page.getByRole('button', { name: 'Alerts', exact: true }).click();
  const filter = page.locator('app-alert-filter');
  // Clicking a plate toggles it. The first call ticks 4821; the second clicks 4821 again, which
  // takes it off, and ticks 1207, so that 1207 alone is left.
  const tick = async (...plates: string[]) => {
    await page.locator('app-alerts-tab').getByRole('button', { name: 'Filter', exact: true }).click();
    for (const plate of plates) {
      await filter.getByRole('searchbox').fill(plate);
      await filter.getByText(plate).click();
    }
    await filter.getByRole('button', { name: 'Apply' }).click();
  };
  await tick('4821');
  await isAsked();
  await tick('4821', '1207');
  const alerts = page.locator('app-alerts').getByRole('listitem');
  await expect(alerts.first()).toContainText('1207');
  await answer();
  await expect(alerts.first()).toContainText('1207');
});

test.describe('on a phone', () => {
  test.use(phone);

  test('calls that find the login expired together are answered after one new login', async ({
    page,
    server,
    signIn,
  }) => {
    await signIn(page);
    await expect(page.getByText(String(fleet.length)).first()).toBeVisible();
    // Counts anew at each call, because the log keeps growing while the app runs.
    const logins = () => server.requests.filter(({ path }) => path.endsWith('/login/company')).length;
    // the test has signed in, the app has, and the dashboard has loaded newer settings
    await expect.poll(logins).toBe(3);
    server.expire();
    await page.goto('/#/settings/All');
    await expect(page.locator('app-alert-settings').getByRole('switch').first()).toBeEnabled();
    await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
    // 3 logins before plus 1 shared by the calls of the settings page. A higher number would mean
    // that calls had renewed the login separately.
    expect(logins()).toBe(4);

    // the phone was in a pocket for an hour: the login has expired again, and live data must come back at once
    await page.evaluate(() => document.dispatchEvent(new Event('pause')));
    server.expire();
    // 3,600,000 ms are one hour. The login expires before the jump, while the app is paused, so
    // the app learns of it only after that.
    await page.clock.fastForward(3_600_000);
    await page.evaluate(() => document.dispatchEvent(new Event('resume')));
    // The place in the log of the latest request to an address, or -1 if there was none. Places
    // can be compared to tell which request came later.
    const last = (end: string) => server.requests.findLastIndex(({ path }) => path.endsWith(end));
    await expect.poll(logins).toBe(5);
    // Live data that was asked for before the fifth login would have a lower place in the log, so
    // this only holds once it is asked for again with the new login.
    await expect.poll(() => last('/livetrackingendpoint') > last('/login/company')).toBe(true);
  });
});
