import { isEmployee } from '../../domain/live-record';
import { timeConverter } from '../../domain/time';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ExecutiveSummaryRow } from '../../interfaces/vehicle';

/** How long a vehicle was in one state. */
export interface DayPart {
  /** The status, which is also a text key. */
  name: string;
  /** "14h 24m 10s" */
  duration: string;
  /** Hours. */
  value: number;
  /** Of the day's known time, in per cent. */
  share: number;
  color: string;
}

type Field =
  'stopDuration' | 'runningDuration' | 'idleDuration' | 'towedDuration' | 'outofzoneDuration' | 'workingDuration';
const VEHICLE: [string, Field][] = [
  ['Stop', 'stopDuration'],
  ['Running', 'runningDuration'],
  ['Idle', 'idleDuration'],
  ['Towed', 'towedDuration'],
];
const EMPLOYEE: [string, Field][] = [
  ['Out_Of_Zone', 'outofzoneDuration'],
  ['Working', 'workingDuration'],
  ['Idle', 'idleDuration'],
];
const COLORS = ['#eb3636', '#36eb9d', '#36a2eb', '#eb368d'];

/** Types with card actions of their own, such as cold stores, have no summary. */
export const hasDaySummary = (vehicle: LiveVehicleRecord, cardMenu: object) =>
  isEmployee(vehicle) || !Object.hasOwn(cardMenu, vehicle.icon);

export function dayParts(row: ExecutiveSummaryRow, people: boolean): DayPart[] {
  const parts = (people ? EMPLOYEE : VEHICLE).map(([name, field], i) => {
    const duration = row[field] || '0:0:0:0';
    return {
      name,
      duration: timeConverter(duration, 'display').trim(),
      value: timeConverter(duration, 'minutes'),
      color: COLORS[i],
    };
  });
  const sum = parts.reduce((all, { value }) => all + value, 0);
  return parts.map(part => ({ ...part, share: sum && Math.floor((part.value / sum) * 100 + 0.5) }));
}
