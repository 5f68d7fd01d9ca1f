import { isCashMachines } from '../../../src/app/domain/product-mode';
/* What a device has reported last. The live record and each point of a track are made from this. */
import { agenda, type Phase } from './agenda';
import { DAY, inCycle } from '../clock';
import type { Activity } from '../fleet/life';
import { gridAt, type RoadSpot } from '../streets/network';
import { along } from '../streets/routes';
import { routeOf } from './outing';
import { motionAt } from './speed';
import type { Asset, CompanyMode } from '../types';

const WORDS: Record<CompanyMode, Record<Activity, string>> = {
  RIR: { drive: 'Running', speed: 'Overspeed', idle: 'Idle', stop: 'Stop', tow: 'Towed' },
  VAV: { drive: 'Working', speed: 'Out_Of_Zone', idle: 'Idle', stop: 'Idle', tow: 'Out_Of_Zone' },
  DRAVO: { drive: 'Running', speed: 'Running', idle: 'StandBy', stop: 'Stop', tow: 'Towed' },
  ZOV: { drive: 'Good', speed: 'HighTemp', idle: 'DoorOpen', stop: 'Good', tow: 'PowerFail' },
};
export const statusWord = (mode: CompanyMode, activity: Activity) => WORDS[mode][activity];
/** The statuses that a vehicle can get during the day. */
export const statusesOf = (mode: CompanyMode) => [...new Set(Object.values(WORDS[mode])), 'No Transmission'];

/** The seconds between two reports. */
const PERIOD: Record<Activity, number> = { drive: 10, speed: 10, tow: 30, idle: 30, stop: 300 };

export interface AssetState {
  phase: Phase;
  /** The second of the day at which the report was sent. */
  second: number;
  spot: RoadSpot;
  speed: number;
  /** The metres since midnight. */
  metres: number;
}

/** The state of an asset at a second within a phase. */
export function stateAt(phase: Phase, second: number): AssetState {
  if (!phase.leg) return { phase, second, spot: phase.spot, speed: 0, metres: phase.before };
  const { speed, metres: done } = motionAt(phase, (second - phase.from) / phase.seconds);
  const route = routeOf(phase.leg);
  return {
    phase,
    second,
    spot: along(route, ((phase.onLeg + done) * route.metres) / phase.leg.metres),
    speed: Math.round(speed),
    metres: Math.round(phase.before + done),
  };
}

const periodOf = ({ mode }: Asset, { activity }: Phase) => (isCashMachines(mode) ? 60 : PERIOD[activity]);

/** The second of the last regular report until this one. */
function beatBefore(asset: Asset, phase: Phase, second: number): number {
  const period = periodOf(asset, phase);
  return second - inCycle(second - asset.life.beat, period);
}

/** The second of the last report until this one. Devices report regularly, and whenever something changes. */
const reportedAt = (asset: Asset, phase: Phase, second: number) =>
  Math.max(phase.since, beatBefore(asset, phase, second));

/** The second of the next report in this phase. */
export const nextReport = (asset: Asset, phase: Phase, second: number) =>
  beatBefore(asset, phase, second) + periodOf(asset, phase);

function phaseAt(phases: readonly Phase[], second: number): Phase {
  for (let i = phases.length - 1; i > 0; i--) if (phases[i].from <= second) return phases[i];
  return phases[0];
}

/** The last report of a day until this second. */
export function reportUntil(asset: Asset, day: number, second: number): AssetState {
  const { phases } = agenda(asset, day);
  const phase = phaseAt(phases, second);
  if (phase.silent) return stateAt(phase, phase.from);
  const reported = reportedAt(asset, phase, second);
  return stateAt(phaseAt(phases, reported), reported);
}

/** Whether the device is silent at this second. */
export const isSilent = (asset: Asset, day: number, second: number) =>
  !!phaseAt(agenda(asset, day).phases, second).silent;

/** The day and the second of the last report. A silent device may have sent it days ago. */
export function lastHeard(asset: Asset, day: number, second: number): { day: number; second: number } {
  const { lost = Infinity } = asset.life;
  if (day > lost) return lastHeard(asset, lost, DAY - 1);
  const { silent, from } = phaseAt(agenda(asset, day).phases, second);
  return silent && from === 0 ? lastHeard(asset, day - 1, DAY - 1) : { day, second: silent ? from : second };
}

/** A tunnel below the airport, where devices have no position. */
const TUNNEL = { u: 4.6, from: -0.3, to: 1.3 };

/** The position of a place, and whether the device knows it. */
export function fixOf(spot: RoadSpot): { at: readonly [number, number]; fixed: boolean } {
  const at = gridAt(spot);
  return { at, fixed: !(Math.abs(at[0] - TUNNEL.u) < 0.01 && at[1] > TUNNEL.from && at[1] < TUNNEL.to) };
}
