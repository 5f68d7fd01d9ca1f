/*
 * Describes the rule editor's fields as data: key, label, kind, choices and whether an entry is
 * required. `ruleFields` puts the list together, with `limitFields` supplying the part that
 * depends on the alert type and `contactFields` the part for numbers and addresses. The lists are
 * computed from the current entries, so another type or fuel unit gives other fields. With `many`
 * set, some limits are left out and just the type and the vehicles stay required.
 */
import { contactFields } from '../../components/contacts/contacts';
import type { FieldOf } from '../../components/field/entry';
import type { Limit } from '../../domain/alert-rules/limits';
import { alertType, fieldsOfLimit, isOfTank, isType } from '../../domain/alert-rules/types';
import { lookUp } from '../../domain/look-up';
import { textOf } from '../../domain/text';
import { STATUSES_OF_A_RULE, VALIDITIES, type AlertConfigRow } from '../../interfaces/alert-rules';
import { CHOOSE } from './checks';
import type { RuleEntries } from './entries';

type RuleField = FieldOf<RuleEntries>;

/**
 * Both ends are included, hence the + 1: `numbers(1, 23)` gives 23 choices, '1' to '23'. The
 * values are texts.
 */
const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, i) => ({ value: String(from + i), label: String(from + i) }));
const HOURS = numbers(1, 23);
const MINUTES = numbers(0, 59);
const SIDES = [
  { value: 'outofrange', label: 'Out of range' },
  { value: 'betweenrange', label: 'Within range' },
];

/** The labels of the limits, for all types that have no label of their own. */
const LIMITS: { readonly [L in Limit]?: RuleField } = {
  seconds: { key: 'seconds', label: 'Seconds to ignore', kind: 'number', unit: 's', half: true },
  from: { key: 'from', label: 'Works from', kind: 'time', half: true },
  to: { key: 'to', label: 'Works until', kind: 'time', half: true },
  hours: { key: 'hours', label: 'Hours', kind: 'choice', choices: () => HOURS, half: true },
  minutes: { key: 'minutes', label: 'Minutes', kind: 'choice', choices: () => MINUTES, half: true },
  statuses: { key: 'statuses', label: 'Vehicle status', kind: 'choices', choices: () => STATUSES_OF_A_RULE, all: true },
  side: { key: 'side', label: 'Alerts when', kind: 'choice', choices: () => SIDES },
  interval: { key: 'interval', label: 'Alert interval', kind: 'number', half: true },
};

/**
 * Speed and duration limits get a label and unit of their own; any other type gets the plain label
 * without a unit.
 */
function limitField(type: string): RuleField {
  // `as const` keeps 'limit' and 'number' as literal types, which the spread results need in order
  // to fit `RuleField`.
  const field = { key: 'limit', kind: 'number', half: true } as const;
  if (isType(type, 'OVERSPEED')) return { ...field, label: 'Speed limit', unit: 'km/h' };
  const isTime = ['STOP', 'IDLE', 'TOWED'].some(name => isType(type, name));
  return isTime ? { ...field, label: 'Longer than', unit: 'min' } : { ...field, label: 'Limit' };
}

/** The fields for the limit of this type. Some of them can't be changed for many rules at once. */
export function limitFields({ type, fuelIn }: RuleEntries, many: boolean): readonly RuleField[] {
  // A type that doesn't say what it needs requires everything it asks for. An unknown type asks
  // for nothing and so gets no limit fields.
  const { asks = [], needs = asks } = alertType(type) ?? {};
  // In a bulk change, a tank type loses all three of these fields, and so does a type whose limit
  // is optional.
  const out = many && (isOfTank(type) || !needs.includes('limit')) ? ['limit', 'level', 'quantity'] : [];
  const unit = fuelIn === 'Litre' ? 'L' : '%';
  const ofTank: { readonly [L in Limit]?: RuleField } = {
    level: { key: 'level', label: 'Fuel level', kind: 'number', unit, half: true },
    quantity: { key: 'quantity', label: 'Alert interval', kind: 'number', unit, half: true },
  };
  // A limit without a description yields an empty list, which `flatMap` drops. `required` ends up
  // as false, as the text from `CHOOSE`, or as true if there is no such text.
  return asks
    .filter(limit => !out.includes(limit))
    .flatMap(limit => (limit === 'limit' ? limitField(type) : (LIMITS[limit] ?? ofTank[limit] ?? [])))
    .map(field => ({
      ...field,
      required: !many && needs.includes(field.key as Limit) && (lookUp(CHOOSE, field.key) ?? true),
      leads: fieldsOfLimit(type).includes(field.key as Limit),
    }));
}

/** All fields of the editor, in their order on the screen. */
export function ruleFields(entries: RuleEntries, many: boolean, row?: AlertConfigRow): readonly RuleField[] {
  // A listed validity that is not among the usual choices is added as one more, labelled with the
  // row's expiry or else the value itself. Without it, the field would have no choice that matches
  // the rule.
  const own = textOf(row?.Validity);
  const known = !own || VALIDITIES.some(({ value }) => value === own);
  const validities = known ? VALIDITIES : [...VALIDITIES, { value: own, label: row?.Expiry || own }];
  // For many rules, `contactFields` is asked as if both SMS and mail were switched on, whatever
  // the entries say. The result is made optional below, since an empty contact leaves each rule's
  // own.
  const contacts: readonly RuleField[] = contactFields(many ? { ...entries, sms: true, mail: true } : entries);
  return [
    { key: 'type', label: 'Alert type', required: 'Choose an alert type.' },
    { key: 'vins', label: 'Vehicles', kind: 'vehicle', required: true },
    ...limitFields(entries, many),
    { key: 'days', label: 'Days', kind: 'choices', required: many ? false : 'Choose at least one day.' },
    { key: 'start', label: 'From', kind: 'time', required: !many, half: true },
    { key: 'end', label: 'To', kind: 'time', required: !many, half: true },
    { key: 'validity', label: 'Valid for', kind: 'choice', choices: () => validities, required: !many },
    ...(many ? contacts.map(field => ({ ...field, required: false })) : contacts),
  ];
}
