import type { ExecutiveSummaryRow } from '../interfaces/vehicle';
import { durationText } from './reports/cells';
import { timeConverter } from './time';

/** The time that something was in one state. */
export interface StateTime {
  /** The status, which is also its text key. */
  name: string;
  /** "14h 24m 10s" */
  duration: string;
  /** The same in hours. */
  value: number;
  /** The share of the whole known time, in per cent. */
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

/** A duration in hours. 0 if the value is no duration. */
const hoursOf = (duration: unknown) =>
  typeof duration === 'string' && duration.split(':').length === 4 ? timeConverter(duration, 'minutes') : 0;

/** The times in the given states. Each share is rounded by itself, so they may not add up to 100. */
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

/** The states in a row of the executive summary. Employees have other states than vehicles. */
export const timesOf = (row: ExecutiveSummaryRow, people: boolean) =>
  stateTimes((people ? EMPLOYEE : VEHICLE).map(([name, field]) => [name, row[field]]));
