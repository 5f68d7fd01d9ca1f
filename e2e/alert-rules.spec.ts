/*
 * Tests the screen for alert rules from the grid to the request that reaches the server: adding,
 * changing, deleting, changing many at once, and saving after a colleague or after a failure. The
 * helpers find the grid and the editor, and saved reads back what was sent last. The counts in the
 * tests build on the 60 rules that open expects at the start.
 */
import type { Page } from '@playwright/test';
import type { AlertConfigRequest } from '../src/app/interfaces/alert-rules';
import type { TrackingServer } from '../server/app';
import { signIn as signInColleague } from '../server/testing';
import { expectAccessible } from './axe';
import { expect, phone, test } from './fixtures';

const grid = (page: Page) => page.locator('app-alert-configuration');
const rows = (page: Page) => grid(page).locator('tbody tr');
const editor = (page: Page) => page.locator('app-alert-configuration-model');
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/** The button also says for how many vehicles. */
const save = (page: Page) =>
  editor(page)
    .getByRole('button', { name: /^(Save|حفظ)/ })
    .click();

/** The last rule that the app has sent to the server. */
function saved(server: TrackingServer) {
  // Takes the latest request, whoever sent it, and throws if there has been none. So it has to be
  // called after the save has gone through, not right after the click.
  const { mode, addalertJson, multi } = server.requests.filter(({ path }) => path.endsWith('/Alert/add')).at(-1)!
    .body as { mode?: string; addalertJson?: string; multi?: string[] };
  // A request holds either a list of rules, each as JSON text, or a single one; both come out as
  // an array.
  const rules = (multi ?? [addalertJson!]).map(text => JSON.parse(text) as AlertConfigRequest);
  return { mode, rules };
}

async function open(page: Page) {
  await press(page, 'Alerts');
  await page.getByText('Alert configuration').click();
  await expect(grid(page)).toContainText('1 to 15 of 60');
}

test('a rule is added for two vehicles, and changed for one of them', async ({ page, server, signIn }) => {
  await signIn(page);
  await open(page);
  await press(page, 'Add');
  await expect(editor(page).getByRole('radio', { name: 'MOVEMENT' })).toBeFocused();
  await editor(page).getByText('SEATBELT').click();
  await editor(page).getByText('4821').click();
  await editor(page).getByText('2086').click();
  // The limit is still empty, so this save must be refused, and the one after it too, for want of
  // a time.
  await save(page);
  await expect(page.getByText('Please fill the required form')).toBeVisible();
  await editor(page).getByLabel('Limit', { exact: true }).fill('5');
  await editor(page).getByLabel('From').fill('');
  await save(page);
  await expect(editor(page).getByText('Enter a time.')).toBeVisible();
  await expect(editor(page).getByLabel('From')).toBeFocused();
  await editor(page).getByLabel('From').fill('08:00');
  await save(page);
  // 60 rules and one more for each of the two vehicles.
  await expect(grid(page)).toContainText('of 62');
  // Arrays have to agree in length here, so the request carries a single rule although the grid
  // has grown by two.
  expect(saved(server)).toMatchObject({ mode: 'new', rules: [{ alerttype: 'SEATBELT', range: '5' }] });
  // Moves the page's clock instead of waiting. The request then comes in its own time, hence the
  // poll, and there must be just one for both vehicles.
  await page.clock.fastForward(3000);
  const refreshed = () => server.requests.filter(({ path }) => path.endsWith('/api/alerts/config')).length;
  await expect.poll(refreshed).toBe(1);

  await rows(page).filter({ hasText: 'SEATBELT' }).first().click();
  await press(page, 'Edit');
  await editor(page).getByText('4821').click(); // nothing happens: the vehicle of an existing rule can't be changed
  // With force, Playwright skips its checks whether the box itself can be clicked.
  await editor(page).getByLabel('Sat').uncheck({ force: true });
  await save(page);
  await expect(editor(page)).toBeHidden();
  // A day that is off keeps its place as an underscore, so Saturday leaves a mark at the end.
  expect(saved(server).rules).toMatchObject([
    { range: '5', days: 'Sun#Mon#Tue#Wed#Thu#Fri#_', vehicleDatas: [{ plateNo: expect.stringContaining('4821') }] },
  ]);

  // on the last page, the keyboard stays on the button that led there
  const next = page.getByRole('button', { name: 'Next page' });
  await next.focus();
  // With 15 to a page, 62 rules make five pages, and the last holds only two. The loop's rows is a
  // text and hides the helper of that name.
  for (const rows of ['16 to 30', '31 to 45', '46 to 60', '61 to 62']) {
    await page.keyboard.press('Enter');
    await expect(grid(page).locator('app-pager [role=status]')).toContainText(rows);
  }
  await expect(next).toBeFocused();
});

test('all rules of a type are changed at once, and one is deleted', async ({ page, server, signIn }) => {
  await signIn(page);
  await open(page);
  await press(page, 'Multi-edit');
  await editor(page).getByText('OVERSPEED').click();
  await editor(page).getByLabel('Seconds to ignore').fill('30');
  await editor(page).getByRole('searchbox').fill('4977');
  // The search shows other vehicles than those ticked, and must not untick them: four are out of
  // sight, and the button still counts five.
  await expect(editor(page).getByRole('treeitem', { name: 'Also ticked' })).toContainText('4');
  await expect(editor(page).getByRole('button', { name: 'Save' })).toContainText('5 vehicles');
  await editor(page).getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('OVERSPEED, 6 rules');
  // Only the question is tested here. The rules have to stay, as the save below changes them and
  // the last count expects 59.
  await press(page, 'Cancel');
  await save(page);
  await expect(editor(page)).toBeHidden();
  const { rules } = saved(server);
  expect(new Set(rules.map(({ SecondsInIgnore }) => SecondsInIgnore))).toEqual(new Set(['30']));
  // The field that was filled in is now the same in all six rules, while the limits stay as they
  // were, one of 100 among five of 80.
  expect(rules.map(({ range }) => range).sort()).toEqual(['100', '80', '80', '80', '80', '80']);

  await rows(page).filter({ hasText: 'FATIGUE' }).first().click();
  await press(page, 'Delete');
  await press(page, 'Ok');
  await expect(grid(page)).toContainText('of 59');
});

test('a rule that a colleague changes while it is open keeps what only the colleague has changed', async ({
  page,
  server,
  signIn,
}) => {
  const colleague = await signInColleague(server);
  /** The colleague does the same as the user did last, but with another interval. */
  const change = (interval: string) => {
    // Builds on the user's last save, so the user must have saved the rule once before a colleague
    // can change it.
    const [rule] = saved(server).rules;
    return colleague.text('/Alert/add', { mode: 'edit', addalertJson: JSON.stringify({ ...rule, interval }) });
  };
  await signIn(page);
  await open(page);
  const row = rows(page).filter({ hasText: 'IDLE' }).first();
  // What happens meanwhile falls between the user's change and the save, when the editor already
  // holds the older rule.
  const edit = async (day: string, meanwhile = async () => {}) => {
    await row.click();
    await press(page, 'Edit');
    await editor(page).getByText(day, { exact: true }).click();
    await meanwhile();
    await save(page);
    await expect(editor(page)).toBeHidden();
  };
  await edit('Sat');
  await edit('Fri', async () => void (await change('45#Minutes')));
  // The user's save came last and never touched the interval. It must carry the colleague's 45
  // minutes, and both days that the user has switched off.
  expect(saved(server).rules).toMatchObject([{ interval: '45#Minutes', days: 'Sun#Mon#Tue#Wed#Thu#_#_' }]);

  await press(page, 'Multi-edit');
  await editor(page).getByText('IDLE', { exact: true }).click();
  await editor(page).getByText('Mon', { exact: true }).click();
  // The same for many rules at once: the colleague's change comes while the form is open with a
  // day already altered.
  await change('50#Minutes');
  await save(page);
  await expect(editor(page)).toBeHidden();
  // The other rules of this type may have intervals of their own, so it is enough that one has the
  // colleague's.
  expect(saved(server).rules.map(({ interval }) => interval)).toContain('50#Minutes');
});

test.describe('on a phone, in Arabic', () => {
  test.use(phone);

  test('a failed save keeps what was entered', async ({ page, server, signIn }) => {
    await signIn(page, { lang: 'ar' });
    await page.getByRole('link', { name: 'التنبيهات' }).last().click();
    await page.getByText('إعداد التنبيهات').click();
    await press(page, 'إضافة');
    await editor(page).getByRole('button', { name: 'اختر مركبة' }).click();
    const vehicles = page.locator('app-vehicle-sheet');
    // The plate 4821 in Arabic digits, as the page shows it in this language.
    await vehicles.getByText('٤٨٢١').click();
    await vehicles.getByRole('button', { name: /^تحديد/ }).click();
    await expect(vehicles).toHaveCount(0);
    await expect(editor(page).getByRole('button', { name: '٤٨٢١' })).toBeVisible();
    await expectAccessible(page);
    // Only the first save meets this error. The second goes through with nothing entered again,
    // which shows that the form has kept its content.
    server.fail('/fleettracking/Alert/add', { status: 500 });
    await save(page);
    await expect(page.getByText('تعذّر التنفيذ')).toBeVisible();
    await save(page);
    await expect(editor(page)).toBeHidden();
  });
});
