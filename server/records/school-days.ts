import type { SchoolDateRangeRow } from '../../src/app/interfaces/school';
import { dateOf } from '../time';
import { dateOfDay } from '../world';

/** Holidays and open days. 0 is the first and 1 the second calendar year of a school year, which begins in August. */
const SEEDS: readonly [year: 0 | 1, from: string, to: string, type: string, reason: string][] = [
  [0, '09-23', '', 'Disable', 'National Day'],
  [0, '10-11', '10-12', 'Disable', 'Teachers’ training'],
  [0, '10-24', '', 'Enable', 'Open day'],
  [0, '11-22', '11-28', 'Disable', 'Autumn break'],
  [1, '01-10', '01-17', 'Disable', 'Mid-year break'],
  [1, '02-22', '', 'Disable', 'Founding Day'],
  [1, '06-26', '08-20', 'Disable', 'Summer holidays'],
];
const WEEKEND = [5, 6];

/** The days on which the school is open: Sunday to Thursday, except for the stored ranges. */
export class SchoolDays {
  readonly rows = new Map<number, SchoolDateRangeRow>();

  constructor(now: Date) {
    const [year, month] = dateOf(now).split('-').map(Number);
    const first = month < 8 ? year - 1 : year;
    SEEDS.forEach(([later, from, to, type, reason], i) => {
      const date = (day: string) => day && `${first + later}-${day}`;
      this.rows.set(i + 1, { id: i + 1, fromDate: date(from), toDate: date(to), type, reason });
    });
    // there must be school on the day on which the server starts: otherwise no bus would drive
    if (this.isFree(dateOf(now))) this.save({ fromDate: dateOf(now), toDate: '', type: 'Enable', reason: 'Open day' });
  }

  /** Adds a range of days, or changes the one with this id. Returns false if its dates are not valid. */
  save({ fromDate, toDate, type, reason }: Omit<SchoolDateRangeRow, 'id'>, id?: number): boolean {
    const isDate = (date: string) => /^\d{4}-\d\d-\d\d$/.test(date) && !Number.isNaN(Date.parse(date));
    const isRange = isDate(fromDate) && (!toDate || (isDate(toDate) && toDate >= fromDate));
    if (!isRange || !['Enable', 'Disable'].includes(type) || !reason || (id && !this.rows.has(id))) return false;
    const own = id || Math.max(0, ...this.rows.keys()) + 1;
    this.rows.set(own, { id: own, fromDate, toDate, type, reason });
    return true;
  }

  /** Whether the school is closed on a date, or on a day that is counted from 1970. */
  isFree = (day: number | string): boolean => {
    const date = typeof day === 'string' ? day : dateOfDay(day);
    const rule = this.ruleOf(date);
    return rule ? rule.type === 'Disable' : WEEKEND.includes(new Date(date).getUTCDay());
  };
  /** Whether the day was stored as a holiday. Weekends are none. */
  isHoliday = (date: string): boolean => this.ruleOf(date)?.type === 'Disable';

  /** The last stored range with this date decides. */
  private ruleOf = (date: string) =>
    [...this.rows.values()].findLast(({ fromDate, toDate }) => fromDate <= date && date <= (toDate || fromDate));
}
