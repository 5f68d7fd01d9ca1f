import type { TrackPoint } from '../../../src/app/interfaces/track';
import { streetAddress } from '../streets/address';
import { agenda, isLost } from '../day/agenda';
import { clockOf, dateOfDay, dayOfDate, momentOf } from '../clock';
import { fixOf, nextReport, stateAt, statusWord, type AssetState } from '../day/live';
import { gridAt } from '../streets/network';
import { toLatLng } from '../streets/plan';
import type { Activity } from '../fleet/life';
import type { Asset, AssetDay, CompanyMode, DaySegment } from '../types';

/**
 * An asset's reports within a period, the oldest first: all reports while it moves, but only one for each stop, unless
 * `all` is set.
 */
function* reports(asset: Asset, from: Date, to: Date, all: boolean): Generator<{ day: number; state: AssetState }> {
  const first = momentOf(from);
  const last = momentOf(to);
  for (let day = first.day; day <= last.day; day++) {
    const start = day === first.day ? first.second : 0;
    const end = day === last.day ? last.second : Infinity;
    for (const phase of agenda(asset, day).phases) {
      if (phase.to <= start || phase.from > end) continue;
      if (phase.silent) {
        // the last report before the silence
        if (all && phase.from > start) yield { day, state: stateAt(phase, phase.from) };
        continue;
      }
      const until = Math.min(phase.to - 1, end);
      let second = Math.max(phase.from, start);
      // a stop that goes on after midnight already has its point
      const goesOn = second > start && phase.since < phase.from;
      if (!phase.leg && !all) {
        if (second <= until && !goesOn) yield { day, state: stateAt(phase, second) };
        continue;
      }
      if (goesOn) second = nextReport(asset, phase, second - 1);
      while (second <= until) {
        yield { day, state: stateAt(phase, second) };
        second = nextReport(asset, phase, second);
      }
    }
  }
}

/** "10:42:07 AM" */
function twelveHours(second: number): string {
  const hour = Math.floor(second / 3600);
  return `${clockOf((hour % 12 || 12) * 3600 + (second % 3600))} ${hour < 12 ? 'AM' : 'PM'}`;
}

/** The points of an asset's way. With `all`, also those that it has sent while it stood still. */
export function track(asset: Asset, from: Date, to: Date, all = false): TrackPoint[] {
  if (asset.life.kind === 'new') return [];
  const points: TrackPoint[] = [];
  let before: { day: number; metres: number } | undefined;
  for (const { day, state } of reports(asset, from, to, all)) {
    const { at, fixed } = fixOf(state.spot);
    const position = toLatLng(...at);
    let metres = 0;
    if (before) metres = before.day === day ? state.metres - before.metres : state.metres; // they begin at 0 each day
    points.push({
      latitude: fixed ? Number(position.lat.toFixed(5)) : 0,
      longitude: fixed ? Number(position.lng.toFixed(5)) : 0,
      timeStamp: `${dateOfDay(day)} ${twelveHours(state.second)}`,
      speed: state.speed,
      odometer: metres,
      vehicleStatus: statusWord(asset.mode, state.phase.activity),
    });
    before = { day, metres: state.metres };
  }
  return points;
}

/** What speeding counts as: a vehicle drives, and a person is outside the zone, where others wait. */
const SPEEDING: Partial<Record<CompanyMode, Activity>> = { RIR: 'drive', VAV: 'tow' };

/**
 * What an asset did on a date. If the device was silent, the asset stood still; if it has never reported, or never did
 * again, nobody knows.
 */
export function day(asset: Asset, date: string): AssetDay {
  const segments: DaySegment[] = [];
  if (asset.life.kind === 'new' || isLost(asset.life, dayOfDate(date))) return { date, segments };
  for (const phase of agenda(asset, dayOfDate(date)).phases) {
    const { from, to, metres } = phase;
    const doing = (phase.activity === 'speed' && SPEEDING[asset.mode]) || phase.activity;
    const last = segments.at(-1);
    if (last?.doing === doing) {
      last.to = to;
      last.metres += metres;
    } else {
      const place = streetAddress(phase.spot, gridAt(stateAt(phase, from).spot));
      segments.push({ doing, from, to, metres, place });
    }
  }
  return { date, segments };
}
