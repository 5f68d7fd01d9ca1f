/** Values that can be sent to a device, by the names that it knows: the limits for harsh driving, and the odometer. */
export type LimitName = 'harshAcceleration' | 'harshBraking' | 'harshCornering';
export type ValueName = LimitName | 'setOdometer';

const TOP = 11;
const STEP = 0.1;

/** The value one step higher or lower, between 0.0 and 11.0. A text that is no number stays as it is. */
export function stepped(value: string, by: 1 | -1): string {
  const number = parseFloat(value);
  return (by > 0 && number < TOP) || (by < 0 && number > 0) ? (number + by * STEP).toFixed(1) : value;
}

/** What is wrong with a value, as a text key. */
export function valueFault(name: ValueName, value: string): string | undefined {
  if (!value) return 'Please add some values in respected fields';
  const valid = /^(\d+\.?\d*|\.\d+)$/.test(value) && (name === 'setOdometer' || Number(value) < TOP);
  return valid ? undefined : 'Please Enter Valid Numbers';
}

export const commandOf = (name: ValueName, value: string) =>
  `${name === 'setOdometer' ? 'ResetOdometre' : name}-${value}`;
