import type { Page, Request } from '@playwright/test';
import type { Screen } from '../src/app/services/screens';
import { axeFaults, smallTargets } from './axe';
import { expect, logInDealer, logInParent, phone, test } from './fixtures';
import { addressOf, screens } from './screens';

const ADD = /^(Add|إضافة)$/;

/** Two addresses of the screen with many tabs. It has a test of its own below. */
const MANAGE = ['generalform', 'manage-fleet'];

/** The logins that open all screens. Screens for all fleets are opened by one of them only. */
const FLEETS: { who: string; company: string; user?: string; opens: (screen: Screen) => unknown }[] = [
  {
    who: 'a fleet manager',
    company: 'centralregion',
    opens: ({ serves, free, key, name }) => !serves && !free && !key && !MANAGE.includes(name),
  },
  { who: 'an administrator', company: 'centralregion', opens: ({ name }) => MANAGE.includes(name) },
  {
    who: 'a support engineer',
    company: 'centralregion',
    user: 'support.engineer',
    opens: ({ key }) => key === 'Device Debug',
  },
  {
    who: "a school's office",
    company: 'cityschool',
    user: 'school.office',
    opens: ({ key }) => key && key !== 'Device Debug',
  },
  // these companies follow employees, generators or cash machines, and their screens look different
  ...['fieldforce', 'powergen', 'ZOV'].map(company => ({
    who: company,
    company,
    opens: ({ name }: Screen) => ['dashboard', 'gridview', 'mapview', 'detail-view'].includes(name),
  })),
];

/** The scripts that are still loading. Until they have come, the previous screen is in view. */
function scriptsOf(page: Page) {
  const scripts = new Set<Request>();
  page.on('request', request => {
    if (request.resourceType() === 'script') scripts.add(request);
  });
  page.on('requestfinished', request => scripts.delete(request));
  page.on('requestfailed', request => scripts.delete(request));
  return scripts;
}

/** Waits until the screen has its data, and nothing moves. */
async function stands(page: Page, scripts: Set<Request>) {
  const state = () =>
    page.evaluate(() => {
      const moving = document
        .getAnimations()
        .filter(({ playState, effect }) => playState === 'running' && effect?.getTiming().iterations !== Infinity);
      // parts below the visible area load their data when they come into view
      const missing = [...document.querySelectorAll('ion-loading, .bones')].filter(
        each => each.getBoundingClientRect().top < innerHeight,
      );
      return `${moving.length + missing.length} ${document.querySelectorAll('*').length} ${document.body.innerText.length}`;
    });
  let last = '';
  const stood = async () => last === (last = await state()) && last.startsWith('0 ') && !scripts.size;
  await expect.poll(stood, { intervals: [100], timeout: 30_000 }).toBe(true);
}

/** Opens each of these screens with its tabs and its first form. Returns the problems, by place. */
async function walk(page: Page, opens: (screen: Screen) => unknown) {
  const faults: Record<string, string[]> = {};
  const scripts = scriptsOf(page);
  const small = page.viewportSize()!.width < 500 ? smallTargets : () => [];
  const look = async (place: string) => {
    let found: string[] = [];
    // the screen before may still be there at the first look
    for (let looks = 0; looks < 4 && (!looks || found.length); looks++) {
      if (looks) await page.waitForTimeout(looks * 300);
      await stands(page, scripts);
      found = [...(await axeFaults(page)), ...(await small(page))];
    }
    if (found.length) faults[place] = found;
  };
  const seen = new Set<string>();
  for (const address of screens.filter(opens).map(addressOf)) {
    await page.evaluate(hash => void (location.hash = hash), address);
    await look(address);
    // some addresses redirect to another screen
    if (seen.size === seen.add(page.url()).size) continue;
    const tabs = page.getByRole('tab');
    const places = Math.max(await tabs.count(), 1);
    for (let place = 0; place < places; place++) {
      if (place) {
        await tabs.nth(place).click();
        await look(`${address}, tab ${place + 1}`);
      }
      const add = page.getByRole('button', { name: ADD });
      if (!(await add.count())) continue;
      await add.click();
      await expect(page.locator('ion-modal')).toBeVisible();
      await look(`${address}, form ${place + 1}`);
      await page.keyboard.press('Escape');
      await expect(page.locator('ion-modal')).toHaveCount(0);
    }
  }
  return faults;
}

async function turnToArabic(page: Page) {
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'العربية' }).click();
  await page.keyboard.press('Escape');
  await expect(page.locator('ion-menu.show-menu')).toHaveCount(0);
}

// Playwright's trace of each step would take longer than the steps
test.use({ trace: 'off' });

for (const lang of ['en', 'ar'] as const)
  test.describe(lang === 'en' ? 'on a desktop, in English' : 'on a phone, in Arabic', () => {
    if (lang === 'ar') test.use(phone);
    test.slow();

    for (const { who, company, user, opens } of FLEETS)
      test(`everybody can use what ${who} sees`, async ({ page, signIn }) => {
        await signIn(page, { company, user, lang });
        expect(await walk(page, opens)).toEqual({});
      });

    for (const [kind, logIn] of [['dealer', logInDealer] as const, ['parent', logInParent] as const])
      test(`everybody can use what a ${kind} sees`, async ({ page, server }) => {
        await logIn(page, server);
        if (lang === 'ar') await turnToArabic(page);
        // the other pages of parents are about one chosen child
        if (kind === 'parent') await page.locator('article').first().getByRole('button').click();
        expect(await walk(page, ({ serves, free }) => serves === kind && !free)).toEqual({});
      });

    test('everybody can use what is seen without a login', async ({ page }) => {
      await page.addInitScript(`sessionStorage.language ??= '${lang}'`);
      await page.goto('/');
      await expect(page.locator('form')).toBeVisible(); // at the first visit, the page reloads once
      expect(await walk(page, ({ free }) => free)).toEqual({});
    });
  });
