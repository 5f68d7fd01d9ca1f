import { numeral } from '../../domain/alert-rules/limits';
import type { AlertConfigRow } from '../../interfaces/alert-rules';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import type { RuleEntries } from './entries';

type Tanked = Pick<VehicleGroupRow, 'fuelTankCapacity'>;

/** The tank's size in litres, or 0 if it is not known. */
export const capacityOf = (vehicle: Tanked | undefined) => Number(vehicle?.fuelTankCapacity) || 0;

/**
 * A rule stores one tank size for all its vehicles, so per cent can only be offered if their tanks have the same size.
 */
export const isOneSize = (vehicles: readonly Tanked[]) =>
  vehicles.length > 0 && new Set(vehicles.map(capacityOf)).size === 1 && capacityOf(vehicles[0]) > 0;

const percent = (litres: unknown, capacity: number) =>
  numeral(litres) && capacity ? String(Math.ceil((Number(litres) / capacity) * 100)) : '';

type Quantities = Pick<RuleEntries, 'level' | 'quantity'>;

/** The quantities of a listed rule, as the fields show them. */
export function shownQuantities(row: AlertConfigRow, fuelIn: RuleEntries['fuelIn'], capacity: number): Quantities {
  const { Range: level, 'Interval (Minutes)': quantity } = row;
  return fuelIn === 'Litre'
    ? { level: numeral(level), quantity: numeral(quantity) }
    : { level: percent(level, capacity), quantity: percent(quantity, capacity) };
}

/**
 * The range and interval of a fuel threshold. A value that the user has not changed is sent back exactly as it was
 * listed: converting it to per cent and back would round it.
 */
export function tankLimits({ level, quantity, fuelIn }: RuleEntries, capacity: number, row?: AlertConfigRow) {
  const shown = row && shownQuantities(row, fuelIn, capacity);
  const litres = (entered: string) => (fuelIn === 'Litre' ? entered : (capacity * Number(entered)) / 100);
  return {
    interval: `${row && quantity === shown?.quantity ? row['Interval (Minutes)'] : litres(quantity)}#Minutes`,
    range: row && level === shown?.level ? row.Range : litres(level),
  };
}
