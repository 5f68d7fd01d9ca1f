import { ALERT_TYPES, isType } from '../../src/app/domain/alert-rules/types';
import { parsed } from '../../src/app/domain/reply';
import { maskOf, WEEK_DAYS, type WeekDay } from '../../src/app/domain/week-days';
import type { AlertConfigRequest, AlertConfigRow } from '../../src/app/interfaces/alert-rules';
import type { AlertToggleRequest, AlertToggleRow } from '../../src/app/interfaces/settings';
import type { Fleet } from './fleet';
import { dateAfter } from '../time';
import { text } from './vehicle-papers';
import { during, isRuled, watchedTypes, type Asset, type Company, type CompanyMode, type AlertWatch } from '../world';

/** An alert rule for one vehicle. */
export interface Rule {
  type: string;
  vin: string;
  /** The vehicle's name when the rule was made. */
  plateNo: string;
  owner: string;
  active: boolean;
  /** The limit, in the form that its type has. */
  range: string;
  /** The minutes until the alert can be raised again. */
  interval: number;
  time: string;
  /** The days of the week, as a bit mask. */
  days: number;
  validity: string;
  expiry: string;
  numbers: string[];
  addresses: string[];
  /** Only for rules about speed. */
  seconds?: number;
  /** When the rule was made or last changed. */
  since: Date;
}

/** The rules of one company. */
interface Store {
  /** The newest rule first. The entries are changed in place. */
  rules: Rule[];
  /** Rules as they were before a change or deletion. Alerts that they have raised stay in the lists. */
  former: (Rule & { until: Date })[];
  /** What to watch for each vehicle, made from all rules. Deleted when a rule changes. */
  watches?: ReadonlyMap<string, readonly AlertWatch[]>;
}

/** The user who asks. Administrators see and change the rules of all users, others only their own. */
export interface RuleUser {
  company: string;
  user: string;
  admin: boolean;
}

/** The alert rules of all companies. Those of a company are made when they are first needed. */
export class Rules {
  private readonly store: (company: string) => Store;

  constructor(
    private readonly fleet: Fleet,
    private readonly now: () => Date,
  ) {
    this.store = fleet.keep(company => ({ rules: seed(company, now()), former: [] }));
  }

  of = (company: string) => this.store(company).rules;

  /** These types of alert, joined by ",", and all others that the company's rules can raise. */
  typesWith(company: string, usual: string): string {
    const ruled = this.of(company).filter(({ type, active }) => active && isRuled(raisedType(type)));
    return [...new Set([...usual.split(','), ...ruled.map(({ type }) => raisedType(type))])].join(',');
  }

  /** The rules for a vehicle's alerts; undefined if it has none. */
  watches(asset: Asset): readonly AlertWatch[] | undefined {
    const store = this.store(asset.company);
    store.watches ??= this.watchesOf(asset.company, [...store.rules, ...store.former]);
    return store.watches.get(asset.vin);
  }

  private watchesOf(
    company: string,
    rules: readonly (Rule & { until?: Date })[],
  ): ReadonlyMap<string, readonly AlertWatch[]> {
    const found = new Map<string, AlertWatch[]>();
    const { mode } = this.fleet.company(company);
    for (const { type, vin, active, range, interval, time, days, expiry, since, until } of rules) {
      if (mode === 'RIR' && isType(type, 'DOOROPEN')) continue; // vehicles report no doors
      const sensor = TEMPERATURE.exec(type)?.[1];
      const watch: AlertWatch = {
        // of people, the app's settings call it "TOWED" when they leave their zone
        type: mode === 'VAV' && isType(type, 'TOWED') ? 'GEOFENCE OUT' : raisedType(type),
        active,
        limit: Number(range) || undefined,
        range,
        sensor: sensor ? () => this.sensorOf(company, vin, sensor) : undefined,
        since,
        until,
        interval: interval * 60,
        isOn: during(days, time, expiry),
      };
      found.set(vin, [...(found.get(vin) ?? []), watch]);
    }
    return found;
  }

  /** The range that a vehicle's temperature sensor has now. */
  private sensorOf(company: string, vin: string, number: string): { min?: number; max?: number } | undefined {
    const asset = this.fleet.find(company, vin);
    const sensor = asset && this.fleet.record(asset)[`TEMPERATURESENSOR${number}` as 'TEMPERATURESENSOR1'];
    return sensor && { min: Number(sensor.min), max: Number(sensor.max) };
  }

  /** Keeps rules as they were until now. */
  private end(company: string, ...rules: readonly Rule[]): void {
    const store = this.store(company);
    const until = this.now();
    store.former.push(...rules.map(rule => ({ ...rule, until })));
    store.watches = undefined;
  }

  rows({ company, user, admin }: RuleUser, types: readonly string[]): AlertConfigRow[] {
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

  /** Adds a rule for each vehicle. Adds none, and returns false, if one of the vehicles has such a rule already. */
  add({ company, user }: RuleUser, request: AlertConfigRequest): boolean {
    const rules = this.of(company);
    const fresh = this.read(company, { ...request, userId: user });
    const held = new Set(rules.map(keyOf));
    if (fresh.some(rule => held.has(keyOf(rule)))) return false;
    rules.unshift(...fresh);
    this.end(company);
    return true;
  }

  /** Changes rules. Changes none, and returns false, if one of them was deleted. */
  change({ company, user, admin }: RuleUser, requests: readonly AlertConfigRequest[]): boolean {
    const rules = this.of(company);
    const changes = requests.flatMap(request => {
      const theirs = this.read(company, request).filter(({ owner }) => admin || owner === user);
      return theirs.map(rule => ({ rule, before: changedBy(request, rule, rules) }));
    });
    if (!changes.every(({ before }) => before)) return false;
    for (const { rule, before } of changes) {
      this.end(company, before!);
      Object.assign(before!, rule, { expiry: rule.validity === before!.validity ? before!.expiry : '' });
    }
    return true;
  }

  /** Moves the rules of a user who has got another name. */
  passOn(company: string, from: string, to: string): void {
    for (const rule of this.of(company)) if (rule.owner === from) rule.owner = to;
  }

  /**
   * Deletes rules of a type: that of `owner` if there is a single vehicle id, or all that the user may delete if there
   * is a list of ids.
   */
  remove({ company, user, admin }: RuleUser, type: string, vins: string, owner: string): void {
    const rules = this.of(company);
    const chosen = new Set(vins.split(',').filter(Boolean));
    const isList = vins.endsWith(',');
    const goes = (rule: Rule) => {
      if (!isType(rule.type, type) || !chosen.has(rule.vin)) return false;
      if (admin && isList) return true;
      return rule.owner === owner && (admin || owner === user);
    };
    this.end(company, ...rules.filter(goes));
    rules.splice(0, rules.length, ...rules.filter(rule => !goes(rule)));
  }

  /**
   * The rules for the switches in the app's settings, and the alerts that the company gets without a rule. If not all
   * vehicles have a rule of a type, one of those without gets a row that is off. The switches are the company's: all
   * users see the same.
   */
  switches(company: string, vehicles: readonly Asset[]): AlertToggleRow[] {
    const asked = new Set(vehicles.map(({ vin }) => vin));
    const rules = this.of(company).filter(rule => asked.has(rule.vin));
    const unruled = vehicles.flatMap(asset => {
      const decided = new Set(this.watches(asset)?.map(({ type }) => type));
      return watchedTypes(asset).flatMap(type => (decided.has(type) ? [] : { type, vin: asset.vin }));
    });
    const holders = new Map<string, Set<string>>();
    for (const { type, vin } of [...rules, ...unruled]) {
      const name = switchOf(type);
      holders.set(name, (holders.get(name) ?? new Set()).add(vin));
    }
    return [
      ...[...holders].filter(([, vins]) => vins.size < asked.size).map(([alertType]) => ({ alertType, status: 0 })),
      ...rules.map(({ type, active, range, interval }) => ({
        alertType: switchOf(type),
        status: +active,
        alertRange: range,
        refInterval: interval,
      })),
      ...unruled.map(({ type }) => ({
        alertType: switchOf(type),
        status: 1,
        alertRange: LIMITS.RIR[type] ?? '1',
        refInterval: 10,
      })),
    ];
  }

  /** Switches a type of alert on or off: changes the existing rules, and adds one for each vehicle without. */
  turn(company: string, request: AlertToggleRequest): void {
    const rules = this.of(company);
    const held = new Map<string, Rule[]>();
    for (const rule of rules)
      if (switchOf(rule.type) === switchOf(request.alerttype))
        held.set(rule.vin, [...(held.get(rule.vin) ?? []), rule]);
    for (const fresh of this.read(company, request as unknown as AlertConfigRequest)) {
      const { active, range, interval } = fresh;
      const own = held.get(fresh.vin);
      if (own) {
        this.end(company, ...own);
        for (const rule of own) Object.assign(rule, { since: this.now(), active }, active && { range, interval });
      } else if (active) rules.push(fresh);
      // when it is switched off, the new rule only ends the alerts that need no rule: it must not be in the list
      else this.end(company, fresh);
    }
    // two rules with different limits may have become the same one
    const keys = new Set<string>();
    const different = rules.filter(rule => keys.size < keys.add(keyOf(rule)).size);
    rules.splice(0, rules.length, ...different);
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

/** The number of a temperature sensor. The settings and the list of rules have different names for its type. */
const TEMPERATURE = /^TEMPERATURE(?:SENSOR)?(\d)$/i;

/** What the alerts are called that a rule of this type raises. */
function raisedType(type: string): string {
  const sensor = TEMPERATURE.exec(type)?.[1];
  return sensor ? `TEMPRATURESENSOR${sensor}` : (Object.keys(ALERT_TYPES).find(name => isType(name, type)) ?? type);
}

/** The name of a type in the app's settings. */
const switchOf = (type: string) =>
  raisedType(type).replace('TEMPRATURE', 'TEMPERATURE').replace('GEOFENCE OUT', 'TOWED');

/** The values by which a rule is found. No two rules have the same ones. */
const keyOf = ({ type, vin, owner, range, time, days }: Rule) =>
  JSON.stringify([type.toUpperCase(), vin, owner, range, time, days]);

/**
 * The stored rule that a request changes. Rules have no id: the request has the old values. If it came before, and only
 * the answer got lost, the rule has the new values already.
 */
function changedBy({ oldValue }: AlertConfigRequest, rule: Rule, rules: readonly Rule[]): Rule | undefined {
  const before = parsed<Record<string, unknown>>(oldValue, {});
  const was = {
    ...rule,
    range: text(before['range'] ?? rule.range),
    time: text(before['time'] ?? rule.time),
    days: before['days'] === undefined ? rule.days : maskOfText(before['days']),
  };
  const find = (key: string) => rules.find(other => other.vin === rule.vin && keyOf(other) === key);
  return find(keyOf(was)) ?? find(keyOf(rule));
}

/** The limits of the first rules in each product mode. */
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
  // rules that follow each other in the list are about different vehicles
  const rules = Array.from({ length: limits.length * 6 }, (_, n) => {
    const [type, range] = limits[n % limits.length];
    return rule(type, range, vehicles[(n * 37) % vehicles.length], Math.floor(n / limits.length) + n);
  });
  if (mode !== 'RIR') return rules.map(one => ({ ...one, owner: OWNERS[0] }));

  // the demo's alerts are those that a company gets without these
  for (const one of rules) if (isRuled(raisedType(one.type))) one.active = false;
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
  // each vehicle has a rule for its door. The settings can switch it, but the list of rules does not know this type
  return [...rules, ...vehicles.map(vehicle => rule('DOOROPEN', '1', vehicle, 0))];
}
