import { afterEach, beforeEach, expect, test } from 'vitest';
import { employeeEntries, type EmployeeEntries, employeeRecord, withNames } from '../../src/app/domain/employees';
import { DAY_NAMES } from '../../src/app/domain/week-days';
import type { EmployeeDisplayRow, ShiftRecord } from '../../src/app/interfaces/employees';
import { createServer, type TrackingServer } from '../app';
import { NOW, type Client, signIn } from '../testing';
import { clockText } from '../time';
import { companies, day, hoursDistribution, secondOf, summary } from '../world';

const company = 'fieldforce';
let server: TrackingServer;
let me: Client;

beforeEach(async () => {
  server = await createServer({ clock: NOW });
  me = await signIn(server, 'supervisor');
});
afterEach(() => server.close());

const list = async (): Promise<EmployeeDisplayRow[]> => {
  const asked = { companyId: company, dcName: 'vehicleDisplayForEmpShift' };
  return (await me.json('/VehicleController/getVehicleDetails', asked)).map(withNames);
};
const live = async (vin: string) => (await me.json('/Dashboarddata/dashboard', {})).liveDatas[vin];

/** Saves an employee like the app's form, with these entries. */
async function save(vin: string, typed: Partial<EmployeeEntries>, row?: EmployeeDisplayRow) {
  const lists = {
    managers: await me.json('/user/fleetmanagers'),
    managersOf: await me.json(`/user/vehicleAssociatedFleetmanagers?companyId=${company}`),
    shifts: await me.json('/employe/getShiftDetails', {}),
  };
  const entered = { ...employeeEntries(row, lists), ...typed };
  const sender = { company, user: 'supervisor', admin: true };
  const reply = await me.json(
    `/VehicleController/${row ? 'edit' : 'add'}vehdetails`,
    employeeRecord(entered, { vin, row }, lists, sender),
  );
  return Object.values(reply)[0];
}

test('an edit keeps all other values, and appears in the live data', async () => {
  const [row] = await list();
  expect(await save(row.vin, { name: 'Aisha', zones: ['61', '64'], type: 'Driver' }, row)).toBe('persisted');
  const changed = { EmployeeName: 'Aisha', WorkZone: '61,64', vehiclemodel_model: 'Driver' };
  expect((await list())[0]).toEqual({ ...row, ...changed, assetInformation: '{"debuggingMode":false}' });
  expect(await live(row.vin)).toMatchObject({
    plateNo: `Aisha@,@${row.EmployeeNameArabic}`,
    vehicleModel: 'Driver',
    empDetails: { workZone: '61#North Park,64#Wholesale Market' },
  });
});

test('the groups follow the work zones', async () => {
  const [row] = await list();
  const groupOf = async (vin: string) =>
    (await me.json('/site/getVinGroup', {})).find((each: { vin: string }) => each.vin === vin).Group;
  expect(await groupOf(row.vin)).toBe('North Park');
  for (const [zones, group] of [
    [['61', '64'], 'North Park'],
    [['64'], 'Wholesale Market'],
    [[], null],
  ] as const) {
    expect(await save(row.vin, { zones }, (await list())[0])).toBe('persisted');
    expect(await groupOf(row.vin)).toBe(group);
  }
});

test('somebody new takes a free device, and gives it back when deleted', async () => {
  const vin = await me.text(`/site/generateVin?companyID=${company}`);
  expect(await me.text(`/site/generateVin?companyID=${company}`)).not.toBe(vin);
  const free = () => me.json('/VehicleController/UnUsedDevice', { companyID: company });
  const [{ imeiNo: imei }] = await free();
  const person = { name: 'Mona', nameArabic: 'منى', imei, shifts: ['9'], supervisors: ['sara.otaibi'] };
  expect(await save(vin, { ...person, imei: (await list())[0].DeviceIMEINo! })).toBe('failed');
  expect(await save(vin, person)).toBe('persisted');
  expect((await list())[0]).toMatchObject({ vin, EmployeeName: 'Mona', ShiftName: 'Night watch' });
  expect((await me.json(`/user/vehicleAssociatedFleetmanagers?companyId=${company}`))[vin]).toBe('sara.otaibi');
  expect(await free()).not.toContainEqual({ imeiNo: imei });
  await me.text('/VehicleController/delvehdetails', [{ companyID: company, vin }]);
  expect(await free()).toContainEqual({ imeiNo: imei });
  expect(await live(vin)).toBeUndefined();
});

test('somebody who is added in the grid has no details that nobody entered', async () => {
  const [{ imeiNo }] = await me.json('/VehicleController/UnUsedDevice', { companyID: company });
  const person = { companyID: company, vin: `${company}101`, plateNo: 'Mona', icon: 'EMPLOYEE', imeiNo };
  expect(await me.text('/site/add/vehicle', person)).toBe('persisted');
  const [{ EmployeeName, dateOfPurchase, contactNo, avgSalaryPerHr }] = await list();
  expect([EmployeeName, dateOfPurchase, contactNo, avgSalaryPerHr].filter(Boolean)).toEqual(['Mona']);
});

test('a shift stays while somebody works in it', async () => {
  const shifts = async (): Promise<ShiftRecord[]> => me.json('/employe/getShiftDetails', {});
  const held = (await shifts()).find(({ shiftName }) => shiftName === 'Morning')!; // the first employee works in it
  const free = (await shifts()).at(-1)!;
  const remove = ({ shiftId }: ShiftRecord) => me.text(`/employe/delShiftDetails?id=${shiftId}`, undefined, 'DELETE');
  expect(await remove(held)).toBe('failure');
  expect(await remove(free)).toBe('success');
  const [{ imeiNo }] = await me.json('/VehicleController/UnUsedDevice', { companyID: company });
  const late = { entryPointCheck: 'VAV', vin: 'x1', plateNo: 'Mona', imeiNo, shift: `${free.shiftId},` };
  expect(await me.json('/VehicleController/addvehdetails', late), 'into the deleted shift').toEqual({
    response: 'failed',
  });
  await me.text('/employe/addShiftDetails', { ...held, shiftName: 'Weekday' });
  const names = (await shifts()).map(({ shiftName }) => shiftName);
  expect(names).toContain('Weekday');
  expect(names).not.toContain(free.shiftName);
  expect((await list())[0].ShiftName).toBe('Weekday');
});

test('people work in their shifts, and not on their rest days', async () => {
  const shifts: ShiftRecord[] = await me.json('/employe/getShiftDetails', {});
  const minutes = (clock: string) => Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3, 5));
  const week = [21, 22, 23, 24, 25, 26, 27];
  for (const { vin, ShiftName, RestDay } of (await list()).slice(0, 30)) {
    const { shiftType, shiftStartTime } = shifts.find(({ shiftName }) => shiftName === ShiftName)!;
    const person = companies.get(company)!.vehicles.find(asset => asset.vin === vin)!;
    const free = week.filter(date => day(person, `2026-12-${date}`).segments.every(({ doing }) => doing === 'stop'));
    expect(free.map(date => DAY_NAMES[new Date(`2026-12-${date}`).getUTCDay()])).toEqual([RestDay!.slice(0, -1)]);
    if (shiftType === 'Night') continue;
    for (const date of week.filter(each => !free.includes(each))) {
      const { from } = day(person, `2026-12-${date}`).segments.find(({ doing }) => doing !== 'stop')!;
      const late = from / 60 - minutes(shiftStartTime);
      expect(late > -180 && late < 30, `${vin} ${ShiftName}`).toBe(true);
    }
  }
});

test('the track history tells the same time within and outside the zone as the reports', async () => {
  const date = '2026-10-19';
  const outside: number[] = [];
  const all = companies.get(company)!;
  const asked = `multivins=All&fromDate=${date}&toDate=${date}`;
  const productivity: Record<string, string>[] = await me.json(`/report/empDiscountReport?${asked}`);
  for (const person of all.vehicles) {
    const asked = `vehicleNo=${person.vin}&fromDate=${date}&fromtime=00:00:00&totime=23:59:59`;
    const { trackHistory }: { trackHistory: Record<string, string>[] } = await me.json(`/report/trackReport?${asked}`);
    const timeAs = (status: string) =>
      trackHistory.filter(({ Status }) => Status === status).reduce((sum, each) => sum + secondOf(each['Duration']), 0);
    const { seconds } = summary(person, [date], new Date(NOW));
    expect(Math.abs(timeAs('Working') - seconds.drive)).toBeLessThan(2);
    expect(Math.abs(timeAs('Out_Of_Zone') - seconds.speed - seconds.tow)).toBeLessThan(2);
    const { geoZoneDuration } = productivity.find(({ empName }) => empName === person.plateNo)!;
    expect(geoZoneDuration).toBe(`0:${clockText(seconds.speed + seconds.tow)}`);
    outside.push(seconds.speed + seconds.tow);
    // one stay outside is one row, whether somebody walks or waits there
    const isOut = trackHistory.map(({ Status }) => Status === 'Out_Of_Zone');
    expect(isOut.some((out, i) => out && isOut[i + 1])).toBe(false);
  }
  const away = outside.reduce((sum, seconds) => sum + seconds, 0);
  expect(away).toBeGreaterThan(0);
  const share = away / (all.vehicles.length * 24 * 3600);
  expect(hoursDistribution(all, date, date, 'All', new Date(NOW))['Out_Of_Zone']).toBe(Math.round(share * 1000) / 10);
});
