/*
 * Checks that the separate answers about one vehicle's day give the same figures. ask moves the
 * clock of the one shared server, signs in and gathers the answers, mostly as pairs or lists that
 * hold the same quantity from different sources. expectOneTruth compares these with each other and
 * with the difference between two live records. Since every ask sets the same clock, the asks have
 * to run one after another.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { LiveVehicleRecord } from '../../src/app/interfaces/live';
import { createServer, type TrackingServer } from '../app';
import { signIn } from '../testing';

/** This vehicle drives at midnight. */
const vin = 'CRL00181';
const DATE = '2026-12-27';
const NEXT = '2026-12-28';

let server: TrackingServer;
beforeAll(async () => {
  server = await createServer({ clock: `${DATE}T00:00:00+03:00` });
});
afterAll(() => server.close());

/** "0:08:26:10" (days, hours, minutes, seconds) as seconds. */
const seconds = (duration: string) =>
  duration.split(':').reduce((sum, part, i) => sum + Number(part) * [86_400, 3600, 60, 1][i], 0);
const sum = (values: readonly number[]) => values.reduce((all, value) => all + value, 0);

/** The values of a date in each kind of answer, at this time or later. */
async function ask(clock: string, date = DATE) {
  server.setClock(`${clock}+03:00`);
  const { json } = await signIn(server);
  // The period covers the whole day even if the clock stands at noon, so the reports themselves
  // have to leave out the time that has not come yet.
  const period = { vin, fromDate: `${date} 00:00:00`, toDate: `${date} 23:59:59` };
  const live: LiveVehicleRecord = (await json('/Dashboarddata/dashboard', {})).liveDatas[vin];
  const [row] = await json('/report/executiveSummary', period);
  const trips: Record<string, string>[] = await json('/report/tripBasedSummary', period);
  const { odometer: week } = await json(`/device/new/odometerdetails?vin=${vin}`);
  const alerts: { alertTypes: string }[] = await json('/alert/mobileAlert', period);
  const [power = '0'] = Object.values(await json('/report/gettop5data', { ...period, vins: vin, mode: 'powerFail' }));
  const [{ HARSHBRAKING: braking }] = await json('/report/driverBehaviour', period);
  const shares = await json('/report/totalHrsDistribution', { ...period, multivins: vin });
  // A duration of "0:08:26:10" becomes 28,800 + 1,560 + 10 = 30,370 seconds.
  const [run, idle, stop, towed] = ['running', 'idle', 'stop', 'towed'].map(name => seconds(row[`${name}Duration`]));
  return {
    live,
    passed: run + idle + stop + towed,
    engine: (run + idle) / 60,
    kilometres: [
      Number(row.odometer),
      Number(week.find((day: { date: string }) => day.date === date).odometer),
      sum(trips.map(({ odometer }) => Number(odometer))),
    ],
    alerts: [alerts.length, row.totalCount],
    power: [alerts.filter(({ alertTypes }) => alertTypes === 'POWERCUT').length, Number(power)],
    braking: [alerts.filter(({ alertTypes }) => alertTypes === 'HARSHBRAKING').length, braking],
    standing: [(100 * stop) / (run + idle + stop), shares.Stop + shares.NoTransmit],
  };
}
type Answers = Awaited<ReturnType<typeof ask>>;

/** Compares a day's values with the changes of the live record since midnight. */
function expectOneTruth(
  { passed, engine, kilometres, alerts, power, braking, standing }: Answers,
  from: Answers,
  to: Answers,
  time: number,
) {
  // The live odometer counts metres over the vehicle's life, so only the difference between two
  // records, divided by 1000, can be compared with a day's kilometres.
  const driven = (Number(to.live.odometer) - Number(from.live.odometer)) / 1000;
  for (const told of kilometres) expect(Math.abs(told - driven)).toBeLessThan(0.6);
  expect(Math.abs(Number(to.live.totalRuntime) - Number(from.live.totalRuntime) - engine)).toBeLessThan(1.5);
  // The four states together have to fill the elapsed time: 10,800 seconds at three o'clock.
  expect(Math.abs(passed - time)).toBeLessThan(4);
  expect(alerts[0]).toBe(alerts[1]);
  expect(power[0]).toBe(power[1]);
  expect(braking[0]).toBe(braking[1]);
  expect(Math.abs(standing[0] - standing[1])).toBeLessThan(0.2);
}

test('all answers about a vehicle’s day agree: in the night, at noon and when the next day has begun', async () => {
  const midnight = await ask(`${DATE}T00:00:00`);
  const night = await ask(`${DATE}T03:00:00`);
  expect(night.live.status).toBe('Running');
  expectOneTruth(night, midnight, night, 3 * 3600);
  const noon = await ask(`${DATE}T12:00:00`);
  expectOneTruth(noon, midnight, noon, 12 * 3600);

  const next = await ask(`${NEXT}T00:00:00`);
  // Without an alert and a harsh braking, the comparisons of counts would hold as 0 = 0 and prove
  // nothing.
  expect(next.alerts[0]).toBeGreaterThan(0);
  expect(next.braking[0]).toBeGreaterThan(0);
  // The first day is asked for again twenty minutes after its end. It is compared with the live
  // record of midnight, so those 1,200 seconds must not be counted in it.
  expectOneTruth(await ask(`${NEXT}T00:20:00`), midnight, next, 24 * 3600);
  const later = await ask(`${NEXT}T00:20:00`, NEXT);
  expect(later.live.status).toBe('Running');
  expectOneTruth(later, next, later, 20 * 60);
});
