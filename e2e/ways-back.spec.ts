import type { Page } from '@playwright/test';
import { expect, logInDealer, phone, test } from './fixtures';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const choose = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'Menu' }).getByRole('button', { name, exact: true }).click();
/** Each of these tests opens many pages. */
test.beforeEach(() => test.slow());

const follow = (page: Page, address: string) => page.evaluate(hash => void (location.hash = hash), address);
/** Waits until only the page with this title is visible. */
const arrive = (page: Page, title: string) => expect(page.locator('h1:visible')).toHaveText([title]);

test('a list that is open over a page closes when the page is left, also the second time', async ({ page, signIn }) => {
  await signIn(page);
  await arrive(page, 'Dashboard');
  for (const [name, title] of [
    ['Profile', 'Profile'],
    ['Support', 'TICKETS'],
  ])
    for (let time = 0; time < 2; time++) {
      await press(page, 'Account');
      await press(page, name);
      await arrive(page, title);
      await expect(page.locator('.cdk-overlay-container > *')).toHaveCount(0);
      await choose(page, 'Dashboard');
      await arrive(page, 'Dashboard');
    }

  // a list that is not part of its page in the document
  for (let time = 0; time < 2; time++) {
    await choose(page, 'Manage');
    await arrive(page, 'Manage');
    await page.getByRole('columnheader', { name: 'Plate No' }).getByRole('button', { name: 'Filter' }).click();
    await expect(page.locator('app-column-filter')).toBeVisible();
    await choose(page, 'Dashboard');
    await arrive(page, 'Dashboard');
    await expect(page.locator('app-column-filter')).toHaveCount(0);
  }
});

test('Back leads to the address that was left, also after a reload', async ({ page, signIn }) => {
  await signIn(page);
  for (const title of ['Settings', 'Reports']) {
    await choose(page, title);
    await arrive(page, title);
    const left = page.url();
    await press(page, 'Account');
    await press(page, 'Profile');
    await arrive(page, 'Profile');
    if (title === 'Reports') await page.reload();
    await press(page, 'Back');
    await arrive(page, title);
    await expect(page).toHaveURL(left);
  }

  // the app begins with this address, so there is no page before it
  await page.goto('/settings.json');
  await page.goto('/#/asset-info');
  await press(page, 'Back');
  await arrive(page, 'Detail View');
  await press(page, 'Back');
  await arrive(page, 'Grid view');
});

test('a dealer comes back to the list of devices', async ({ page, server }) => {
  await logInDealer(page, server);
  await page.getByRole('button', { name: 'Online' }).click();
  await arrive(page, 'Devices');
  const left = page.url();
  await choose(page, 'Company creation');
  await arrive(page, 'Company');
  await press(page, 'Back');
  await arrive(page, 'Devices');
  await expect(page).toHaveURL(left);
});

test('a followed address waits until an open form may be left', async ({ page, signIn }) => {
  await signIn(page);
  await choose(page, 'Manage');
  await page.getByRole('tab', { name: 'Drivers' }).click();
  await page.getByRole('columnheader', { name: 'Operator Name' }).waitFor(); // the tab before has an "Add", too
  await press(page, 'Add');
  const form = page.locator('ion-modal');
  const field = form.getByRole('textbox').first();
  await field.fill('Salem');
  await follow(page, '/maintanence');
  await press(page, 'Stay');
  await expect(page.getByText('Leave without saving?')).toBeHidden();
  await expect(page).toHaveURL(/generalform$/);
  await arrive(page, 'Manage');
  await expect(field).toHaveValue('Salem');

  await follow(page, '/maintanence');
  await press(page, 'Leave');
  await expect(form).toHaveCount(0);
  await arrive(page, 'Maintenance');
  await press(page, 'Account');
  await expect(page.getByText('User ID')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use(phone);

  test('Back also closes panels on the first page', async ({ page, signIn }) => {
    await signIn(page);
    const drawer = page.locator('ion-menu.show-menu');
    for (let time = 0; time < 2; time++) {
      await press(page, 'Menu');
      await drawer.getByRole('button', { name: 'Dashboard' }).hover(); // waits until the drawer has stopped moving
      await page.goBack();
      await expect(drawer).toHaveCount(0);
      await expect(page).toHaveURL(/dashboard$/);
    }
    await page.goBack(); // the second step back leaves the page
    await expect(page).toHaveURL(/settings\.json$/);
  });

  test('whoever stays in a filled form stays on its page, however slow the browser is', async ({ page, signIn }) => {
    // the browser returns to the page's address only after the question has opened
    await page.addInitScript(() => {
      const go = history.go.bind(history);
      history.go = steps => void setTimeout(go, 500, steps);
    });
    await signIn(page);
    for (const [add, address] of [
      ['Add asset', /gridview/],
      ['Add', /generalform/],
    ] as const) {
      if (add === 'Add asset') await page.getByRole('link', { name: 'Grid' }).click();
      else {
        await press(page, 'Menu');
        await page.locator('ion-menu').getByRole('button', { name: 'Manage', exact: true }).click();
      }
      await press(page, add);
      const form = page.locator('ion-modal');
      const field = form.locator('input[type=text], input:not([type])').first();
      await field.fill('35971');
      for (let time = 0; time < 2; time++) {
        await page.goBack();
        await press(page, 'Stay');
        await expect(page.getByText('Leave without saving?')).toBeHidden();
        await expect(page).toHaveURL(address);
        await expect(field).toHaveValue('35971');
      }
      await page.goBack();
      await press(page, 'Leave');
      await expect(form).toHaveCount(0);
      await expect(page).toHaveURL(address);
      await page.goBack();
      await arrive(page, 'Dashboard');
    }
  });

  test('a reload keeps the language of whoever is signed in', async ({ page, signIn }) => {
    await signIn(page);
    await press(page, 'Menu');
    await press(page, 'العربية');
    await expect(page.locator('html')).toHaveAttribute('lang', 'ar');
    await page.reload();
    await arrive(page, 'الرئيسية');
  });

  test('the menu gives way to who is quicker than it, or swipes it only half in', async ({ page, signIn }) => {
    await signIn(page);
    const drawer = page.locator('ion-menu.show-menu');
    await page.getByRole('link', { name: 'Grid' }).click();
    await expect(page).toHaveURL(/gridview/);

    const touch = await page.context().newCDPSession(page);
    const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...xs: number[]) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints: xs.map(x => ({ x, y: 500 })) });
    await finger('touchStart', 5);
    for (const x of [30, 60, 60, 30, 5]) {
      await page.waitForTimeout(150); // a finger without speed: a quick one opens the menu wherever it lets go
      await finger('touchMove', x);
    }
    await finger('touchEnd');
    await expect(drawer).toHaveCount(0);
    await page.goBack();
    await expect(page).toHaveURL(/dashboard$/);

    /** Opens the menu, and does something while it still slides in. */
    const hurry = async (act: string) => {
      const acted = page.evaluate(`new Promise(done =>
        addEventListener('ionWillOpen', () => setTimeout(() => done(void ${act})), { once: true }))`);
      await press(page, 'Menu');
      await acted;
    };
    await hurry('history.back()');
    await expect(drawer).toHaveCount(0);
    await expect(page).toHaveURL(/dashboard$/);
    await hurry(`document.querySelector('ion-menu .on-ink button:nth-of-type(6)').click()`);
    await arrive(page, 'Settings');
    await expect(drawer).toHaveCount(0);
  });
});
