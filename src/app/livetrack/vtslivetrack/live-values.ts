import { type Figure, kindOf, leadOf } from '../../components/vehicle-card/values';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { InputSetup, ProductMode } from '../../interfaces/login';

/** What is known of a vehicle so far. At first this may be only its id. */
export type PartialVehicle = Partial<LiveVehicleRecord> & Pick<LiveVehicleRecord, 'vin'>;

/** The value, if there is one: records leave it out, or have null or an empty text in its place. */
const told = <T>(value: T | null) => (value === null || value === '' ? undefined : value);

/**
 * The first value on the card: the speed, or whatever the vehicle's card in the list begins with. A vehicle that has
 * never reported has no speed.
 */
export function paceOf(vehicle: PartialVehicle, mode: ProductMode): Figure {
  const record = vehicle as LiveVehicleRecord;
  const unheard = { value: undefined, unit: 'km/h' };
  return told(vehicle.timeStamp) ? (leadOf(record, kindOf(record, mode)) ?? leadOf(record, 'vehicle')!) : unheard;
}

/** The vehicle's counters. Those that it does not report are undefined. */
export const countersOf = ({ odometer, finalOdometer, engineHours, finalEngineValue }: PartialVehicle) => [
  { label: 'Odometer', value: told(odometer) === undefined ? undefined : Number(odometer).toFixed(3), unit: 'km' },
  { label: 'Total odometer', value: told(finalOdometer), unit: 'km' },
  { label: 'Engine hours', value: told(engineHours) },
  { label: 'Total engine hours', value: told(finalEngineValue) },
];

type State = 'On' | 'Off' | null;

/** Devices report "1" for an input that is off. Any other value, except for the words in this list, means "on". */
export function switchState(value: unknown): State {
  if (value === null || value === undefined) return null;
  return ['OFF', 'false', '1', false].includes(value as string) ? 'Off' : 'On';
}

/** The value of the input to which this sensor is connected; null if the vehicle has no such sensor. */
function digitalInput(vehicle: PartialVehicle, inputs: readonly InputSetup[] | undefined, sensor: string) {
  const wired = Array.isArray(inputs) ? inputs : [];
  const input = Number(wired.find(each => each?.ioname === sensor)?.IO);
  const { digitalInput1, digitalInput2, digitalInput3, digitalInput4 } = vehicle;
  return [digitalInput1, digitalInput2, digitalInput3, digitalInput4][input - 1] ?? null;
}

/** Parts whose states are words of their own in Arabic: a door is open, but an engine runs. */
const OWN_WORDS = ['Battery', 'Power', 'Door', 'Seat belt'];

/** The states of the device and its sensors: on, off, or null if there is none. `says` is the state's text key. */
export function statesOf(vehicle: PartialVehicle, inputs: readonly InputSetup[] | undefined) {
  const sensor = (name: string) => digitalInput(vehicle, inputs, name);
  return [
    { label: 'GPS', icon: 'gps-fix', value: vehicle.gps },
    { label: 'GSM', icon: 'cell-signal-full', value: vehicle.gsmSignalStrength },
    { label: 'Battery', icon: 'car-battery', value: vehicle.batteryvoltage },
    { label: 'Power', icon: 'lightning', value: vehicle.powerSupplyVoltage },
    { label: 'Ignition', icon: 'key', value: vehicle.engineId },
    { label: 'AC', icon: 'snowflake', value: sensor('AirConditioner') },
    { label: 'Door', icon: 'door', value: sensor('Door Sensor') },
    { label: 'Seat belt', icon: 'seatbelt', value: sensor('Seat Belt') },
  ].map(({ label, icon, value }) => {
    const state = switchState(value);
    return { label, icon, state, says: state && OWN_WORDS.includes(label) ? `${label}: ${state}` : state };
  });
}
