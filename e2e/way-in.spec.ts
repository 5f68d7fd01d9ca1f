/*
 * Covers the ways into the app and out of it: the login page with its kinds of login, logout, an
 * expired session, a remembered login, share links and the phone's back button. The signIn fixture
 * is replaced here, so tests that use it pass through the real form; others fill in the form
 * themselves because the form is their subject. Many checks concern the browser's history: going
 * back has to close a question or drawer first and must not bring back a page that was left by
 * logging out.
 */
import { expectAccessible } from './axe';
import { expect, fleet, phone, test as base } from './fixtures';

/** In this file, users sign in on the login page. */
const test = base.extend({
  // Hands the tests a function instead of signing in by itself, so each test decides when it
  // happens and on which page. It returns once the address shows the tabs, which means that the
  // login has been accepted.
  signIn: async ({ server: { logins } }, use) => {
    await use(async page => {
      await page.goto('/');
      await page.getByLabel('Company ID').fill(logins[0].company);
      await page.getByLabel('Username').fill(logins[0].user);
      await page.getByLabel('Password', { exact: true }).fill(logins[0].password);
      await page.getByRole('button', { name: 'LOGIN' }).click();
      await expect(page).toHaveURL(/tabs/);
    });
  },
});

// a laptop with a touch screen counts as a desktop
test.use({ hasTouch: true });

const ASK = 'Are you sure you want to logout from centralregion login';

test('a login opens the dashboard, and the menu shows what the server grants', async ({ page, signIn }) => {
  await signIn(page);
  await expect(page).toHaveURL(/#\/tabs\/members\/dashboard$/);
  const menu = page.getByRole('navigation', { name: 'Menu' });
  await expect(menu.getByRole('button').first()).toHaveText('Dashboard');
  await expect(menu.getByRole('button', { name: 'Dashboard' })).toHaveAttribute('aria-current', 'page');
  await expect(menu.getByRole('button').last()).toHaveText('Log out');

  // Switches the language in the running app: the direction of the page and the names of the
  // buttons have to change without a reload.
  await page.getByRole('button', { name: 'العربية' }).click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(page.getByRole('button', { name: 'تسجيل الخروج' })).toBeVisible();
});

test('the arrow keys lead from one kind of login to the next', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByLabel('Company ID')).toBeFocused();
  // Steps back from the first field to the row of login kinds. From there, two arrow keys lead
  // past the middle one to the one that asks for a phone number.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('ArrowRight');
  // Checked while the middle kind is chosen, which offers no help with a forgotten password.
  await expect(page.getByText(/forgot/i)).toHaveCount(0);
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Tab');
  await expect(page.getByLabel('Phone number')).toBeFocused();
});

test('a wrong password and a server that is away are told apart', async ({ page, server }) => {
  await page.goto('/');
  await page.getByLabel('Company ID').fill(' centralregion ');
  await page.getByLabel('Username').fill('fleet.manager');
  await page.getByRole('button', { name: 'LOGIN' }).click();
  await expect(page.getByText('Enter the password')).toBeVisible();
  await expectAccessible(page);
  // The focus must have moved to the empty field, because the next step types without clicking on
  // it.
  await expect(page.getByLabel('Password', { exact: true })).toBeFocused();

  await page.keyboard.type('a guess');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Invalid credential')).toBeVisible();

  // The same password is sent again, so only the state of the server differs. The message must not
  // blame the password now.
  server.fail('/fleettracking/login/company', { status: 503 });
  await page.keyboard.press('Enter');
  await expect(page.getByText('The server cannot be reached.')).toBeVisible();
});

test('after a logout, late answers bring nothing of the fleet back', async ({ page, server, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Grid view' }).click();
  await expect(page).toHaveURL(/gridview/);
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText(ASK)).toBeVisible();
  await page.goBack(); // closes the question, but stays on the page
  await expect(page.getByText(ASK)).toBeHidden();
  await expect(page).toHaveURL(/gridview/);

  await page.goto('/#/list'); // an address that is typed opens its page
  await expect(page.getByText('Item 10')).toBeVisible();
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText(ASK)).toBeVisible();
  await page.goBack();
  await expect(page.getByText(ASK)).toBeHidden();
  await expect(page).toHaveURL(/list$/);
  await page.goto('/#/nowhere');
  await expect(page.getByText('There is no page at this address.')).toBeVisible();
  // An unknown address shows a message, but the address and the page that was open stay.
  await expect(page).toHaveURL(/list$/);
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByText(ASK)).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByLabel('Company ID')).toBeVisible();
  // Three questions were opened, two of them were closed by going back. Only the one answered with
  // "Ok" may have reached the server.
  expect(server.requests.filter(({ path }) => path.endsWith('/login/logOut'))).toHaveLength(1);

  // The history still holds pages of the fleet, but after the logout going back must end at the
  // login page.
  await page.goBack();
  await expect(page.getByLabel('Company ID')).toBeVisible();
  await expect(page.getByRole('navigation')).toBeHidden();
  // Puts the contents of both storages into one text, so the name of the company is found wherever
  // it might have been left.
  const kept = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
  expect(kept).not.toContain('centralregion');
});

test('the app asks for new alerts regularly, and an expired session leads to the login page', async ({
  page,
  context,
  server,
  signIn,
}) => {
  await context.grantPermissions(['notifications']);
  const polls = () => server.requests.filter(({ path }) => path.endsWith('/alert/mobileAlert'));
  await signIn(page);
  // Repeats the jump of 30 seconds until a request is in the log. The first one may come before
  // the app has started its timer or before the request has arrived.
  await expect(async () => {
    await page.clock.fastForward(30_000);
    expect(polls().length).toBeGreaterThan(0);
  }).toPass();

  // The user does nothing here. The next regular request, 30 seconds later, is what finds the
  // session expired.
  server.expire();
  await page.clock.fastForward(30_000);
  await expect(page.getByText('The user session was timeout, Kindly logout the window')).toBeVisible();
  await page.getByRole('button', { name: 'logout' }).click();
  await expect(page.getByLabel('Company ID')).toBeVisible();
});

test('a remembered login is filled in the next time, in the language that was used last', async ({ page, server }) => {
  const { company, user, password } = server.logins[0];
  await page.goto('/');
  await page.getByLabel('Company ID').fill(company);
  await page.getByLabel('Username').fill(user);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByText('Remember me').click();
  await page.keyboard.press('Enter');
  await expect(page.locator('app-tabs-login')).toHaveCount(0); // the login page has such a button, too
  await page.getByRole('button', { name: 'العربية' }).click();
  await page.getByRole('button', { name: 'تسجيل الخروج' }).click();
  await page.getByRole('button', { name: 'موافق' }).click();
  // The label is in Arabic, so this checks the language and the remembered name at once.
  await expect(page.getByLabel('اسم المستخدم')).toHaveValue(user);
  // Loads everything anew, so the name and the language must come from what was kept in the
  // browser, not from memory.
  await page.reload();
  await expect(page.getByLabel('اسم المستخدم')).toHaveValue(user);
});

test('a share link shows its vehicle without a login', async ({ page }) => {
  await page.goto('/#/tracking/demo');
  await expect(page.locator('app-plate').first()).toBeVisible();
  await expectAccessible(page);
  await expect(page.getByRole('navigation')).toBeHidden();

  // an address that is typed into the open page counts like a new start
  await page.goto('/#/tracking/unknown');
  await expect(page.getByText('Invalid URL...')).toBeVisible();
  // Having opened a share link does not count as a login, so a page for members leads to the login
  // form.
  await page.goto('/#/tabs/members/dashboard');
  await expect(page.getByLabel('Company ID')).toBeVisible();

  await page.goto('/#/student-dashboard');
  await page.goto('/#/tracking/demo');
  await expect(page.locator('app-plate').first()).toBeVisible();
  // The page before the link was the student dashboard, which without a login shows the form with
  // the phone number.
  await page.goBack();
  await expect(page.getByLabel('Phone number')).toBeVisible();
});

test('a share link opens beside the page of whoever is signed in', async ({ page, context, signIn }) => {
  await signIn(page);
  await page.goto('/#/tracking/demo');
  // The link is not opened in place of the dashboard. The user is asked first, and going back
  // closes that question.
  await expect(page.getByRole('button', { name: 'Open the link' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Open the link' })).toBeHidden();
  await expect(page).toHaveURL(/dashboard$/);
  await page.goto('/#/tracking/demo');
  // Starts waiting before the click, or the new tab could open unnoticed.
  const beside = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Open the link' }).click();
  await expect((await beside).locator('app-linked-period')).toBeVisible();
  await expect(page).toHaveURL(/dashboard$/);
  await page.getByRole('button', { name: 'Grid view' }).click();
  // The first tab is still signed in and shows the whole fleet while the link is open beside it.
  await expect(page.getByRole('button', { name: `${fleet.length} Total` })).toBeVisible();
});

test.describe('on a phone', () => {
  test.use(phone);

  test('tabs and drawer lead on, and a restart needs no password', async ({ page, signIn }) => {
    await signIn(page);
    await page.getByRole('link', { name: 'Grid' }).click();
    await expect(page).toHaveURL(/gridview\/All$/);
    const grid = page.locator('app-gridview-tab');
    const dashboard = page.getByRole('navigation', { name: 'Menu' }).getByRole('button', { name: 'Dashboard' });
    // Each button is paired with something inside the panel that it opens, whose visibility tells
    // whether the panel is open.
    for (const [name, inside] of [
      ['Account', page.getByRole('button', { name: 'Profile' })],
      ['Menu', dashboard],
    ] as const) {
      await grid.getByRole('button', { name }).click();
      await inside.hover(); // waits until the button has stopped moving
      // Going back must close the panel and use up only that step, so the address stays on the
      // grid.
      await page.goBack();
      await expect(inside).toBeHidden();
      await expect(page).toHaveURL(/gridview\/All$/);
    }
    await grid.getByRole('button', { name: 'Menu' }).click();
    await dashboard.hover(); // waits until the drawer has stopped moving
    await expectAccessible(page);
    await dashboard.click();
    await expect(page.getByRole('link', { name: 'Dashboard' })).toHaveAttribute('aria-current', 'page');

    // Stands for a restart of the app: the login has to be taken from what the browser has kept.
    await page.reload();
    await expect(page.getByText(String(fleet.length)).first()).toBeVisible();
    await expect(page.getByRole('link', { name: 'Dashboard' })).toBeVisible();
  });

  test('the back button asks once before it leaves the app', async ({ page, signIn }) => {
    // Ionic reads this setting when it starts, so it has to be there before the app's own scripts
    // run. It turns on the handling of the back button, which a plain browser does not have.
    await page.addInitScript('Ionic = { config: { hardwareBackButton: true } }');
    await signIn(page);
    await expect(page.getByText(String(fleet.length)).first()).toBeVisible();
    const question = page.getByText('Are you sure? You want to exit!');
    // The second press comes while the question is still open. If it opened another one, the text
    // would match twice and the check would fail.
    for (let press = 0; press < 2; press++) {
      await page.evaluate(() => void document.dispatchEvent(new Event('backbutton')));
      await expect(question).toBeVisible();
    }
    await page.getByRole('button', { name: 'Cancel' }).click();
    await expect(question).toBeHidden();
  });
});
