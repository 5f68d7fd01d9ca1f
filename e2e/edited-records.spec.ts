import type { Page, Response } from '@playwright/test';
import { expect, test } from './fixtures';

type Row = Record<string, unknown>;

/** What somebody enters into a form, and all that this may change in the list's own answer. */
interface Edit {
  field: string;
  /** What to enter. Without it, the field is a box to tick. */
  value?: string;
  changes: readonly string[];
}

/** A list with a form, and what the user changes there. */
interface List extends Edit {
  /** A tab of "Manage", or a page, and what to press there. */
  at: string;
  press?: string;
  /** The element around the list. The screen that is left stays in view for a moment, with a list of its own. */
  screen: string;
  /** The call that reads the list. */
  call: string;
  /** The row to edit, if not the first. Zones have a button of their own for it. */
  row?: string | RegExp;
  /** What a colleague saves while the form is open. */
  other?: Edit;
}

const LISTS: readonly (readonly [company: string, lists: readonly List[]])[] = [
  [
    'centralregion',
    [
      {
        at: 'Vehicles',
        screen: 'app-manage-fleet-table',
        call: 'getVehicleDetails',
        field: 'Fuel capacity',
        value: '61',
        changes: ['fuelTanklit', 'assetInformation'],
        other: { field: 'Vehicle name', value: 'Van', changes: ['vName'] },
      },
      {
        at: 'Users',
        screen: 'app-users',
        call: 'getAllUserdetails',
        row: 'trip.planner',
        field: 'City',
        value: 'Jeddah',
        changes: ['addressCity'],
        other: { field: 'Address Line 1', value: 'Olaya St', changes: ['addressLine1'] },
      },
      {
        at: 'Drivers',
        screen: 'app-operator',
        call: 'operatorinfo',
        field: 'City',
        value: 'Jeddah',
        changes: ['telNo', 'address2', 'emergencyContactNo'],
        other: { field: 'Address Line 1', value: 'Olaya St', changes: ['address'] }, // phone numbers lose their blanks
      },
      {
        at: 'Devices',
        screen: 'app-rir-devices',
        call: 'getDeviceDetails',
        field: 'Date of purchase',
        value: '14 Oct 2026',
        changes: ['Date of Purchase'],
        other: { field: 'Warranty expiry date', value: '14 Oct 2028', changes: ['Warranty Expiry Date'] },
      },
      {
        at: 'SIM cards',
        screen: 'app-rir-sim',
        call: 'getSimCardDetails',
        field: 'Support number',
        value: '901',
        changes: ['supportNo'],
        other: { field: 'Puk code', value: '77', changes: ['pukCode'] },
      },
      {
        at: 'Maintenance',
        screen: 'app-non-moveable-maintenance',
        call: 'maintenancedata',
        field: 'Description',
        value: 'New',
        changes: ['description'],
        other: { field: 'ID number', value: '77', changes: ['subject'] },
      },
    ],
  ],
  [
    'centralregion',
    [
      {
        at: 'Geofence',
        screen: 'app-rir-geofence',
        call: 'getGeoFence',
        row: /^Edit: /,
        field: 'Speed limit',
        value: '60',
        changes: ['status'],
        other: { field: 'Zone name', value: 'Depot', changes: ['zone'] },
      },
      {
        at: 'Geo-association',
        screen: 'app-geofence-association',
        call: 'AssociateZone',
        field: 'On Leave',
        changes: ['onLeave'],
        other: { field: 'On Enter', changes: ['onEnter'] },
      },
      {
        at: '/maintanence',
        screen: 'app-maintanence',
        call: 'maintenancedata',
        field: 'Description',
        value: 'Newer',
        changes: ['description'],
        other: { field: 'ID number', value: '78', changes: ['subject'] },
      },
      {
        at: '/expense-maintenance',
        screen: 'app-expense-maintenance',
        call: 'getExpense',
        field: 'Description',
        value: 'New',
        changes: ['description', 'createdBy', 'createdDt', 'lastUpdBy', 'lastUpdDt'],
        other: { field: 'Price', value: '951', changes: ['price'] },
      },
      {
        at: '/tabs/alerts/All',
        screen: 'app-alert-configuration',
        press: 'Alert configuration',
        call: 'Alert/DCData',
        row: 'OVERSPEED',
        field: 'km/h',
        value: '123',
        changes: ['Range'],
        other: { field: 'Seconds to ignore', value: '33', changes: ['SecondsInIgnore'] },
      },
    ],
  ],
  [
    'fieldforce',
    [
      {
        at: 'Employees',
        screen: 'app-employees',
        call: 'getVehicleDetails',
        field: 'Note',
        value: 'New',
        changes: ['Note', 'assetInformation'],
        other: { field: 'Average Salary per Hour', value: '77', changes: ['avgSalaryPerHr'] },
      },
      {
        at: 'Shifts',
        screen: 'app-shift-details',
        call: 'getShiftDetails',
        field: 'Shift End Time',
        value: '15:30',
        changes: ['shiftEndTime'],
        other: { field: 'Shift Name', value: 'Sunrise', changes: ['shiftName'] },
      },
    ],
  ],
  [
    'cityschool',
    [
      {
        at: '/student-details',
        screen: 'app-student-details',
        call: 'getStudent',
        field: 'Student Name',
        value: 'Ali',
        changes: ['studentName'],
        other: { field: 'Roll No', value: '77', changes: ['rollNo'] },
      },
      {
        at: '/class-table',
        screen: 'app-class-table',
        call: 'getClass',
        field: 'Tutor',
        value: 'Huda',
        changes: ['tutor'],
        other: { field: 'Class Description', value: 'Big', changes: ['classDescription'] },
      },
      {
        at: '/parent-table',
        screen: 'app-parent-table',
        call: 'parentdetails',
        field: 'Last Name',
        value: 'Salem',
        changes: ['parentLsName'],
        other: { field: 'First Name', value: 'Omar', changes: ['parentFsName'] },
      },
      {
        at: '/tag-table',
        screen: 'app-tag-table',
        call: 'getTag',
        field: 'Tag Type',
        value: 'Wristband',
        changes: ['tagType'],
      },
      {
        at: '/gate-table',
        screen: 'app-gate-table',
        call: 'getGate',
        field: 'Location',
        value: 'Olaya St',
        changes: ['location'],
        other: { field: 'Gate Name', value: 'East', changes: ['gateName'] },
      },
      {
        at: '/school-enable',
        screen: 'app-school-enable',
        call: 'getschooldisabledate',
        field: 'Reason',
        value: 'Eid',
        changes: ['reason'],
        other: { field: 'To Date', value: '30 Dec 2026', changes: ['toDate'] },
      },
      {
        at: '/route-trip',
        screen: 'app-route-trip',
        call: 'getRoute?',
        field: 'Trip Name',
        value: 'Morning',
        changes: ['tripName'],
        other: { field: 'Trip End Time', value: '08:15', changes: ['tripEndtime'] },
      },
    ],
  ],
];

/** A list's answer. Some are JSON inside a JSON text, or have a name around the rows. */
function rowsOf(answer: unknown): Row[] {
  if (typeof answer === 'string') return rowsOf(JSON.parse(answer));
  return Array.isArray(answer) ? answer : Object.values(answer as object).flat();
}

const textsOf = async (answer: Response) => rowsOf(await answer.json()).map(each => JSON.stringify(each));

/** Opens the form of a record, and fills in one field. */
async function fill(page: Page, { at, press, screen, row = '' }: List, { field, value }: Edit) {
  if (at.startsWith('/')) await page.goto(`/#${at}`);
  else await page.getByRole('tab', { name: at, exact: true }).click();
  if (press) await page.getByText(press).click();
  const list = page.locator(screen);
  if (typeof row === 'string') {
    // by its role: the grey rows of a list that is loading have none
    await list.locator('tbody').getByRole('row').filter({ hasText: row }).first().click();
    await list.getByRole('button', { name: 'Edit', exact: true }).click();
  } else await list.getByRole('button', { name: row }).first().click();
  const form = page.locator('ion-modal');
  if (value) await form.getByLabel(field).fill(value);
  else await form.getByLabel(field).check();
}

async function save(page: Page) {
  await page.locator('ion-modal').getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

/** The names of all values that differ between two answers. */
function changesOf(before: readonly string[], after: readonly string[]) {
  // the server may send a record several times, for example a zone for each of its vehicles
  const old = before.filter(each => !after.includes(each)).map(text => JSON.parse(text) as Row);
  const now = after.filter(each => !before.includes(each)).map(text => JSON.parse(text) as Row);
  if (now.length !== old.length) return ['another number of rows'];
  const changed = old.flatMap((was, i) =>
    Object.keys({ ...was, ...now[i] }).filter(key => JSON.stringify(was[key]) !== JSON.stringify(now[i][key])),
  );
  return [...new Set(changed)].sort();
}

for (const [company, lists] of LISTS)
  test(`an edited record keeps all that the user has not edited: ${lists.map(({ at }) => at).join(', ')}`, async ({
    page,
    context,
    signIn,
  }) => {
    test.slow();
    const colleague = await context.newPage();
    /** The last answer of each call, as texts. */
    const answers = new Map<string, string[]>();
    page.on('response', async answer => {
      const list = lists.find(({ call }) => answer.url().includes(call));
      if (list) answers.set(list.call, await textsOf(answer));
    });
    for (const each of [page, colleague]) {
      await signIn(each, { company });
      await each.getByRole('button', { name: 'Manage' }).click();
    }
    for (const list of lists) {
      await fill(page, list, list);
      const before = answers.get(list.call)!;
      if (list.other) {
        await fill(colleague, list, list.other);
        await save(colleague);
      }
      await save(page);
      const changes = [...list.changes, ...(list.other?.changes ?? [])];
      await expect.soft
        .poll(() => changesOf(before, answers.get(list.call)!), list.at)
        .toEqual([...new Set(changes)].sort());
    }
  });
