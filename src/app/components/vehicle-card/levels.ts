import type { LiveVehicleRecord } from '../../interfaces/live';

/** These devices report their signal in steps from 0 to 4. All others use a scale from 0 to 31. */
const OWN_STEPS = ['AIS1402A', 'AIS1401A', 'Halvo'];
const STEP = 7;

/** The signal as a number of bars, of which there are four. Undefined if the device does not report it. */
export function signalBars({ gsmSignalStrength, icon, model }: LiveVehicleRecord): number | undefined {
  const signal = parseInt(String(gsmSignalStrength), 10);
  if (Number.isNaN(signal)) return undefined;
  const steps = icon === 'REFRIGERATOR' || OWN_STEPS.includes(model ?? '');
  return Math.max(0, Math.min(4, steps ? signal : Math.ceil(signal / STEP)));
}

/** The voltages from which a battery of 12 volts shows one, two, three or four bars. */
const BARS = [11.7, 12, 12.3, 12.5];
const TWO_BATTERIES = 16;

/**
 * The battery as a number of bars, of which there are four. Trucks have two batteries in a row, so their voltage is
 * halved.
 */
export function batteryBars({ batteryvoltage }: LiveVehicleRecord): number | undefined {
  const volts = parseFloat(String(batteryvoltage));
  if (Number.isNaN(volts)) return undefined;
  const one = volts > TWO_BATTERIES ? volts / 2 : volts;
  return BARS.filter(bar => one >= bar).length;
}

/**
 * Whether the power supply is on. "unknown" if the device does not report it, and an empty text for any other value.
 */
export function powerState({ powerSupplyVoltage }: LiveVehicleRecord): 'ON' | 'OFF' | 'unknown' | '' {
  const value = String(powerSupplyVoltage ?? 'null');
  if (['ON', 'On', '1'].includes(value)) return 'ON';
  if (['OFF', 'Off', '0'].includes(value)) return 'OFF';
  return value === 'null' ? 'unknown' : '';
}
