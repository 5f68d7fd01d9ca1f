import { textOf } from '../../domain/text';
import type { AlertToggleRow } from '../../interfaces/settings';

/** The state of one type of alert. A limit is empty if none is set. */
export interface AlertState {
  on: boolean;
  speed: string;
  /** Minutes. */
  interval: string;
}
export type AlertStates = Readonly<Record<string, AlertState>>;

const OFF: AlertState = { on: false, speed: '', interval: '' };
export const alertState = (states: AlertStates, type: string): AlertState =>
  Object.hasOwn(states, type) ? states[type] : OFF;

/** The whole number at the start of a value, or an empty text. */
export const wholeNumber = (value: unknown): string => /^\s*-?\d+/.exec(textOf(value))?.[0].trim() ?? '';

const isOn = ({ status }: AlertToggleRow) => Number(status) === 1;

function byType(rows: readonly AlertToggleRow[]): Map<string, AlertToggleRow[]> {
  const types = new Map<string, AlertToggleRow[]>();
  for (const row of rows) {
    const type = textOf(row.alertType).toUpperCase();
    const known = types.get(type);
    if (known) known.push(row);
    else types.set(type, [row]);
  }
  return types;
}

/** The value that occurs most often. If several do, the one that occurred last. */
function commonest<T>(values: readonly T[]): T | undefined {
  const counts = new Map<T, number>();
  for (const value of values) {
    const count = (counts.get(value) ?? 0) + 1;
    counts.delete(value); // moves the value to the end of the map
    counts.set(value, count);
  }
  let found: [T, number] | undefined;
  for (const entry of counts) if (!found || entry[1] >= found[1]) found = entry;
  return found?.[0];
}

/** The common state of a company's vehicles: an alert is on if it is on for every vehicle that has it. */
export const companyStates = (rows: readonly AlertToggleRow[]): AlertStates =>
  Object.fromEntries(
    [...byType(rows)].map(([type, all]) => [
      type,
      {
        on: all.every(isOn),
        speed: textOf(commonest(all.map(({ alertRange }) => alertRange))),
        interval: wholeNumber(commonest(all.map(({ refInterval }) => refInterval).filter(Boolean))),
      },
    ]),
  );

/** For these types, only a rule that is on tells the interval. */
const ONLY_ON = ['IDLE', 'NOOPTIME'];

/** The state of one vehicle's alerts. If there are several rules of a type, it is on if one of them is. */
export const vehicleStates = (rows: readonly AlertToggleRow[]): AlertStates =>
  Object.fromEntries(
    [...byType(rows)].map(([type, all]) => {
      const last = all.filter(row => !ONLY_ON.includes(type) || isOn(row)).at(-1);
      const interval = type === 'OVERSPEED' ? textOf(last?.refInterval) : wholeNumber(last?.refInterval);
      return [type, { on: all.some(isOn), speed: wholeNumber(last?.alertRange), interval }];
    }),
  );
