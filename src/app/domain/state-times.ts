import type { ExecutiveSummaryRow } from '../interfaces/vehicle';
import { durationText } from './reports/cells';
import { timeConverter } from './time';

/** How long something was in one state. */
export interface StateTime {
  /** The status, which is also a text key. */
  name: string;
  /** "14h 24m 10s" */
  duration: string;
  /** Hours. */
  value: number;
  /** Of all the known time, in per cent. */
  share: number;
  color: string;
}

const VEHICLE = [
  ['Stop', 'stopDuration'],
  ['Running', 'runningDuration'],
  ['Idle', 'idleDuration'],
  ['Towed', 'towedDuration'],
] as const;
const EMPLOYEE = [
  ['Out_Of_Zone', 'outofzoneDuration'],
  ['Working', 'workingDuration'],
  ['Idle', 'idleDuration'],
] as const;
const COLORS: Readonly<Record<string, string>> = {
  Stop: '#eb3636',
  Out_Of_Zone: '#eb3636',
  Running: '#36eb9d',
  Working: '#36eb9d',
  Idle: '#36a2eb',
  Towed: '#eb368d',
};
const OTHER = '#8192a1';

/** What is no duration counts as none. */
const hoursOf = (duration: unknown) =>
  typeof duration === 'string' && duration.split(':').length === 4 ? timeConverter(duration, 'minutes') : 0;

/** Pairs of a status and its duration, each share rounded by itself. */
export function stateTimes(pairs: readonly (readonly [name: string, duration: unknown])[]): StateTime[] {
  const times = pairs.map(([name, duration]) => ({
    name,
    duration: durationText(duration),
    value: hoursOf(duration),
    color: Object.hasOwn(COLORS, name) ? COLORS[name] : OTHER,
  }));
  const sum = times.reduce((all, { value }) => all + value, 0);
  return times.map(time => ({ ...time, share: sum && Math.floor((time.value / sum) * 100 + 0.5) }));
}

/** The states of a summary's row: people have others than vehicles. */
export const timesOf = (row: ExecutiveSummaryRow, people: boolean) =>
  stateTimes((people ? EMPLOYEE : VEHICLE).map(([name, field]) => [name, row[field]]));
