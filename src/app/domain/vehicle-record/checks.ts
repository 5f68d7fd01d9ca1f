/*
 * Collects the reasons against saving a vehicle, without stopping at the first one. The order in
 * which the checks run is the order of the result, so moving a check changes which message the
 * toast shows. Reversed lines are checked last and in each mode.
 */
import type { VehicleEntries, VehicleEntryKey } from '../../interfaces/vehicle-record';
import { REVERSIBLE } from './joined';

export type EditorMode = 'add' | 'edit' | 'multiEdit';

export interface VehicleRefusal {
  at: VehicleEntryKey;
  /** The error message at the field. */
  enter: string;
  tell: string;
}

const FILL = 'Please fill the valid details ';
const LABELS = {
  output: {
    at: 'outputs',
    enter: 'Choose a label for each reversed output.',
    tell: 'Please fill the valid details in Digital Output for reverse settings ',
  },
  input: {
    at: 'inputs',
    enter: 'Choose a label for each reversed input.',
    tell: 'Please fill the valid details in Digital Input for reverse settings',
  },
} as const;

/**
 * The reasons why a vehicle can't be saved, the most important first: its `tell` is shown as a toast. `devices` are the
 * IMEI numbers that can be used, including the vehicle's own.
 */
export function vehicleRefusals(
  mode: EditorMode,
  entered: VehicleEntries,
  devices: readonly string[],
): VehicleRefusal[] {
  const found: VehicleRefusal[] = [];
  const refuse = (wrong: boolean, at: VehicleEntryKey, enter: string, tell = FILL) => {
    if (wrong) found.push({ at, enter, tell });
  };
  // For many vehicles an empty field keeps each vehicle's own value, so nothing is required here.
  if (mode !== 'multiEdit') {
    refuse(!entered.plate?.trim(), 'plate', 'Enter a plate.');
    refuse(!entered.imei || !devices.includes(entered.imei), 'imei', 'Choose one of the free devices.');
    // A list that is undefined passes, an empty one doesn't.
    refuse(entered.managers?.length === 0, 'managers', 'Choose a manager.');
    refuse(!entered.category, 'category', 'Choose a type.');
    refuse(!entered.model, 'model', 'Choose a model.', 'Please fill the Model details');
  }
  for (const kind of ['output', 'input'] as const) {
    const { at, enter, tell } = LABELS[kind];
    refuse(lacksLabel(entered, kind), at, enter, tell);
  }
  return found;
}

const lacksLabel = ({ reversed, inputs, outputs }: VehicleEntries, kind: 'input' | 'output') =>
  REVERSIBLE.some((line, i) => {
    // `i` is the place in REVERSIBLE and in `reversed`, while `number` counts from 1 within its
    // kind: `reversed[3]` is output 1, whose label is `outputs[0]`.
    const label = kind === 'input' ? inputs?.[line.number - 1]?.label : outputs?.[line.number - 1];
    return line.kind === kind && reversed?.[i] && !label;
  });
