import { isCashMachines } from '../../../src/app/domain/product-mode';
/* What a device has last reported: the live record, and each point of a track, come from here. */
import { agenda, type Phase } from './agenda';
import { DAY } from '../clock';
import type { Activity } from '../fleet/life';
import { gridAt, type Spot } from '../streets/network';
import { along } from '../streets/routes';
import { routeOf } from './outing';
import type { Asset, CompanyMode } from '../types';

const WORDS: Record<CompanyMode, Record<Activity, string>> = {
  RIR: { drive: 'Running', speed: 'Overspeed', idle: 'Idle', stop: 'Stop', tow: 'Towed' },
  VAV: { drive: 'Working', speed: 'Out_Of_Zone', idle: 'Idle', stop: 'Idle', tow: 'Out_Of_Zone' },
  DRAVO: { drive: 'Running', speed: 'Running', idle: 'StandBy', stop: 'Stop', tow: 'Towed' },
  ZOV: { drive: 'Good', speed: 'HighTemp', idle: 'DoorOpen', stop: 'Good', tow: 'PowerFail' },
};
export const statusWord = (mode: CompanyMode, activity: Activity) => WORDS[mode][activity];

/** Seconds from one report to the next. */
const PERIOD: Record<Activity, number> = { drive: 10, speed: 10, tow: 30, idle: 30, stop: 300 };

export interface State {
  phase: Phase;
  /** Second of the day of the report. */
  second: number;
  spot: Spot;
  speed: number;
  /** Metres driven since midnight. */
  metres: number;
}

/** How a phase stands at a second of the day. */
export function stateAt(phase: Phase, second: number): State {
  if (!phase.leg) return { phase, second, spot: phase.spot, speed: 0, metres: phase.before };
  const share = (second - phase.from) / phase.seconds;
  const turn = 2 * Math.PI * phase.waves;
  const done = phase.metres * (share - (phase.swing * Math.sin(turn * share)) / turn);
  const mean = (phase.metres * 3.6) / phase.seconds;
  const route = routeOf(phase.leg);
  return {
    phase,
    second,
    spot: along(route, ((phase.onLeg + done) * route.metres) / phase.leg.metres),
    speed: Math.round(mean * (1 - phase.swing * Math.cos(turn * share))),
    metres: Math.round(phase.before + done),
  };
}

const periodOf = ({ mode }: Asset, { activity }: Phase) => (isCashMachines(mode) ? 60 : PERIOD[activity]);

/** The second of the last report at or before this one: every few seconds, and whenever something new begins. */
function reportedAt(asset: Asset, phase: Phase, second: number): number {
  const period = periodOf(asset, phase);
  return Math.max(phase.since, second - ((((second - asset.life.beat) % period) + period) % period));
}

/** The second of the next report while the phase lasts. */
export const nextReport = (asset: Asset, phase: Phase, second: number) =>
  reportedAt(asset, phase, second) + periodOf(asset, phase);

function phaseAt(phases: readonly Phase[], second: number): Phase {
  for (let i = phases.length - 1; i > 0; i--) if (phases[i].from <= second) return phases[i];
  return phases[0];
}

/** The last report of a day at or before a second of it. */
export function lastReport(asset: Asset, day: number, second: number): State {
  const { phases } = agenda(asset, day);
  const phase = phaseAt(phases, second);
  if (phase.silent) return stateAt(phase, phase.from);
  const reported = reportedAt(asset, phase, second);
  return stateAt(phaseAt(phases, reported), reported);
}

/** Whether nothing is heard of an asset at a second of a day. */
export const isSilent = (asset: Asset, day: number, second: number) =>
  !!phaseAt(agenda(asset, day).phases, second).silent;

/** The day and the second at which a device was heard last; a silent one may have been so for days. */
export function lastHeard(asset: Asset, day: number, second: number): { day: number; second: number } {
  const { lost = Infinity } = asset.life;
  if (day > lost) return lastHeard(asset, lost, DAY - 1);
  const { silent, from } = phaseAt(agenda(asset, day).phases, second);
  return silent && from === 0 ? lastHeard(asset, day - 1, DAY - 1) : { day, second: silent ? from : second };
}

/** The tunnel under the airfield, where no satellite is seen. */
const TUNNEL = { u: 4.6, from: -0.3, to: 1.3 };

/** Where that is; nothing where the device can't know. */
export function fixOf(spot: Spot): { at: readonly [number, number]; fixed: boolean } {
  const at = gridAt(spot);
  return { at, fixed: !(Math.abs(at[0] - TUNNEL.u) < 0.01 && at[1] > TUNNEL.from && at[1] < TUNNEL.to) };
}
