/*
 * Runs six live reports through `receive`, each with the record kept from the round before, and
 * checks the age that `ageOf` gives at once and eight hours later.
 */
import type { LiveVehicleRecord } from '../interfaces/live';
import { ageOf } from './report-age';
import { receive } from './receive';

test('the age of a report counts on from what the server has told, or from when the report was first heard', () => {
  let held: LiveVehicleRecord | undefined;
  const ages = [];
  for (const [clock, timeStamp, timeDifference] of [
    ['10:00', '12:59', undefined],
    ['10:07', '12:59', undefined],
    ['10:08', '12:59', '02:30'],
    ['10:18', '12:59', undefined],
    ['10:20', '13:19', undefined],
    ['10:21', '', undefined],
  ]) {
    const now = new Date(`2026-10-20T${clock}:00Z`);
    const [record] = Object.values(
      receive({ a: { timeStamp, timeDifference } }, { mode: 'RIR', now, held: () => held })!,
    );
    // The next round's `held` callback returns this record, so an unchanged time stamp keeps its
    // `reportedAt`: an age of 02:30 told at 10:08 has become 02:40 at 10:18.
    held = record;
    ages.push([ageOf(record, now), ageOf(record, new Date(+now + 8 * 3_600_000))]);
  }
  expect(ages).toEqual([
    ['00:00', '08:00'],
    ['00:07', '08:07'],
    ['02:30', '10:30'],
    ['02:40', '10:40'],
    ['00:00', '08:00'],
    ['00:00', '00:00'],
  ]);
});
