import type { LiveVehicleRecord } from '../interfaces/live';
import type { ProductMode } from '../interfaces/login';
import { GENERATOR } from './generator';
import { isEquipment } from './product-mode';
import { hourMeter } from './receive';
import { parsed } from './reply';
import { latinDigits } from './text';
import { clock } from './time';

const whole = (value: unknown) => parseInt(String(value), 10) || 0;

/** The hours of so many seconds; "0" where nobody counts them. */
export const hoursOf = (seconds: unknown) =>
  seconds === undefined || seconds === null ? '0' : clock(whole(seconds) / 60);

/** Some hour meters count today alone. What an engine has run in its whole life is more. */
const isOfToday = ({ engineRunTime, totalRuntime }: LiveVehicleRecord) =>
  whole(totalRuntime) * 60 > whole(engineRunTime);

/** What an engine has run in its whole life. */
export const totalHours = (record: LiveVehicleRecord) =>
  hourMeter(isOfToday(record) ? { totalRuntime: record.totalRuntime } : record);

/** The same as a reading to count from; "0" where nobody counts. */
export const meterReading = (record: LiveVehicleRecord) =>
  isOfToday(record) ? totalHours(record) : hoursOf(record.engineRunTime);

/** How long the engine may run until its next maintenance. */
export const hoursDue = ({ preventiveMaintenance: minutes }: LiveVehicleRecord) =>
  minutes === undefined || minutes === null ? '0' : clock(whole(minutes));

/** A reading as people type it, "7:15" or "7", in minutes; null where it is none. */
export function minutesOf(reading: string): number | null {
  const [, hours, minutes = '0'] = /^(\d+)(?::(\d+)(?::.*)?)?$/.exec(latinDigits(reading).trim()) ?? [];
  return hours === undefined ? null : +hours * 60 + +minutes;
}

/** What an engine has run and what is left until its maintenance. Equipment counts both, vehicles elsewhere neither. */
export function engineHours(record: LiveVehicleRecord, mode: ProductMode): { run: string; due: string } | null {
  if (record.icon === GENERATOR) {
    const subject = parsed<Record<string, unknown> | null>(record.subject, null);
    return subject && { run: hoursOf(subject['engineRunTime']), due: hoursDue(record) };
  }
  return isEquipment(mode) && record.subject ? { run: totalHours(record), due: hoursDue(record) } : null;
}
