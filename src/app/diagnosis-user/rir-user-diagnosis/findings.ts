import { powerState } from '../../components/vehicle-card/levels';
import { digitsOf, textOf } from '../../domain/text';
import type { DeviceState } from '../../interfaces/diagnostics';
import type { LiveVehicleRecord } from '../../interfaces/live';

/** A line of a result. Its icon says whether something is right or wrong, on or off. */
interface Line {
  label: string;
  /** A text key, or a measured value that is shown as it is. */
  says: string;
  measured?: boolean;
  unit?: string;
  good: boolean;
}

/**
 * The line for a measured value. 0 satellites, signal or volts mean that the device has no position, network or
 * battery.
 */
const measured = (label: string, value: unknown, missing: string, unit?: string): Line => {
  const text = textOf(value).trim();
  const good = !!text && Number(text) !== 0;
  return good ? { label, says: text, measured: true, unit, good } : { label, says: missing, good };
};

/** What a device reports about its own state, or the usual reasons if it reports nothing. */
export function deviceLines(state: DeviceState): Line[] {
  const power = powerState(state as LiveVehicleRecord);
  const on = { ON: 'ON', OFF: 'OFF', unknown: 'Device Not Transmit Power Data', '': state.powerSupplyVoltage! }[power];
  return [
    measured('GPS', state.gps, 'Device Not Transmit GPS Data'),
    measured('GSM', state.gsmSignalStrength, 'Out of Network coverage area'),
    { label: 'POWER SUPPLY', says: on, good: power === 'ON' || power === '' },
    measured('BATTERY VOLTAGE', state.batteryvoltage, 'Device Not Transmit Battery Voltage', 'V'),
    measured('DATE', state.timeStamp, '--'),
  ];
}

/** The alarms of the watch mode. The digits of those that are on make up its value. */
const ALARMS = [
  { digit: '1', on: 'Power Cut is On', off: 'Power Cut is Off' },
  { digit: '2', on: 'Engine Status is On', off: 'Engine Status is Off' },
  { digit: '3', on: 'sos is On', off: 'SOS Mode is Off' },
];

export interface WatchState {
  /** Undefined if the vehicle does not report it. */
  on?: boolean;
  alarms: readonly { says: string; on: boolean }[];
}

export function watchOf(watchmode: LiveVehicleRecord['watchmode'] | null): WatchState {
  if (watchmode === undefined || watchmode === null) return { alarms: [] };
  const digits = String(watchmode);
  const alarms = ALARMS.map(({ digit, on, off }) => {
    const isOn = digits.includes(digit);
    return { says: isOn ? on : off, on: isOn };
  });
  return { on: !['', '0'].includes(digits), alarms };
}

const COMPARED = 9;
/** Whether two telephone numbers are the same. Phones add the country code to the number. */
export const sameNumber = (one: string, other: string) => {
  const [a, b] = [one, other].map(number => digitsOf(number).slice(-COMPARED));
  return !!a && a === b;
};
