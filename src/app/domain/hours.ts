import type { LiveVehicleRecord } from '../interfaces/live';
import type { ProductMode } from '../interfaces/login';
import { GENERATOR } from './generator';
import { isEquipment } from './product-mode';
import { hourMeter } from './receive';
import { parsed } from './reply';
import { latinDigits } from './text';
import { clock } from './time';

const whole = (value: unknown) => parseInt(String(value), 10) || 0;

/** Seconds as hours. "0" if there is no number. */
export const hoursOf = (seconds: unknown) =>
  seconds === undefined || seconds === null ? '0' : clock(whole(seconds) / 60);

/** Whether `engineRunTime` only counts today: the time since the engine was new is longer then. */
const isOfToday = ({ engineRunTime, totalRuntime }: LiveVehicleRecord) =>
  whole(totalRuntime) * 60 > whole(engineRunTime);

/** The engine's running time since it was new. */
export const totalHours = (record: LiveVehicleRecord) =>
  hourMeter(isOfToday(record) ? { totalRuntime: record.totalRuntime } : record);

/** The same as a text that the user can edit. "0" if there is none. */
export const meterReading = (record: LiveVehicleRecord) =>
  isOfToday(record) ? totalHours(record) : hoursOf(record.engineRunTime);

/** The engine's running time until its next maintenance. */
export const hoursDue = ({ preventiveMaintenance: minutes }: LiveVehicleRecord) =>
  minutes === undefined || minutes === null ? '0' : clock(whole(minutes));

/** Reads hours as users type them, "7:15" or "7". Returns minutes, or null if it can't be read. */
export function minutesOf(reading: string): number | null {
  const [, hours, minutes = '0'] = /^(\d+)(?::(\d+)(?::.*)?)?$/.exec(latinDigits(reading).trim()) ?? [];
  return hours === undefined ? null : +hours * 60 + +minutes;
}

/** The engine's running time, and the time until its next maintenance. Null if this asset does not count them. */
export function engineHours(record: LiveVehicleRecord, mode: ProductMode): { run: string; due: string } | null {
  if (record.icon === GENERATOR) {
    const subject = parsed<Record<string, unknown> | null>(record.subject, null);
    return subject && { run: hoursOf(subject['engineRunTime']), due: hoursDue(record) };
  }
  return isEquipment(mode) && record.subject ? { run: totalHours(record), due: hoursDue(record) } : null;
}
