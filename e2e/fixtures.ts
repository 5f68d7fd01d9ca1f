import { test as base, devices, expect, type Page } from '@playwright/test';
import type { Account } from '../server/records/accounts';
import { createServer, type TrackingServer } from '../server/app';
import { createService } from '../server/service';
import { FLEET, NOW } from '../server/testing';
import { alerts, fromWallClock, record } from '../server/world';
import { remember } from './restart';
import { nervousFinger } from './twice';

export { expect, NOW };

/** The demo fleet as the app finds it. */
export const fleet = FLEET.map(asset => record(asset, new Date(NOW)));
export const live = (plate: string) => fleet.find(({ plateNo }) => plateNo.startsWith(plate))!;
export const countOf = (status: string) => fleet.filter(vehicle => vehicle.status === status).length;

const { watches } = createService(
  () => new Date(NOW),
  () => {},
);
/** The alerts that the demo fleet has today, or one of its vehicles, the newest first. */
export const alertsOf = (plate = '') =>
  FLEET.filter(({ plateNo }) => plateNo.startsWith(plate))
    .flatMap(asset => alerts(asset, fromWallClock('2026-10-20 00:00:00'), new Date(NOW), watches(asset)))
    .sort((a, b) => (a.timeStamp < b.timeStamp ? 1 : -1));

/** A phone is recognised by its browser's identification and by touch. A small window is not enough. */
const { defaultBrowserType: _, ...pixel } = devices['Pixel 7'];
export const phone = { ...pixel, viewport: { width: 390, height: 844 } };

/** A name with markup, quotes, and the characters that separate parts of lists and addresses. */
export const odd = (name: string) => `<u>${name}</u>&"'/#%+?\\`;

/** Signs in on the login page. */
export async function logIn(page: Page, { company, user, password }: Pick<Account, 'company' | 'user' | 'password'>) {
  await page.getByLabel('Company ID').fill(company);
  await page.getByLabel('Username').fill(user);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'LOGIN' }).click();
}

/** Signs in as a dealer who has customers. */
export async function logInDealer(page: Page, { logins }: TrackingServer) {
  await page.goto('/#/tabs-login/dealarlogin/login');
  await logIn(
    page,
    logins.find(({ role }) => role === 'Dealer')!,
  );
}

/** Signs in as a parent with this phone number. */
export async function logInParent(page: Page, server: TrackingServer, number = server.parents[0]) {
  await page.goto('/#/student-dashboard');
  await page.getByLabel('Phone number').fill(number);
  await page.getByRole('button', { name: 'Send OTP' }).click();
  await expect(page.getByText('Enter your otp')).toBeVisible();
  await page.getByLabel('OTP').fill(server.code(number)!);
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.locator('app-student-dashboard article').first()).toBeVisible();
}

/** Does something whose request reaches the server, but gets no answer. Waits until the app has given up. */
export async function unanswered(page: Page, server: TrackingServer, path: string, act: () => Promise<void>) {
  server.leave(path);
  // the spinner may have gone before `expect` looks again
  const asked = page.evaluate(() => {
    const spins = (seen: () => void) =>
      document.querySelector('ion-loading') ? seen() : requestAnimationFrame(() => spins(seen));
    return new Promise<void>(spins);
  });
  await act();
  await asked;
  await expect(page.locator('ion-loading')).toHaveCount(0);
  server.comeBack();
}

interface Fixtures {
  /** Errors that nobody has caught. A test that provokes errors removes them from this list. */
  faults: string[];
  server: TrackingServer;
  /** Opens the app with a user signed in: the fleet manager of the company `centralregion`, unless another is given. */
  signIn: (page: Page, options?: { company?: string; user?: string; lang?: 'en' | 'ar' }) => Promise<void>;
}

export const test = base.extend<Fixtures>({
  // eslint-disable-next-line no-empty-pattern
  server: async ({}, use) => {
    const server = await createServer({ clock: NOW, client: process.env['CLIENT'] });
    await use(server);
    await server.close();
  },
  baseURL: async ({ server }, use) => use(server.url),
  // eslint-disable-next-line no-empty-pattern
  faults: async ({}, use) => use([]),
  page: async ({ page, faults }, use) => {
    await page.clock.install({ time: NOW });
    page.on('pageerror', error => faults.push(String(error)));
    // most errors reach the app's own handler, which writes them to the console
    page.on('console', message => {
      if (message.text().startsWith('Uncaught')) faults.push(message.text());
    });
    const twice = await nervousFinger(page);
    await use(page);
    expect(twice, 'what was sent twice').toEqual([]);
    expect(faults, 'errors that nobody caught').toEqual([]);
  },
  signIn: async ({ server }, use) => {
    await use(async (page, { company = 'centralregion', user, lang = 'en' } = {}) => {
      const login = server.logins.find(login => login.company === company && (!user || login.user === user))!;
      await remember(page, login, lang);
      await page.goto('/');
      await expect(page).toHaveURL(/tabs|device/);
    });
  },
});
