import { ALERT_TYPES, isType } from '../../src/app/domain/alert-rules/types';
import { parsed } from '../../src/app/domain/reply';
import { daysOf, maskOf, WEEK_DAYS, type WeekDay } from '../../src/app/domain/week-days';
import type { AlertConfigRequest, AlertConfigRow } from '../../src/app/interfaces/alert-rules';
import type { AlertToggleRequest, AlertToggleRow } from '../../src/app/interfaces/settings';
import type { Fleet } from './fleet';
import { dateAfter } from '../time';
import { text } from './vehicle-papers';
import { dateOfDay, secondOf, watchedTypes, type Asset, type Company, type CompanyMode, type Watch } from '../world';

/** What to be told about one vehicle. */
export interface Rule {
  type: string;
  vin: string;
  /** What the vehicle was called when the rule was made. */
  plateNo: string;
  owner: string;
  active: boolean;
  /** The limit, written in the way of its type. */
  range: string;
  /** Minutes until it alerts again. */
  interval: number;
  time: string;
  /** A mask of week days. */
  days: number;
  validity: string;
  expiry: string;
  numbers: string[];
  addresses: string[];
  /** Of speed rules. */
  seconds?: number;
  /** When it was made, or last changed. */
  since: Date;
}

/** One company's rules. */
interface Store {
  /** The newest first, to be read and changed in place. */
  rules: Rule[];
  /** As they were until somebody changed or deleted them: what they told stays told. */
  former: (Rule & { until: Date })[];
  /** What follows from all of them for each vehicle, until one changes. */
  watches?: ReadonlyMap<string, readonly Watch[]>;
}

/** Who asks. An administrator sees and changes everybody's rules, others their own. */
export interface Asker {
  company: string;
  user: string;
  admin: boolean;
}

/** The companies' alert rules, each company's made when it is first asked for. */
export class Rules {
  private readonly store: (company: string) => Store;

  constructor(
    private readonly fleet: Fleet,
    private readonly now: () => Date,
  ) {
    this.store = fleet.keep(company => ({ rules: seed(company, now()), former: [] }));
  }

  of = (company: string) => this.store(company).rules;

  /** What is decided about a vehicle's alerts. */
  watches(asset: Asset): readonly Watch[] | undefined {
    const store = this.store(asset.company);
    store.watches ??= watchesOf([...store.rules, ...store.former]);
    return store.watches.get(asset.vin);
  }

  /** Remembers what a rule was until now. */
  private end(company: string, ...rules: readonly Rule[]): void {
    const store = this.store(company);
    const until = this.now();
    store.former.push(...rules.map(rule => ({ ...rule, until })));
    store.watches = undefined;
  }

  rows({ company, user, admin }: Asker, types: readonly string[]): AlertConfigRow[] {
    return this.of(company)
      .filter(rule => (admin || rule.owner === user) && types.some(type => isType(type, rule.type)))
      .map(rule => ({
        alertType: rule.type,
        'Plate Number': this.fleet.find(company, rule.vin)?.plateNo ?? rule.plateNo,
        'Vehicle Details': rule.vin,
        'Interval (Minutes)': rule.interval,
        Time: rule.time,
        Range: rule.range,
        Expiry: rule.expiry,
        'Email Address': rule.addresses.join('#'),
        'Mobile Number': rule.numbers.join('#'),
        User: rule.owner,
        Validity: rule.validity,
        Status: rule.active ? 'Subscribed' : 'Unsubscribed',
        Day: rule.days,
        SecondsInIgnore: rule.seconds ?? '',
      }));
  }

  /** Adds a rule for each of its vehicles, or none if one has it already. Answers whether it did. */
  add({ company, user }: Asker, request: AlertConfigRequest): boolean {
    const rules = this.of(company);
    const fresh = this.read(company, { ...request, userId: user });
    const held = new Set(rules.map(keyOf));
    if (fresh.some(rule => held.has(keyOf(rule)))) return false;
    rules.unshift(...fresh);
    this.end(company);
    return true;
  }

  /** Rules have no number: what changes one tells what it was before. */
  change({ company, user, admin }: Asker, request: AlertConfigRequest): void {
    const rules = this.of(company);
    const before = parsed<Record<string, unknown>>(request.oldValue, {});
    for (const rule of this.read(company, request)) {
      if (!admin && rule.owner !== user) continue;
      const was = {
        ...rule,
        range: text(before['range'] ?? rule.range),
        time: text(before['time'] ?? rule.time),
        days: before['days'] === undefined ? rule.days : maskOfText(before['days']),
      };
      const place = rules.findIndex(other => other.vin === was.vin && keyOf(other) === keyOf(was));
      if (place < 0) this.end(company);
      else this.end(company, rules[place]);
      if (place < 0) rules.push(rule);
      else rules[place] = { ...rule, expiry: rule.validity === rules[place].validity ? rules[place].expiry : '' };
    }
  }

  /** A user has another name from now on. */
  passOn(company: string, from: string, to: string): void {
    for (const rule of this.of(company)) if (rule.owner === from) rule.owner = to;
  }

  /** One vehicle's id stands for its `owner`'s rule; a list of them for all rules that the asker may delete. */
  remove({ company, user, admin }: Asker, type: string, vins: string, owner: string): void {
    const rules = this.of(company);
    const chosen = new Set(vins.split(',').filter(Boolean));
    const everybodys = admin && vins.endsWith(',');
    const goes = (rule: Rule) =>
      isType(rule.type, type) &&
      chosen.has(rule.vin) &&
      (everybodys || (rule.owner === owner && (admin || owner === user)));
    this.end(company, ...rules.filter(goes));
    rules.splice(0, rules.length, ...rules.filter(rule => !goes(rule)));
  }

  /**
   * The rules as the settings switch them, and what the company is told without one. A type that not every one of these vehicles has gets a row that is off for
   * one of the others.
   */
  switches({ company, user, admin }: Asker, vehicles: readonly Asset[]): AlertToggleRow[] {
    const asked = new Set(vehicles.map(({ vin }) => vin));
    const rules = this.of(company).filter(rule => asked.has(rule.vin) && (admin || rule.owner === user));
    const unruled = vehicles.flatMap(asset => {
      const decided = new Set(this.watches(asset)?.map(({ type }) => type));
      return watchedTypes(asset).flatMap(type => (decided.has(type) ? [] : { type, vin: asset.vin }));
    });
    const holders = new Map<string, Set<string>>();
    for (const { type, vin } of [...rules, ...unruled]) holders.set(type, (holders.get(type) ?? new Set()).add(vin));
    return [
      ...[...holders].filter(([, vins]) => vins.size < asked.size).map(([alertType]) => ({ alertType, status: 0 })),
      ...rules.map(({ type, active, range, interval }) => ({
        alertType: type,
        status: +active,
        alertRange: range,
        refInterval: interval,
      })),
      ...unruled.map(({ type }) => ({
        alertType: type,
        status: 1,
        alertRange: LIMITS.RIR[type] ?? '1',
        refInterval: 10,
      })),
    ];
  }

  /** Turns a type of alert on or off: the rules that there are, and a new one for each vehicle without. */
  turn({ company, user, admin }: Asker, request: AlertToggleRequest): void {
    const rules = this.of(company);
    const held = new Map<string, Rule[]>();
    for (const rule of rules)
      if (isType(rule.type, request.alerttype) && (admin || rule.owner === user))
        held.set(rule.vin, [...(held.get(rule.vin) ?? []), rule]);
    for (const fresh of this.read(company, request as unknown as AlertConfigRequest)) {
      const { active, range, interval } = fresh;
      const own = held.get(fresh.vin);
      if (own) {
        this.end(company, ...own);
        for (const rule of own) Object.assign(rule, { since: this.now(), active }, active && { range, interval });
      } else if (active) rules.push(fresh);
      else this.end(company, fresh); // nobody is told any more, and there is no rule to list
    }
    this.end(company);
  }

  private read(company: string, request: AlertConfigRequest): Rule[] {
    const [amount, unit] = text(request.interval ?? '1').split('#');
    const given = (...values: unknown[]) => values.map(text).filter(Boolean);
    const rule = {
      type: text(request.alerttype),
      owner: text(request.userId),
      active: text(request.status) === '1',
      range: text(request.range),
      interval: (parseFloat(amount) || 1) * (unit === 'Hours' ? 60 : 1),
      time: text(request.time),
      days: maskOfText(request.days),
      validity: text(request.validity),
      expiry: '',
      numbers: given(request.mobile, request.mobile1),
      addresses: given(request.email, request.email1),
      seconds: request.SecondsInIgnore === undefined ? undefined : Number(request.SecondsInIgnore) || 0,
      since: this.now(),
    };
    const rules = this.of(company);
    return (request.vehicleDatas ?? []).flatMap(({ vin, plateNo }) => {
      const known = this.fleet.find(company, vin);
      return known || rules.some(other => other.vin === vin)
        ? { ...rule, vin, plateNo: known?.plateNo ?? text(plateNo) }
        : [];
    });
  }
}

const maskOfText = (days: unknown) =>
  maskOf(
    text(days)
      .split('#')
      .filter((day): day is WeekDay => WEEK_DAYS.includes(day as WeekDay)),
  );

/** "08:00" in seconds; NaN where none can be read. */
const secondsOf = (clock = '') => secondOf(clock) * 60;

function watchesOf(rules: readonly (Rule & { until?: Date })[]): ReadonlyMap<string, readonly Watch[]> {
  const found = new Map<string, Watch[]>();
  for (const { type, vin, active, range, interval, time, days, expiry, since, until } of rules) {
    if (isType(type, 'DOOROPEN')) continue; // no vehicle tells of its doors
    const [from, to] = time.split('_').map(secondsOf);
    const watch: Watch = {
      type: Object.keys(ALERT_TYPES).find(name => isType(name, type)) ?? type,
      active,
      limit: Number(range) || undefined,
      since,
      until,
      interval: interval * 60,
      isOn: (day, second) => {
        const date = dateOfDay(day);
        const isDay = !days || daysOf(days).includes(WEEK_DAYS[new Date(date).getUTCDay()]);
        return isDay && !(second < from) && !(second >= to + 60) && (!expiry || date <= expiry);
      },
    };
    found.set(vin, [...(found.get(vin) ?? []), watch]);
  }
  return found;
}

/** No two rules share it. */
const keyOf = ({ type, vin, owner, range, time, days }: Rule) =>
  JSON.stringify([type.toUpperCase(), vin, owner, range, time, days]);

/** The limits with which each product mode begins. */
const LIMITS: Record<CompanyMode, Record<string, string>> = {
  RIR: {
    MOVEMENT: '30',
    OVERSPEED: '80',
    IDLE: '600',
    STOP: '5400',
    TOWED: '60',
    POWERCUT: '',
    OPTIME: '06:00_18:00',
    FATIGUE: '4#30',
    'FUEL MAX THRESHOLD': '55',
    TEMPERATURE1: 'Running,Idle#1',
  },
  VAV: { IDLE: '1200', SOS: '1', LowBattery: '15' },
  DRAVO: { ENGINESTATUS: '1', POWERCUT: '', LowBattery: '11' },
  ZOV: { POWERCUT: '', TEMPERATURE1: 'Running,Stop,Idle,Towed#1' },
};
const OWNERS = ['fleet.manager', 'trip.planner', 'night.desk'];
const SUNDAY_TO_THURSDAY = 124;

function seed({ mode, vehicles }: Company, now: Date): Rule[] {
  if (!vehicles.length) return [];
  const rule = (type: string, range: string, { vin, plateNo }: Pick<Asset, 'vin' | 'plateNo'>, n: number): Rule => ({
    type,
    range,
    vin,
    plateNo,
    owner: OWNERS[n % OWNERS.length],
    active: true,
    interval: type === 'FUEL MAX THRESHOLD' ? 20 : [10, 15, 30][n % 3],
    time: n % 4 === 3 ? '08:00_17:30' : '0:00_23:59',
    days: n % 5 === 4 ? SUNDAY_TO_THURSDAY : 127,
    validity: '2',
    expiry: '',
    numbers: n % 6 === 1 ? ['0551234567'] : [],
    addresses: n % 4 === 2 ? ['dispatch@fleet.com'] : [],
    seconds: type === 'OVERSPEED' ? 20 : undefined,
    since: now,
  });
  const limits = Object.entries(LIMITS[mode]);
  // neighbours in the list are different vehicles
  const rules = Array.from({ length: limits.length * 6 }, (_, n) => {
    const [type, range] = limits[n % limits.length];
    return rule(type, range, vehicles[(n * 37) % vehicles.length], Math.floor(n / limits.length) + n);
  });
  if (mode !== 'RIR') return rules.map(one => ({ ...one, owner: OWNERS[0] }));

  const [speeding, faster] = rules.filter(({ type }) => type === 'OVERSPEED');
  Object.assign(faster, { vin: speeding.vin, plateNo: speeding.plateNo, owner: speeding.owner, range: '100' });
  Object.assign(speeding, {
    numbers: ['0551234567', '0557654321'],
    addresses: ['night@centralregion.example', 'dispatch@fleet.com'],
  });
  const [idling, longer] = rules.filter(({ type }) => type === 'IDLE');
  idling.active = false;
  Object.assign(longer, { validity: '30', expiry: dateAfter(41, now) });
  const gone = { vin: 'CRL09999', plateNo: 'TRB 9140@,@ط ر ب 9140' };
  Object.assign(
    rules.find(({ type }) => type === 'TOWED')!,
    gone,
  );
  // every door is watched: the settings turn this on, the list of rules doesn't know the type
  return [...rules, ...vehicles.map(vehicle => rule('DOOROPEN', '1', vehicle, 0))];
}
