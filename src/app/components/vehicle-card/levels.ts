import type { LiveVehicleRecord } from '../../interfaces/live';

/** These count their signal in steps already; all others from 0 to 31. */
const OWN_STEPS = ['AIS1402A', 'AIS1401A', 'Halvo'];
const STEP = 7;

/** The signal in bars of four; nothing when the device doesn't tell. */
export function signalBars({ gsmSignalStrength, icon, model }: LiveVehicleRecord): number | undefined {
  const signal = parseInt(String(gsmSignalStrength), 10);
  if (Number.isNaN(signal)) return undefined;
  const steps = icon === 'REFRIGERATOR' || OWN_STEPS.includes(model ?? '');
  return Math.max(0, Math.min(4, steps ? signal : Math.ceil(signal / STEP)));
}

/** Where a battery of 12 volts gains a bar. */
const BARS = [11.7, 12, 12.3, 12.5];
const TWO_BATTERIES = 16;

/** The battery in bars of four. A truck has two in a row. */
export function batteryBars({ batteryvoltage }: LiveVehicleRecord): number | undefined {
  const volts = parseFloat(String(batteryvoltage));
  if (Number.isNaN(volts)) return undefined;
  const one = volts > TWO_BATTERIES ? volts / 2 : volts;
  return BARS.filter(bar => one >= bar).length;
}

/** An on/off value of a record; a value of another kind is neither. */
export function powerState({ powerSupplyVoltage }: LiveVehicleRecord): 'ON' | 'OFF' | 'unknown' | '' {
  const value = String(powerSupplyVoltage ?? 'null');
  if (['ON', 'On', '1'].includes(value)) return 'ON';
  if (['OFF', 'Off', '0'].includes(value)) return 'OFF';
  return value === 'null' ? 'unknown' : '';
}
