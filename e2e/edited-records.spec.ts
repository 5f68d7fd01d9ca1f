import type { Page, Response } from '@playwright/test';
import { expect, test } from './fixtures';

type Row = Record<string, unknown>;

/** A list with a form, one change in it, and all that this may change in the list's own answer. */
interface List {
  /** A tab of "Manage", or a page, and what to press there. */
  at: string;
  press?: string;
  /** The call that reads the list. */
  call: string;
  /** The row to edit, if not the first. Zones have a button of their own for it. */
  row?: string | RegExp;
  field: string;
  /** What to enter. Without it, the field is a box to tick. */
  value?: string;
  changes: readonly string[];
}

const LISTS: Record<string, readonly List[]> = {
  centralregion: [
    {
      at: 'Vehicles',
      call: 'getVehicleDetails',
      field: 'Fuel capacity',
      value: '61',
      changes: ['fuelTanklit', 'assetInformation'],
    },
    {
      at: 'Users',
      call: 'getAllUserdetails',
      row: 'trip.planner',
      field: 'City',
      value: 'Jeddah',
      changes: ['addressCity'],
    },
    {
      at: 'Drivers',
      call: 'operatorinfo',
      field: 'City',
      value: 'Jeddah',
      changes: ['telNo', 'address2', 'emergencyContactNo'], // phone numbers lose their blanks
    },
    {
      at: 'Devices',
      call: 'getDeviceDetails',
      field: 'Date of purchase',
      value: '14 Oct 2026',
      changes: ['Date of Purchase'],
    },
    { at: 'SIM cards', call: 'getSimCardDetails', field: 'Support number', value: '901', changes: ['supportNo'] },
    { at: 'Maintenance', call: 'maintenancedata', field: 'Description', value: 'New', changes: ['description'] },
    { at: 'Geofence', call: 'getGeoFence', row: /^Edit: /, field: 'Speed limit', value: '60', changes: ['status'] },
    { at: 'Geo-association', call: 'AssociateZone', field: 'On Leave', changes: ['onLeave'] },
    { at: '/maintanence', call: 'maintenancedata', field: 'Description', value: 'Newer', changes: ['description'] },
    {
      at: '/expense-maintenance',
      call: 'getExpense',
      field: 'Description',
      value: 'New',
      changes: ['description', 'createdBy', 'createdDt', 'lastUpdBy', 'lastUpdDt'],
    },
    {
      at: '/tabs/alerts/All',
      press: 'Alert configuration',
      call: 'Alert/DCData',
      row: 'OVERSPEED',
      field: 'km/h',
      value: '123',
      changes: ['Range'],
    },
  ],
  fieldforce: [
    {
      at: 'Employees',
      call: 'getVehicleDetails',
      field: 'Note',
      value: 'New',
      changes: ['Note', 'assetInformation'],
    },
    { at: 'Shifts', call: 'getShiftDetails', field: 'Shift End Time', value: '15:30', changes: ['shiftEndTime'] },
  ],
  cityschool: [
    { at: '/student-details', call: 'getStudent', field: 'Student Name', value: 'Ali', changes: ['studentName'] },
    { at: '/class-table', call: 'getClass', field: 'Tutor', value: 'Huda', changes: ['tutor'] },
    { at: '/parent-table', call: 'parentdetails', field: 'Last Name', value: 'Salem', changes: ['parentLsName'] },
    { at: '/tag-table', call: 'getTag', field: 'Tag Type', value: 'Wristband', changes: ['tagType'] },
    { at: '/gate-table', call: 'getGate', field: 'Location', value: 'Olaya St', changes: ['location'] },
    { at: '/school-enable', call: 'getschooldisabledate', field: 'Reason', value: 'Eid', changes: ['reason'] },
    { at: '/route-trip', call: 'getRoute', field: 'Trip Name', value: 'Morning', changes: ['tripName'] },
  ],
};

/** A list's answer. Some are JSON inside a JSON text, or have a name around the rows. */
function rowsOf(answer: unknown): Row[] {
  if (typeof answer === 'string') return rowsOf(JSON.parse(answer));
  return Array.isArray(answer) ? answer : Object.values(answer as object).flat();
}

/** Changes one field of one record. Returns the names of all values that are different in the list afterwards. */
async function edit(page: Page, { at, press, call, row = '', field, value }: List) {
  const read = async (answer: Response) => rowsOf(await answer.json()).map(each => JSON.stringify(each));
  const isList = (answer: Response) => answer.url().includes(call);
  const first = page.waitForResponse(isList);
  if (at.startsWith('/')) await page.goto(`/#${at}`);
  else await page.getByRole('tab', { name: at, exact: true }).click();
  if (press) await page.getByText(press).click();
  const before = await read(await first);
  if (typeof row === 'string') {
    const list = page.locator('app-register:visible');
    await list.locator('tbody tr').filter({ hasText: row }).first().click();
    await list.getByRole('button', { name: 'Edit', exact: true }).click();
  } else await page.getByRole('button', { name: row }).first().click();
  const form = page.locator('ion-modal');
  if (value) await form.getByLabel(field).fill(value);
  else await form.getByLabel(field).check();
  // a save may read the list, too, before it sends anything
  let after = before;
  page.on('response', async answer => {
    if (isList(answer)) after = await read(answer);
  });
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toHaveCount(0);
  await expect.poll(() => after, at).not.toEqual(before);
  // the server may send a record several times, for example a zone for each of its vehicles
  const old = before.filter(each => !after.includes(each)).map(text => JSON.parse(text) as Row);
  const now = after.filter(each => !before.includes(each)).map(text => JSON.parse(text) as Row);
  expect(now.length, at).toBe(old.length);
  const changed = old.flatMap((was, i) =>
    Object.keys({ ...was, ...now[i] }).filter(key => JSON.stringify(was[key]) !== JSON.stringify(now[i][key])),
  );
  return [...new Set(changed)];
}

for (const [company, lists] of Object.entries(LISTS))
  test(`an edited record keeps all that was not edited: ${company}`, async ({ page, signIn }) => {
    test.slow();
    await signIn(page, { company });
    await page.getByRole('button', { name: 'Manage' }).click();
    for (const list of lists) {
      const changes = await edit(page, list);
      expect.soft(changes.sort(), list.at).toEqual([...list.changes].sort());
    }
  });
