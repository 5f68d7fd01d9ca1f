/*
 * Holds the reminders, expenses and hired-out vehicles of each company in maps, one `Store` per
 * company, which starts out with sample records derived from the company's original vehicles. The
 * methods of `Upkeep` fetch that store through `of` and read or change its maps. Plates are looked
 * up again by `vin` on each read, and the stored plate is shown only if the company no longer has
 * the vehicle. A reminder's state is not stored either: it is worked out from the clock when the
 * list is read.
 */
import type { ExpenseRecord, MaintenanceReminderRecord, MaintenanceReminderRow } from '../../src/app/interfaces/upkeep';
import type { HiringCompanyRow } from '../../src/app/interfaces/vehicle';
import type { Fleet } from './fleet';
import { dateAfter } from '../time';
import { bilingualPlate, wallClock, type Asset } from '../world';

/**
 * The order counts: `remindOfEachKind` derives sample values from the position, such as the former
 * plate for index 4 ("RC") and a notice of 10 days for index 7.
 */
export const REMINDER_KINDS = [
  'Insurance',
  'Pollution',
  'FC',
  'Tax',
  'RC',
  'Permit',
  'Fitness Certificate',
  'Green Tax/Road Tax',
  'Speed governor',
  'Licence',
  'AVP',
  'National Permit',
  'Tyre Change',
  'Odometer',
  'Brake Fluid',
  'Air Filter',
  'Fuel Filter',
  'General Service',
  'TUV',
];
export const NOTICE_PERIODS = [
  '1 Day',
  '2 Days',
  '3 Days',
  '4 Days',
  '5 Days',
  '6 Days',
  '1 Week',
  '2 Week',
  '3 Week',
  '1 Month',
  '2 Month',
];
/**
 * `hireOut` picks one by `index % 3`, so with fewer than three names some vehicles would have no
 * hirer.
 */
export const HIRERS = ['Najd Contracting', 'Eastern Gate Logistics', 'Al Wadi Trading'];

/** The plate of a vehicle that a company no longer has. */
const FORMER = bilingualPlate('HTR 7350');

/** So many vehicles of each fleet have reminders of their inspections at first. */
const INSPECTED = 24;

/**
 * Days per unit of a notice, so "2#Week" gives 14. `saveReminder` takes 1 for a unit that is not
 * listed here, which covers "1#Day" and a bare "7".
 */
const DAYS: Readonly<Record<string, number>> = { Days: 1, Week: 7, Month: 30 };

interface Reminder extends Omit<MaintenanceReminderRow, 'state' | 'alertBy' | 'eventId'> {
  eventId: number;
  /**
   * Missing if the reminder is about a former vehicle; the stored `plateNo` then has to do.
   */
  vin?: string;
  /** The number of days between the notice and the due date. */
  notice: number;
}

/** A vehicle for the record with this number: those of neighbours are far apart in the list. */
function aVehicle(vehicles: readonly Asset[], i: number): Pick<Asset, 'vin' | 'plateNo'> {
  // The remainder wraps around: with 20 vehicles, the records 0, 1 and 2 get the vehicles 0, 11
  // and 2. The list must not be empty, as the remainder would be NaN.
  const { vin, plateNo } = vehicles[(i * 11) % vehicles.length];
  return { vin, plateNo };
}

/** The reminders, expenses and hired-out vehicles of one company. */
class Store {
  /**
   * Setting a key again keeps its place in a Map, so an edited reminder does not move. `reminders`
   * and `until` rely on this order to tell which is newest.
   */
  readonly reminders = new Map<number, Reminder>();
  readonly expenses = new Map<number, ExpenseRecord & { id: number }>();
  /**
   * The key is the `vin`, so a vehicle has one hirer at a time.
   */
  readonly hired = new Map<string, Omit<HiringCompanyRow, 'plateNo'>>();
  /**
   * Reminders and expenses share this counter, so no number occurs in both maps, and a deleted one
   * is not given out again.
   */
  next = 1;

  constructor(fleet: Fleet, company: string, now: Date) {
    const { vehicles } = fleet.origin(company);
    // `aVehicle` cannot pick from an empty list.
    if (!vehicles.length) return;
    // The order of these calls decides the ids and which reminder is newest: a "TUV" or "AVP" from
    // `remindOfEachKind` takes precedence in `until` over the one made here for the same vehicle.
    this.remindOfInspections(vehicles, now);
    this.remindOfEachKind(vehicles, now);
    this.spendAtFirst(vehicles, now);
    this.hireOut(vehicles, now);
  }

  /**
   * Due dates lie 20 to 299 days ahead, beyond the notice of 14 days, so these all start as
   * "Active". The letter code sets the two types apart: vehicle 0 gets 104 days for "TUV" (84) and
   * 85 for "AVP" (65).
   */
  private remindOfInspections(vehicles: readonly Asset[], now: Date): void {
    for (const { vin, plateNo, index } of vehicles.slice(0, INSPECTED))
      for (const type of ['TUV', 'AVP'])
        this.remind({
          vin,
          plateNo,
          type,
          subject: type === 'TUV' ? `TUV-${3100 + index}@City Inspection` : `AVP-${4100 + index}`,
          content: type === 'TUV' ? '10000Kms' : 'Gulf Union',
          fromDate: dateAfter(-60 - index, now),
          toDate: dateAfter(20 + ((index * 37 + type.charCodeAt(0)) % 280), now),
          description: '',
          emailId: 'fleet@example.com',
          notificationType: 'push#email',
          notice: 14,
        });
  }

  /**
   * Values rotate with the position so that each state occurs: index 0 ended 90 days ago
   * (Expired), index 1 ends in 3 days with 14 days' notice (Due), index 2 ends in 12 days with 1
   * day's notice (Active).
   */
  private remindOfEachKind(vehicles: readonly Asset[], now: Date): void {
    REMINDER_KINDS.forEach((type, i) => {
      const tuv = type === 'TUV';
      this.remind({
        ...(i === 4 ? { plateNo: FORMER } : aVehicle(vehicles, i)),
        type,
        subject: tuv ? 'TUV-2201@City Inspection' : `${type.slice(0, 3).toUpperCase()}-${2000 + i * 37}`,
        content: tuv ? '10000Kms' : ['Gulf Union', 'Najm Workshop', 'Al Yusr'][i % 3],
        fromDate: dateAfter(-200 + i, now),
        // some are long overdue, some are due now, some later
        toDate: dateAfter([-90, 3, 12, 40, 75, 160][i % 6], now),
        description: i % 4 ? '' : 'The original papers are in the office',
        emailId: [
          '',
          'fleet@example.com',
          'fleet@example.com#office@example.com',
          'yard@example.com,office@example.com',
        ][i % 4],
        notificationType: i % 4 ? 'push#email' : 'push',
        notice: i === 7 ? 10 : [7, 14, 1, 30][i % 4],
      });
    });
  }

  private spendAtFirst(vehicles: readonly Asset[], now: Date): void {
    for (let i = 0; i < 14; i++)
      this.spend({
        ...aVehicle(vehicles, i + 3),
        expense: i === 5 ? 'Fuel card' : ['Tyre replace', 'Breakdown', 'Glass crash'][i % 3],
        content: i === 5 ? 'Fuel card' : '',
        price: i === 8 ? 'on account' : String(180 + i * 65),
        fromDate: dateAfter(-i * 9, now),
        description: i % 2 ? 'Workshop in Riyadh' : 'On the road to Dammam',
      });
  }

  private hireOut(vehicles: readonly Asset[], now: Date): void {
    // Takes the vehicles 3, 43, 83 and so on. Each hiring lasts 150 days: that of vehicle 3 began
    // 33 days ago and ends in 117.
    for (const { vin, index } of vehicles.filter(({ index }) => index % 40 === 3))
      this.hired.set(vin, {
        hiringcompany: HIRERS[index % 3],
        effFrom: dateAfter(-30 - (index % 60), now),
        effTo: dateAfter(120 - (index % 60), now),
        lastUpdBy: 'fleet.manager',
        lastUpdDt: `${dateAfter(-2, now)} 08:30:00`,
      });
  }

  /**
   * The default applies also when undefined is passed, so `saveReminder` can hand over
   * `before?.eventId`: a change keeps its number, a new reminder draws the next one.
   */
  remind(reminder: Omit<Reminder, 'eventId'>, eventId = this.next++): void {
    this.reminders.set(eventId, { ...reminder, eventId });
  }
  /**
   * `id` comes last so that the numeric key replaces whatever id the record brought along.
   */
  spend(expense: ExpenseRecord, id = this.next++): void {
    this.expenses.set(id, { ...expense, id });
  }
}

/** Whether a value was sent. Forms always send it, but requests that were written by hand may not. */
const isText = (sent: unknown) => typeof sent === 'string';

/** The reminders, expenses and hired-out vehicles of all companies. */
export class Upkeep {
  private readonly of: (company: string) => Store;

  constructor(
    private readonly fleet: Fleet,
    private readonly now: () => Date,
  ) {
    this.of = fleet.keep(({ id }) => new Store(fleet, id, now()));
    // Only the hiring goes with the vehicle. Its reminders and expenses stay and fall back to
    // their stored plate.
    fleet.forgetWith({ delete: (vin, company) => this.of(company).hired.delete(vin) });
  }

  private plate = (company: string, vin?: string) => this.fleet.find(company, vin)?.plateNo;

  /** The reminders, the newest first. */
  reminders(company: string): MaintenanceReminderRow[] {
    const now = this.now();
    const today = dateAfter(0, now);
    return [...this.of(company).reminders.values()].toReversed().map(({ notice, vin, ...kept }) => {
      const row = { ...kept, plateNo: this.plate(company, vin) ?? kept.plateNo };
      // Without a due date there is no day to count back from.
      if (!row.toDate) return { ...row, alertBy: '', state: 'Active' };
      const alertBy = dateAfter(-notice, new Date(`${row.toDate}T12:00:00Z`));
      // Dates are compared as year-month-day text. Due on 20 March with 14 days' notice, a
      // reminder is "Due" from 6 March through 20 March and "Expired" from the 21st.
      let state = alertBy <= today ? 'Due' : 'Active';
      if (row.toDate < today) state = 'Expired';
      return { ...row, alertBy: `${alertBy}T00:00:00`, state };
    });
  }

  /** The day on which something like an inspection ends, by the newest reminder about it. */
  until({ company, vin }: Asset, type: string): string | undefined {
    const own = [...this.of(company).reminders.values()].filter(each => each.vin === vin && each.type === type);
    return own.at(-1)?.toDate || undefined;
  }

  /** Saves a reminder. Returns the service's own words: "success" for a new one, "updated" for a change. */
  saveReminder(company: string, record: MaintenanceReminderRecord): string {
    if (![record.fromDate, record.toDate].every(isText)) return 'failure';
    const store = this.of(company);
    // A missing id becomes NaN and an empty one 0. Neither is ever a key, as numbering starts at
    // 1, so both mean a new reminder.
    const before = store.reminders.get(Number(record.eventId));
    // A vehicle that the company does not have is ignored in favour of the earlier one, so a
    // reminder about a former vehicle can still be edited.
    const vin = this.plate(company, record.vin) ? record.vin : before?.vin;
    const plateNo = this.plate(company, vin) ?? before?.plateNo;
    const isCounted = !record.toDate && record.month;
    const toDate = isCounted ? this.monthsAfter(record.fromDate, Number(record.month)) : record.toDate.slice(0, 10);
    // the list calculates with date and notice ("2#Week", "7"): one odd record would make it fail for the whole company
    const isDay = /^\d{4}-\d\d-\d\d$/.test(toDate) && !Number.isNaN(Date.parse(toDate));
    // An empty due date passes only if no months were sent; otherwise it means that `monthsAfter`
    // failed. The notice may have three digits at most.
    const dated = (isDay || (!toDate && !record.month)) && /^\d{0,3}(#|$)/.test(record.alertBy ?? '');
    if (!plateNo || !dated || (record.methodOf === 'edit' && !before)) return 'failure';
    const [count, unit = ''] = (record.alertBy ?? '').split('#');
    // For these, two form fields share one column: "TUV-2201" and "City Inspection" become
    // "TUV-2201@City Inspection", and the content holds the kilometres.
    const inspection = record.type === 'TUV' && record.month !== undefined;
    store.remind(
      {
        vin,
        plateNo,
        toDate,
        type: record.type,
        subject: inspection ? `${record.subject}@${record.content}` : record.subject,
        content: inspection ? `${record.kiloMeter}Kms` : record.content,
        fromDate: record.fromDate,
        description: record.description,
        emailId: record.emailId,
        notificationType: record.noficationBy,
        notice: record.alertBy ? Number(count) * (DAYS[unit] ?? 1) : (before?.notice ?? 7),
      },
      before?.eventId,
    );
    return before ? 'updated' : 'success';
  }
  private monthsAfter(from: string, months: number): string {
    const day = new Date(`${from.slice(0, 10)}T12:00:00Z`);
    // Remembered to detect an overflow: 31 January plus one month rolls into March, where the day
    // differs from 31.
    const date = day.getUTCDate();
    day.setUTCMonth(day.getUTCMonth() + months);
    if (day.getUTCDate() !== date) day.setUTCDate(0); // the month has no such day: take its last one
    // `toISOString` throws on an invalid date, so a bad start or count gives an empty text, which
    // `saveReminder` refuses.
    return Number.isNaN(+day) ? '' : day.toISOString().slice(0, 10);
  }
  deleteReminder = (company: string, id: string) => this.of(company).reminders.delete(Number(id));

  expenses = (company: string): ExpenseRecord[] =>
    [...this.of(company).expenses.values()]
      .map(expense => ({ ...expense, plateNo: this.plate(company, expense.vin) ?? expense.plateNo }))
      .toSorted((a, b) => b.fromDate.localeCompare(a.fromDate));
  saveExpense(company: string, record: ExpenseRecord): boolean {
    const store = this.of(company);
    const before = store.expenses.get(Number(record.id));
    const plateNo = this.plate(company, record.vin) ?? before?.plateNo;
    // `expenses` sorts by `fromDate` as text, so one record without it would break the whole list.
    // An id that was sent must exist.
    if (!plateNo || !isText(record.fromDate) || (record.id !== undefined && !before)) return false;
    store.spend({ ...record, plateNo }, before?.id);
    return true;
  }
  deleteExpense = (company: string, id: string) => this.of(company).expenses.delete(Number(id));

  /** The vehicles that are hired out today. */
  hired(company: string): HiringCompanyRow[] {
    const today = dateAfter(0, this.now());
    return [...this.of(company).hired].flatMap(([vin, hiring]) => {
      const plateNo = this.plate(company, vin);
      // The last day still counts. Hirings that have ended stay in the map but are left out here.
      return plateNo && hiring.effTo >= today ? { plateNo, ...hiring } : [];
    });
  }
  /** Hires vehicles out. If the hirer is the company itself, they come back. */
  hire(company: string, vins: readonly string[], hirer: string, user: string): void {
    const { hired } = this.of(company);
    // Unknown vehicles are skipped without an error, and a new hirer replaces the former one.
    for (const vin of vins)
      if (hirer === company) hired.delete(vin);
      else if (this.fleet.find(company, vin))
        hired.set(vin, {
          hiringcompany: hirer,
          effFrom: dateAfter(0, this.now()),
          effTo: dateAfter(365, this.now()),
          lastUpdBy: user,
          lastUpdDt: wallClock(this.now()),
        });
  }
}
