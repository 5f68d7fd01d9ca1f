import { expect, test } from './fixtures';

const SETTINGS = '**/settings.json';
const bases = { web: '/fleettracking', Admin: '/Admin', adminSocket: 'ws://localhost' };

test('a start without usable settings says so, sends nothing, and can be tried again', async ({
  faults,
  page,
  server,
}) => {
  const note = page.getByRole('alert').filter({ hasText: 'The app could not start.' });
  for (const answer of [
    { status: 500 },
    { body: '{ "editions": {}, }' },
    { json: { editions: { default: { mode: 'RIR', ...bases, web: '' } } } },
    { json: { editions: { default: { mode: 'RIR', ...bases } }, origins: 'https://fleet.example.com' } },
  ]) {
    await page.route(SETTINGS, route => route.fulfill(answer));
    await page.goto('/');
    await expect(note, JSON.stringify(answer)).toBeVisible();
    await page.unroute(SETTINGS);
  }
  expect(server.requests.filter(({ path }) => path.includes('/login/'))).toEqual([]);
  expect(faults.splice(0)).toEqual([expect.stringContaining('web'), expect.stringContaining('find')]);
  await page.getByRole('button', { name: 'Load again' }).click();
  await expect(page.getByLabel('Company ID')).toBeVisible();
});

test('the start does not wait for ever for settings, texts and the browser’s store', async ({ page }) => {
  await page.route(SETTINGS, () => undefined);
  await page.goto('/');
  await page.clock.fastForward(10_000);
  await expect(page.getByText('The app could not start.')).toBeVisible();
  await page.unroute(SETTINGS);

  await page.route('**/Lang/en.json', () => undefined);
  await page.addInitScript(() => (IDBFactory.prototype.open = () => ({}) as IDBOpenDBRequest));
  await page.reload();
  await expect(async () => {
    await page.clock.fastForward(5000);
    await expect(page.getByLabel('Company ID')).toBeVisible();
  }).toPass();
});
