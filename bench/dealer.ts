/*
 * Measures a dealer's session in the browser: signing in, scrolling and filtering the vehicles,
 * then opening and searching the stock. Each measured step goes through `stopwatch`, which traces
 * one action until the page is quiet and appends a row to the shared `rows`. Plain clicks between
 * the steps bring up the next screen. `fillShelf` adds the stock over HTTP, outside the page, and
 * has to finish before the shelf is opened.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { openDealerLogin, type Row, settled, stopwatch } from './browser';

const STOCK = 5000;

/** A dealer with thousands of devices, in stock and in customers' vehicles, signs in and looks through the lists. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'dealer with 5,000 devices: ');

  const { company, user, password } = await openDealerLogin(page, server);
  await settled(page);
  await watch('signing in', async () => {
    await press('LOGIN');
    await page.locator('app-new-dashboard').waitFor();
  });
  await fillShelf(server.url, { companyId: company, userId: user, password, version: 'v2' });
  const assets = page.locator('app-assert-status-list');
  await watch('all vehicles', async () => {
    await page.locator('app-new-dashboard .tile').first().click();
    await assets.locator('app-row-card').first().waitFor();
  });
  await watch('scrolling through them', async () => {
    await assets.locator('app-row-card').first().hover();
    for (let i = 0; i < 100; i++) {
      await page.mouse.wheel(0, 900);
      await page.waitForTimeout(20);
    }
  });
  await watch('those online', () => assets.getByText('Online').click());
  await page.goBack();
  await press('Company');
  const companies = page.locator('app-dealer-companies');
  await companies.locator('app-row-card').first().waitFor();
  // Going back and opening the companies are not measured, so their work must end here, or it
  // would be traced as part of opening the shelf.
  await settled(page);
  await watch('the shelf', async () => {
    await companies.getByText('Devices', { exact: true }).first().click();
    await companies.locator('app-device-cards app-row-card').first().waitFor();
  });
  // Among the numbers that `fillShelf` makes, 0042 occurs in those ending in 000042, 000420 to
  // 000429 and 004200 to 004299, which is 111 devices.
  await watch('searching it', () => companies.getByRole('searchbox').pressSequentially('0042', { delay: 50 }));
  return rows;
}

/** Adds so many devices to the dealer's stock, as an uploaded spreadsheet does. */
async function fillShelf(url: string, login: object) {
  const post = async (path: string, body: object, token = '') => {
    const headers = { authorization: `Bearer ${token}` };
    const sent = { method: 'POST', headers, body: JSON.stringify(body) };
    return (await fetch(`${url}/fleettracking${path}`, sent)).json();
  };
  const { token } = await post('/global/checkAuthenticateDealer', login);
  // Six digits keep the numbers equally long and distinct: 42 becomes 000042, and the IMEI_NO
  // 866000000000042 has 15 digits.
  const number = (n: number) => String(n).padStart(6, '0');
  const devices = Array.from({ length: STOCK }, (_, n) => ({
    IMEI_NO: `866000000${number(n)}`,
    SIM_NO: `899665111${number(n)}`,
    PROVIDER: 'STC',
    MANUFACTURE: 'M1',
    MODEL: 'FMB920',
  }));
  await post('/global/comp/inventory', devices, token);
}
