/*
 * Turns a vehicle's values into the part of the server's record that covers upkeep and the lines
 * of the device. Texts that join several values go through `asItCame`, which compares the written
 * form before and after the change. Values that the form can't show in full thus survive a save.
 */
import type { VehicleEntries } from '../../interfaces/vehicle-record';
import { textOf } from '../text';
import { SERVICE_MINUTES, UNSET, type VehicleDraft, WARNING_MINUTES } from './draft';
import {
  ANALOG_INPUTS,
  readInputs,
  serviceMinutes,
  writeCapacity,
  writeLabels,
  writeMileage,
  writeReversed,
} from './joined';

/** The values for fuel, odometer and maintenance. */
export function upkeepValues({ road, typed, own = {}, row }: VehicleDraft, entered: VehicleEntries) {
  const many = road === 'multiEdit';
  const { kmPerLitre, fuelCapacity, tankCapacity = '', odometer, serviceHours, warningHours } = entered;
  // "100,20" gives 100 and 20 minutes. For many vehicles these count and the entered hours don't.
  // A 0 or a missing part falls back to the default.
  const [service, warning] = textOf(row?.PreventiveMaintenance).split(',');
  const listed = Number(row?.expectedMileage) ? textOf(row?.mileageInit).split('-')[0] : UNSET;
  return {
    expectedvehiclemilage: many ? typed.kmPerLitre || listed : kmPerLitre || '0',
    fuelTanklit: fuelCapacity || UNSET,
    fuelTankCapacity: tankCapacity,
    mileageInit: asItCame(row?.mileageInit, own, entered, vehicle =>
      writeMileage(vehicle.kmPerLitre, vehicle.fuelType, vehicle.pricePerLitre),
    ),
    odometer: odometer || UNSET,
    preventiveselect: many ? Number(service) || SERVICE_MINUTES : serviceMinutes(serviceHours, SERVICE_MINUTES),
    preventivelimitselect: many ? Number(warning) || WARNING_MINUTES : serviceMinutes(warningHours, WARNING_MINUTES),
    genCapacity: asItCame(row?.genCapacity, own, entered, vehicle =>
      writeCapacity(vehicle.generatorCapacity, vehicle.generatorUnit),
    ),
  };
}

/**
 * A text that joins several values. If none of them was changed, the stored text is sent as it is: it may have parts
 * that could not be read.
 */
export function asItCame(
  stored: unknown,
  own: VehicleEntries,
  entered: VehicleEntries,
  write: (vehicle: VehicleEntries) => string,
): string {
  // Both sides are written the same way, so a loss in reading cancels out: "5KVA" becomes "5KVA
  // KW" on both sides, and the stored "5KVA" is sent.
  const text = write(entered);
  const isUnchanged = text === write(own);
  const before = textOf(stored);
  return isUnchanged && before ? before : text;
}

/** The values for the device's inputs and outputs. */
export function lineValues({ own = {}, row }: VehicleDraft, entered: VehicleEntries): Record<string, unknown> {
  const setups = readInputs(row?.ioDetails);
  const digital = [0, 1, 2, 3].map(i => {
    const { label = '', flag } = entered.inputs?.[i] ?? {};
    return { [`digitalInput${i + 1}`]: label + (flag ? '|1' : '') };
  });
  const analog = ANALOG_INPUTS.map(({ pin, name }, i) => {
    const points = (entered.calibration ?? []).filter(({ input }) => input === name);
    // An input that had points and has none left loses its setup too and is sent as "|||". One
    // that never had points keeps the setup from the row.
    const cleared = own.calibration?.some(({ input }) => input === name);
    const setup = cleared ? undefined : setups.find(input => input.pin === pin);
    // The last point supplies type, range and unit for the whole input. In a setup, the type of
    // the sensor is called `label`.
    const { type = '', min = '', max = '', unit = '' } = points.at(-1) ?? { ...setup, type: setup?.label };
    return {
      [`analoginput${i + 1}`]: [type, min, max, unit].join('|'),
      [`actual${i + 1}`]: points.map(({ actual }) => actual),
      [`mv${i + 1}`]: points.map(({ mv }) => mv),
    };
  });
  return Object.assign(
    {
      reverseSetting: asItCame(row?.reverseSetting, own, entered, ({ reversed }) => writeReversed(reversed)),
      DigitalOutput: asItCame(row?.opreAre, own, entered, ({ outputs }) => writeLabels(outputs)),
    },
    ...digital,
    ...analog,
  );
}
