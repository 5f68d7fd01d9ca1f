/*
 * Signs in two customers in two tabs of one browser context and later a third one in the first
 * tab. Such tabs share localStorage, while each has its own sessionStorage, so data could cross
 * over there. The test collects the requests of the first tab and finally reads its storage,
 * looking for the company names of the others.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { expect, logIn, NOW, test } from './fixtures';

/**
 * Waiting for the address with "tabs" makes sure that the login is complete before the caller goes
 * on.
 */
async function signIn(page: Page, { logins }: TrackingServer, company: string) {
  await logIn(
    page,
    logins.find(login => login.company === company)!,
  );
  await expect(page).toHaveURL(/tabs/);
}

test('two customers in two tabs, or one after the other in the same tab, never see each other’s data', async ({
  page,
  context,
  server,
}) => {
  await page.goto('/');
  await signIn(page, server, 'centralregion');
  const openGrid = async (page: Page) => {
    await page.getByRole('button', { name: 'Grid view' }).click();
    return page.locator('app-gridview-tab');
  };
  await (await openGrid(page)).getByPlaceholder('Plate No').fill('KHB');
  await expect(page.locator('app-vehicle-list').getByText('1207')).toBeVisible();

  const next = await context.newPage();
  // The clock is set before the first navigation, so the app in this tab already starts at that
  // time.
  await next.clock.install({ time: NOW });
  await next.goto('/');
  await signIn(next, server, 'ZOV');
  await expect(await openGrid(next)).toContainText('ATM');

  // each tab keeps its own user
  const asked: string[] = [];
  // The body is recorded along with the address, since a company may be named in either.
  page.on('request', request => asked.push(`${request.url()} ${request.postData()}`));
  await page.getByRole('button', { name: 'Alerts', exact: true }).click();
  await expect(page.locator('app-alert-card').first()).toBeVisible();
  expect(asked.filter(call => call.includes('ZOV'))).toEqual([]);

  await page.getByRole('button', { name: 'Log out' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByLabel('Company ID')).toBeVisible();
  // The logout in the first tab must leave the second one signed in.
  await next.getByRole('button', { name: 'Dashboard' }).click();
  await expect(next.locator('app-dashboard')).toContainText('ATM');

  // Emptied in place, because the request listener keeps pushing into this same array.
  asked.length = 0;
  await signIn(page, server, 'powergen');
  const grid = await openGrid(page);
  await page.locator('app-subscription-alert').getByRole('button', { name: 'OK' }).click();
  await expect(grid.getByRole('listitem').first()).toBeVisible();
  await expect(grid.getByPlaceholder('Plate No')).toHaveValue('');
  await page.getByRole('button', { name: 'Alerts', exact: true }).click();
  await expect(page.locator('app-alerts-tab')).toBeVisible();
  // A minute passes, so that a timer left over from the previous customer would show itself by its
  // request.
  await page.clock.fastForward(60_000);
  expect(asked.filter(call => /centralregion|ZOV/.test(call))).toEqual([]);
  // localStorage is shared with the other tab, where ZOV is still signed in, so that name must not
  // be kept there either.
  const kept = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
  expect(kept).not.toMatch(/centralregion|ZOV/);
});
