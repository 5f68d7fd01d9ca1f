/*
 * Exercises the alert rules through the server's HTTP calls: who sees and deletes them, when a
 * rule counts as the same one, and which alerts it raises as time passes. `enter` signs a user in
 * and wraps the calls in helpers that pack the requests and parse the text answers. Tests of
 * alerts save a rule first, then move the server's clock forward and only then read the alerts.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { AlertConfigRequest, AlertConfigRow } from '../../src/app/interfaces/alert-rules';
import type { VehicleAlert } from '../../src/app/interfaces/alerts';
import { createServer, type TrackingServer } from '../app';
import { FLEET, NOW, signIn } from '../testing';
import { day, secondOf } from '../world';

const COMPANY = 'centralregion';
let server: TrackingServer;

// Each test gets its own server, because the tests delete rules and move the clock, while counts
// such as the 60 rules hold only for the initial state.
beforeEach(async () => {
  server = await createServer({ clock: NOW });
});
afterEach(() => server.close());

async function enter(name?: string) {
  const { text } = await signIn(server, name);
  return {
    text,
    types: async () => (JSON.parse(await text('/alert/getAlertConfig', {})) as { alerts: string }).alerts,
    // The default lists ten types, and SOS is not among them, so a test about SOS must ask for it
    // by name. An empty answer is read as an empty list, since JSON.parse would throw on it.
    rows: async (type = 'MOVEMENT,OVERSPEED,IDLE,STOP,TOWED,POWERCUT,OPTIME,FATIGUE,FUEL MAX THRESHOLD,TEMPERATURE1') =>
      JSON.parse((await text('/Alert/DCData', { compId: COMPANY, Where: type })) || '[]') as AlertConfigRow[],
    // The rule travels as JSON text inside the record. The company comes first in the spread, so a
    // test could override it.
    save: (rule: Partial<AlertConfigRequest>, mode = 'new') =>
      text('/Alert/add', { mode, addalertJson: JSON.stringify({ companyId: COMPANY, ...rule }) }),
  };
}

test('rules are listed for an administrator in full, for others their own, and each can be deleted by its owner', async () => {
  const manager = await enter();
  const planner = await enter('trip.planner');
  const all = await manager.rows();
  expect(all).toHaveLength(60);
  expect(new Set(all.map(row => row.alertType)).size).toBe(10);
  expect(new Set((await planner.rows()).map(row => row.User))).toEqual(new Set(['trip.planner']));

  // Takes a rule of a third user, so that neither the planner nor the manager owns it.
  const { alertType, User, 'Vehicle Details': alertVin } = all.find(row => row.User === 'night.desk')!;
  const request = { companyId: COMPANY, alertType, alertVin, userId: User };
  // The planner's request changes nothing and the count stays at 60. The very same request from
  // the manager, who is an administrator, then removes one rule.
  await planner.text('/Alert/delete', request);
  expect(await manager.rows()).toHaveLength(60);
  await manager.text('/Alert/delete', request);
  expect(await manager.rows()).toHaveLength(59);

  // One request can delete the rules of several vehicles: their ids are strung together, each
  // followed by a comma.
  const vins = (await manager.rows('IDLE')).map(row => `${row['Vehicle Details']},`).join('');
  await manager.text('/Alert/delete', { ...request, alertType: 'IDLE', alertVin: vins, userId: 'fleet.manager' });
  expect(await manager.rows('IDLE')).toEqual([]);
});

test('a rule can’t be added twice, and a change finds the old one, unless it was deleted', async () => {
  const { rows, save, text } = await enter();
  const rule = { alerttype: 'SOS', userId: 'fleet.manager', range: '1', time: '0:00_23:59', days: 'Sun#_#_#_#_#_#_' };
  const vehicleDatas = [{ vin: 'CRL00007', plateNo: 'any' }];
  expect(await save({ ...rule, vehicleDatas, interval: '2#Hours', status: '1' })).toBe('persisted');
  // Interval and status are left out here and the rule is still refused, so they don't make it a
  // different rule.
  expect(await save({ ...rule, vehicleDatas })).toBe('Alerts Already Exits,Not persisted');
  // Carries the days as they were before the change, since the new days alone would not lead to
  // the old rule.
  const oldValue = JSON.stringify({ days: rule.days, macIp: '' });
  const change = {
    ...rule,
    vehicleDatas,
    days: '_#Mon#_#_#_#_#_',
    oldValue,
    interval: '5#Minutes',
    status: '0',
  } as const;
  // the answer may get lost: then the same change comes again
  for (let i = 0; i < 2; i++) expect(await save(change, 'edit')).toBe('persisted');
  // A single row shows that the change replaced the rule, although it was sent twice. Monday alone
  // reads back as Day 32, and status '0' as Unsubscribed.
  expect(await rows('SOS')).toMatchObject([{ Day: 32, 'Interval (Minutes)': 5, Status: 'Unsubscribed' }]);

  await text('/Alert/delete', { companyId: COMPANY, alertType: 'SOS', alertVin: 'CRL00007', userId: rule.userId });
  // Editing a deleted rule is answered with a message and must not bring the rule back, which the
  // empty list confirms.
  expect(await save(change, 'edit')).toContain('Rule deleted');
  expect(await rows('SOS')).toEqual([]);
});

test('a type that is switched on for all vehicles leaves no two equal rules', async () => {
  const { rows, text } = await enter();
  // Joins the five fields by which two rules count as equal here: vehicle, user, range, time and
  // days.
  const keys = async () =>
    (await rows('OVERSPEED')).map(row => [row['Vehicle Details'], row.User, row.Range, row.Time, row.Day].join());
  expect(await keys()).toHaveLength(6); // one vehicle has two, with different limits
  // Built from all six rows, so the vehicle with two rules is listed twice. Once both get the same
  // limit of 90 they could become equal, which is the case this test is after.
  const vehicleDatas = (await rows('OVERSPEED')).map(row => ({ vin: row['Vehicle Details'], plateNo: '' }));
  const request = { companyId: COMPANY, userId: 'fleet.manager', alerttype: 'OVERSPEED', range: '90', status: '1' };
  await text('/alert/automate/alertconfig', { ...request, vehicleDatas });
  // A set drops repeated keys, so equal sizes mean that no two rules are alike, however many there
  // are.
  expect(new Set(await keys()).size).toBe((await keys()).length);
});

test('a rule raises alerts from the drive during which it was made, after each interval, and none once it is off', async () => {
  const { save, text } = await enter();
  // The vehicle sought below must already be driving at this moment and go on for more than 1200
  // seconds. That is as long as the clock is advanced later, so it is under way during the whole
  // wait.
  const second = secondOf('10:42:07');
  // on its way for the next twenty minutes
  const { vin } = FLEET.find(asset =>
    day(asset, '2026-10-20').segments.some(
      ({ doing, from, to }) => doing === 'drive' && from < second && to > second + 1200,
    ),
  )!;
  const times = async () => {
    const period = { vin, fromDate: '2026-10-20 10:42:08', toDate: '2026-10-20 23:59:59', alertType: 'OVERSPEED' };
    const all = JSON.parse(await text('/alert/mobileAlert', period)) as VehicleAlert[];
    // The answer has the newest alert first; reversing it puts the oldest first, so the gaps
    // computed below are positive.
    return all.map(({ timeStamp }) => Date.parse(timeStamp)).reverse();
  };
  const speeding = {
    alerttype: 'OVERSPEED',
    userId: 'fleet.manager',
    time: '0:00_23:59',
    vehicleDatas: [{ vin, plateNo: '' }],
  };
  const rule = { ...speeding, range: '50', days: 'Sun#Mon#Tue#Wed#Thu#Fri#Sat', interval: '4#Minutes' };
  // No alert may exist before the rule is saved, or the later ones could not be put down to it.
  expect(await times()).toEqual([]);
  await save({ ...rule, status: '1' });
  server.advance(20 * 60_000);
  const told = await times();
  expect(told.length).toBeGreaterThan(1);
  // slice(1) shifts the index by one, so told[i] is the alert before `time`: at i = 0 the second
  // alert is compared with the first.
  for (const [i, time] of told.slice(1).entries()) expect(time - told[i]).toBeGreaterThanOrEqual(4 * 60_000);
  await save({ ...rule, status: '0' }, 'edit');
  server.advance(6 * 3_600_000);
  // Six more hours add nothing, and the alerts raised while the rule was on are still listed.
  expect(await times()).toEqual(told);
});

test('rules of every kind raise their alerts, also those for the night', async () => {
  const { save, types } = await enter();
  // The type is missing before the first MOVEMENT rule is saved; the end of the test expects it to
  // be there.
  expect(await types()).not.toContain('MOVEMENT');
  const truck = 'CRL00007';
  const cooled = FLEET.find(({ icon }) => icon === 'REFRIGERATOR')!.vin;
  const nightly = FLEET.find(({ life }) => life.midnight)!.vin;
  const rule = {
    userId: 'fleet.manager',
    days: 'Sun#Mon#Tue#Wed#Thu#Fri#Sat',
    interval: '1#Minutes',
    status: '1',
  } as const;
  // Unless told otherwise, a rule covers the whole day and the truck.
  const add = (alerttype: string, range: string, time = '0:00_23:59', vin = truck) =>
    save({ ...rule, alerttype, range, time, vehicleDatas: [{ vin, plateNo: '' }] });
  await add('MOVEMENT', '30');
  await add('ENGINESTATUS', '1');
  await add('OPTIME', '08:00_12:00');
  await add('FATIGUE', '0#50');
  // The window runs over midnight, from 22:00 to 06:00, for a vehicle picked because its life has
  // a midnight part.
  await add('IDLE', '300', '22:00_06:00', nightly);
  await add('TEMPERATURE1', 'Running,Stop,Idle,Towed#1', '0:00_23:59', cooled);
  server.advance(10 * 24 * 3_600_000);
  const { text, types: typesLater } = await enter();
  const heard = async (vin: string, alertType: string) => {
    const period = { vin, fromDate: '2026-10-21 00:00:00', toDate: '2026-10-30 00:00:00', alertType };
    const found: VehicleAlert[] = JSON.parse(await text('/alert/mobileAlert', period));
    // Characters 11 and 12 of the timestamp are the hour: 2026-10-21 08:15:00 gives 8.
    return found.map(({ timeStamp }) => Number(timeStamp.slice(11, 13)));
  };
  // The rule for the cooled vehicle was saved as TEMPERATURE1, but its alerts go by
  // TEMPRATURESENSOR1, a spelling that has to be kept.
  const counts = {
    MOVEMENT: (await heard(truck, 'MOVEMENT')).length,
    ENGINESTATUS: (await heard(truck, 'ENGINESTATUS')).length,
    OPTIME: (await heard(truck, 'OPTIME')).length,
    FATIGUE: (await heard(truck, 'FATIGUE')).length,
    warm: (await heard(cooled, 'TEMPRATURESENSOR1')).length,
  };
  for (const [type, count] of Object.entries(counts)) expect(count, type).toBeGreaterThan(0);
  // The OPTIME range names the permitted hours, so alerts may come only outside 08:00 to 12:00.
  expect((await heard(truck, 'OPTIME')).filter(hour => hour >= 8 && hour < 12)).toEqual([]);
  const nights = await heard(nightly, 'IDLE');
  // Both sides of midnight must have alerts, as a window cut off at midnight would pass with one.
  // The next line lets the hour from 6 to 7 go unchecked.
  expect(nights.some(hour => hour >= 22) && nights.some(hour => hour < 6)).toBe(true);
  expect(nights.filter(hour => hour >= 7 && hour < 22)).toEqual([]);
  expect(await typesLater()).toContain('MOVEMENT');
  // who has made a rule for the engine finds its alerts among those of the whole fleet
  const day = { vin: 'All', fromDate: '2026-10-22 00:00:00', toDate: '2026-10-22 23:59:59', alertType: 'All' };
  const fleet: VehicleAlert[] = JSON.parse(await text('/alert/mobileAlert', day));
  // Only the truck was given an ENGINESTATUS rule, so the fleet's alerts of this type must come
  // from one plate number, however many there are.
  expect(new Set(fleet.flatMap(each => (each.alertTypes === 'ENGINESTATUS' ? each.plateNo : []))).size).toBe(1);
});

test('the refresh of the cache accepts only a list of quoted ids', async () => {
  const { text } = await enter();
  const refresh = (vin: string) =>
    text('/Admin/api/alerts/config', { method: 'alertconfigCacheByMultiVins', companyId: COMPANY, vin });
  expect(await refresh("'CRL00001','CRL00002'")).toBe('Done');
  // This text has quoted parts too, but the bracket and the OR make it something other than a list
  // of ids, so it is refused as a whole.
  expect(await refresh("'CRL00001') OR ('1'='1'")).toBe('Error');
});
