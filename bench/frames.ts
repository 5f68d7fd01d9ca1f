import { company, record } from '../server/world';
import type { LiveSocketReply, LiveVehicleRecord } from '../src/app/interfaces/live';

/** A large fleet, and how many of it a live frame brings. */
export const FLEET = 5000;
const CHANGED = 500;
const STEP_MS = 30_000;

/** A morning on a working day. */
export const START = new Date('2026-10-20T10:42:07+03:00');

/** Live frames, one every half minute. Each has the next vehicles of the fleet, with new values. */
export function* liveFrames(): Generator<LiveSocketReply, never> {
  const { vehicles } = company('centralregion', FLEET)!;
  const heard = new Map(vehicles.map(vehicle => [vehicle.vin, record(vehicle, START).timeStamp]));
  let turn = 0;
  for (let time = +START + STEP_MS; ; time += STEP_MS) {
    const liveDatas: Record<string, LiveVehicleRecord> = {};
    for (let found = 0; found < CHANGED; turn++) {
      const report = record(vehicles[turn % FLEET], new Date(time));
      if (report.timeStamp === heard.get(report.vin)) continue;
      heard.set(report.vin, report.timeStamp);
      liveDatas[report.vin] = report;
      found++;
    }
    yield { liveDatas, statusCount: null, alerts: null };
  }
}
