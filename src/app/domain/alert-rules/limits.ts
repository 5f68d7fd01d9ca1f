import { STATUSES_OF_A_RULE } from '../../interfaces/alert-rules';
import { textOf } from '../text';
import { mergedWindow, readWindow, WHOLE_DAY, windowText } from './window';

/** What the types of alert ask for, as it stands in the fields: numbers are texts, an empty one is not filled in. */
export interface Limits {
  /** The speed, the minutes or whatever else a type counts, from which on it alerts. */
  limit: string;
  /** Seconds for which a speed doesn't count yet. */
  seconds: string;
  /** Working hours. */
  from: string;
  to: string;
  /** How long somebody may drive. */
  hours: string;
  minutes: string;
  /** Statuses in which a temperature counts. */
  statuses: readonly string[];
  /** On which side of the sensor's range it alerts. */
  side: 'outofrange' | 'betweenrange' | '';
  /** A tank's litres, and the quantity that takes the place of an interval. */
  level: string;
  quantity: string;
  /** How long until it alerts again. */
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

/** How a group of types says its limit. */
export interface Measure {
  /** Fields in their order. */
  asks: readonly Limit[];
  /** Those that have to be filled; all of `asks`, if not told otherwise. */
  needs?: readonly Limit[];
  /** The limit as it is sent. What is empty stays as it is `listed`. */
  range: (entered: Limits, listed?: string) => string;
  /** The fields of a listed limit. What can't be read leaves them empty. */
  read?: (range: string) => Partial<Limits>;
}

const KNOWN: readonly string[] = STATUSES_OF_A_RULE;
const whole = (value: unknown) => (/^\d+$/.test(textOf(value)) ? String(Number(value)) : '');
/** A number as text, at most two digits behind its point; nothing for what is none. */
export const numeral = (value: unknown): string => {
  const text = textOf(value).trim();
  return text && Number.isFinite(Number(text)) ? String(Number(Number(text).toFixed(2))) : '';
};
const entered = ({ limit }: Limits, listed = '') => limit || listed;
const limit = (range: string) => ({ limit: numeral(range) });

export const MEASURES = {
  /** Happens, or doesn't. */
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
    range: (entered, listed) => (listed === undefined ? windowText(entered) : mergedWindow(entered, listed)),
    read: readWindow,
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
        side: flag === undefined ? '' : flag === '1' ? 'outofrange' : 'betweenrange',
      };
    },
  },
} satisfies Record<string, Measure>;
