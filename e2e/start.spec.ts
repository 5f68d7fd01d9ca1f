/*
 * Tests the start of the app when something it needs is bad, late or missing. Requests are caught
 * in the browser and answered badly, left hanging, or held back until the test lets them go.
 * Nobody signs in here: the field Company ID is the sign that a start has succeeded.
 */
import { expect, phone, test } from './fixtures';

const SETTINGS = '**/settings.json';
const bases = { web: '/fleettracking', Admin: '/Admin', adminSocket: 'ws://localhost' };

test('a start without usable settings says so, sends nothing, and can be tried again', async ({
  faults,
  page,
  server,
}) => {
  const note = page.getByRole('alert').filter({ hasText: 'The app could not start.' });
  // Four unusable answers: an error status, JSON broken by a trailing comma, an edition with an
  // empty web address, and origins given as one text. In the third, web comes after the spread, so
  // the empty text wins over the one in bases.
  for (const answer of [
    { status: 500 },
    { body: '{ "editions": {}, }' },
    { json: { editions: { default: { mode: 'RIR', ...bases, web: '' } } } },
    { json: { editions: { default: { mode: 'RIR', ...bases } }, origins: 'https://fleet.example.com' } },
  ]) {
    await page.route(SETTINGS, route => route.fulfill(answer));
    await page.goto('/');
    await expect(note, JSON.stringify(answer)).toBeVisible();
    // Taken away after each round, so that Load again below reaches the real settings.
    await page.unroute(SETTINGS);
  }
  expect(server.requests.filter(({ path }) => path.includes('/login/'))).toEqual([]);
  // splice empties the list while reading it. Of the four answers only the empty web address may
  // leave a fault.
  expect(faults.splice(0)).toEqual([expect.stringContaining('web')]);
  await page.getByRole('button', { name: 'Load again' }).click();
  await expect(page.getByLabel('Company ID')).toBeVisible();
});

test('the start does not wait for ever for settings, texts and the browser’s store', async ({ page }) => {
  // A handler that does nothing leaves the request open for ever, so only the app's own time limit
  // can end the wait.
  await page.route(SETTINGS, () => undefined);
  await page.goto('/');
  await page.clock.fastForward(10_000);
  await expect(page.getByText('The app could not start.')).toBeVisible();
  await page.unroute(SETTINGS);

  await page.route('**/Lang/en.json*', () => undefined);
  // This open returns an object that never fires an event, like a store that hangs. Init scripts
  // run ahead of the page's own, from the next load on, hence the reload after it.
  await page.addInitScript(() => (IDBFactory.prototype.open = () => ({}) as IDBOpenDBRequest));
  await page.reload();
  // One wait may begin only when another has ended, and a single jump would miss a timer not yet
  // set. Each try therefore moves the clock on by five more seconds.
  await expect(async () => {
    await page.clock.fastForward(5000);
    await expect(page.getByLabel('Company ID')).toBeVisible();
  }).toPass();
});

for (const [name, device] of Object.entries({ 'a desktop': {}, 'a phone': phone }))
  test.describe(`on ${name}`, () => {
    test.use(device);

    test('logo and card are in their places before the app has loaded', async ({ page }) => {
      const boxes = () =>
        page.evaluate(() =>
          ['section', 'img'].map(part =>
            JSON.stringify(document.querySelector(`main ${part}`)!.getBoundingClientRect()),
          ),
        );
      let come = () => {};
      // come becomes the promise's resolve; until it is called, each script that isApp matches
      // waits.
      const held = new Promise<void>(resolve => (come = resolve));
      let asked = false;
      page.on('request', request => (asked ||= request.url().endsWith('/settings.json')));
      // the settings are requested before the page is drawn. All scripts that follow belong to the app
      const isApp = (url: URL) => url.pathname.endsWith('.js') && (asked || url.pathname.includes('/start-'));
      await page.route(isApp, route => held.then(() => route.continue()));
      // The default would wait for the load event, which the held scripts delay, and come would
      // never be reached.
      await page.goto('/', { waitUntil: 'commit' });
      await expect(page.locator('#way-in img')).toBeVisible();
      const before = await boxes();
      come();
      await expect(page.getByLabel('Company ID')).toBeVisible();
      // The early picture must be gone before measuring again, or it would be compared with
      // itself.
      await expect(page.locator('#way-in')).toHaveCount(0);
      expect(await boxes()).toEqual(before);
    });
  });
