import { STATUSES_OF_A_RULE } from '../../interfaces/alert-rules';
import { textOf } from '../text';
import { dayPartText, mergedDayPart, readDayPart, WHOLE_DAY } from './day-part';

/**
 * What a type of alert can ask for, as the form's fields hold it. Numbers are texts; an empty text means that the field
 * is not filled in.
 */
export interface Limits {
  /** The value from which the alert is raised: a speed, minutes, or whatever the type counts. */
  limit: string;
  /** The alert is only raised if the speed lasts longer than so many seconds. */
  seconds: string;
  /** Working hours. */
  from: string;
  to: string;
  /** The longest time that somebody may drive. */
  hours: string;
  minutes: string;
  /** The vehicle's statuses in which the temperature is checked. */
  statuses: readonly string[];
  /** Whether the alert is raised outside of the sensor's range or within it. */
  side: 'outofrange' | 'betweenrange' | '';
  /** The fuel level in litres. In place of an interval, the alert is repeated after this quantity. */
  level: string;
  quantity: string;
  /** The time until the alert can be raised again. */
  interval: string;
  unit: string;
}
export type Limit = keyof Limits;

export const NO_LIMITS: Limits = {
  limit: '',
  seconds: '',
  hours: '',
  minutes: '',
  level: '',
  quantity: '',
  interval: '',
  ...WHOLE_DAY,
  unit: 'Minutes',
  statuses: [],
  side: '',
};

/** How the types of a group handle their limit. */
export interface Measure {
  /** The fields, in their order on the screen. */
  asks: readonly Limit[];
  /** The fields that must be filled in. All of `asks` if it is missing. */
  needs?: readonly Limit[];
  /** The limit as it is sent. An empty field keeps the value of `listed`. */
  range: (entered: Limits, listed?: string) => string;
  /** Reads a listed limit into the fields. What can't be read is left empty. */
  read?: (range: string) => Partial<Limits>;
}

const KNOWN: readonly string[] = STATUSES_OF_A_RULE;
const whole = (value: unknown) => (/^\d+$/.test(textOf(value)) ? String(Number(value)) : '');
/** A number as text with at most two decimals. An empty text if the value is no number. */
export const numeral = (value: unknown): string => {
  const text = textOf(value).trim();
  return text && Number.isFinite(Number(text)) ? String(Number(Number(text).toFixed(2))) : '';
};
const entered = ({ limit }: Limits, listed = '') => limit || listed;
const limit = (range: string) => ({ limit: numeral(range) });

/** Whether a rule is about values outside or inside its range; empty if it does not say. */
function sideOf(flag?: string) {
  if (flag === undefined) return '';
  return flag === '1' ? 'outofrange' : 'betweenrange';
}

export const MEASURES = {
  /** Something that happens or not, and has no limit. */
  event: { asks: [], range: () => '1' },
  movement: { asks: ['interval'], range: (_, listed = '30') => listed },
  speed: { asks: ['limit', 'seconds', 'interval'], range: entered, read: limit },
  /** Entered in minutes, sent in seconds. */
  duration: {
    asks: ['limit', 'interval'],
    range: ({ limit }, listed = '') => (Number(limit) ? String(Math.round(Number(limit) * 60)) : listed),
    read: range => ({ limit: range && numeral(Number(range) / 60) }),
  },
  amount: { asks: ['limit', 'interval'], range: entered, read: limit },
  power: { asks: ['limit', 'interval'], needs: ['interval'], range: entered, read: limit },
  workingHours: {
    asks: ['from', 'to', 'interval'],
    needs: ['interval'],
    range: (entered, listed) => (listed === undefined ? dayPartText(entered) : mergedDayPart(entered, listed)),
    read: readDayPart,
  },
  driving: {
    asks: ['hours', 'minutes'],
    range: ({ hours, minutes }, listed = '') => {
      const [before, after = ''] = listed.split('#');
      return `${hours || before}#${minutes || after || 0}`;
    },
    read: range => {
      const [hours, minutes] = range.split('#');
      return { hours: whole(hours), minutes: whole(minutes) };
    },
  },
  tank: {
    asks: ['level', 'quantity'],
    range: ({ level }, listed = '') => level || listed,
    read: range => ({ level: numeral(range) }),
  },
  temperature: {
    asks: ['statuses', 'side', 'interval'],
    needs: ['statuses', 'side'],
    range: ({ statuses, side }, listed = '') => {
      const [before, flag = ''] = listed.split('#');
      return `${statuses.join(',') || before}#${side ? Number(side === 'outofrange') : flag}`;
    },
    read: range => {
      const [statuses, flag] = range.split('#');
      return {
        statuses: statuses.split(',').filter(status => KNOWN.includes(status)),
        side: sideOf(flag),
      };
    },
  },
} satisfies Record<string, Measure>;
