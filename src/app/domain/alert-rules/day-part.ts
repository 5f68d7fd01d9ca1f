import { textOf } from '../text';

/** A part of the day: "08:00" to "17:30". An empty text means no limit. */
export interface DayPart {
  from: string;
  to: string;
}

export const WHOLE_DAY: DayPart = { from: '00:00', to: '23:59' };
const WHOLE = '0:00_23:59';
const WRITTEN = /^(\d?\d:\d\d)_(\d?\d:\d\d)$/;

const parts = (text: unknown) => (WRITTEN.exec(textOf(text)) ?? WRITTEN.exec(WHOLE)!).slice(1);

/** Reads "08:00_17:30". If it can't be read, the result is the whole day. */
export function readDayPart(text: unknown): DayPart {
  const [from, to] = parts(text).map(time => time.padStart(5, '0'));
  return { from, to };
}

const bound = (entered: DayPart): DayPart => ({ from: entered.from || WHOLE_DAY.from, to: entered.to || WHOLE_DAY.to });

export const isWholeDay = (entered: DayPart) => {
  const { from, to } = bound(entered);
  return from === WHOLE_DAY.from && to === WHOLE_DAY.to;
};

/** The text for a part of the day. It may end on the next day: "22:00_06:00". */
export function dayPartText(entered: DayPart): string {
  const { from, to } = bound(entered);
  return isWholeDay(entered) ? WHOLE : `${from}_${to}`;
}

/**
 * The listed hours with the ends that the user has entered. "00:00" and "23:59" are what the fields begin with, and
 * count as not entered.
 */
export function mergedDayPart(entered: DayPart, listed: string): string {
  if (isWholeDay(entered)) return listed || WHOLE;
  const { from, to } = bound(entered);
  const [start, end] = parts(listed);
  return `${from === WHOLE_DAY.from ? start : from}_${to === WHOLE_DAY.to ? end : to}`;
}
