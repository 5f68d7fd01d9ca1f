/** The days of the week, in the order of all rules. Requests have a bit for each, and Sunday's is the highest. */
export const WEEK_DAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const;
export const DAY_NAMES = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'] as const;
export type WeekDay = (typeof WEEK_DAYS)[number];

const weight = (day: WeekDay) => 64 >> WEEK_DAYS.indexOf(day);

/** The days in a bit mask: 127 means all. An empty list if it can't be read. */
export function daysOf(mask: unknown): WeekDay[] {
  const value = parseInt(String(mask), 10) || 0;
  return WEEK_DAYS.filter(day => (value > 127 && day === 'Sun') || value & weight(day));
}

export const maskOf = (days: readonly WeekDay[]) => days.reduce((mask, day) => mask | weight(day), 0);

/** "Sun#_#_#_#_#_#Sat" */
export const dayText = (days: readonly WeekDay[]) => WEEK_DAYS.map(day => (days.includes(day) ? day : '_')).join('#');
