import { type Contacts, NO_CONTACTS } from '../../domain/contacts';
import { daysOf, WEEK_DAYS, type WeekDay } from '../../domain/week-days';
import type { ZoneAssociationRow } from '../../interfaces/zones';

export type ZoneLinkMode = 'add' | 'edit' | 'multi';

/**
 * What the form holds. If it changes several links at once it begins empty, and only the fields that were changed are
 * sent.
 */
export interface ZoneLinkEntries extends Contacts {
  /** The zones' keys in the catalogue, such as "12-freeForm". */
  zones: readonly string[];
  /** Vehicle ids. */
  vehicles: readonly string[];
  status?: boolean;
  onLeave?: boolean;
  onEnter?: boolean;
  days: readonly WeekDay[];
  between: string;
  /** The number of days for which the alerts are valid. */
  validFor: string;
}

export const ALERT_HOURS = [
  { value: '06:01_23:59', label: 'Except 12:00 AM to 06:00 AM' },
  { value: '0:00_23:59', label: 'Any Time' },
];
export const VALID_FOR = [
  { value: '0', label: 'Forever' },
  { value: '2', label: 'Two days' },
  { value: '7', label: 'One week' },
];

const [exceptNight, anyTime] = ALERT_HOURS.map(({ value }) => value);
const NONE: ZoneLinkEntries = {
  ...NO_CONTACTS,
  zones: [],
  vehicles: [],
  days: [],
  between: '',
  validFor: '',
};

const isOn = (flag: unknown) => String(flag) === 'true';
const list = (...texts: (string | undefined)[]) => texts.filter(Boolean).join(',');

/** What the form begins with. `links` are the links that it changes. */
export function zoneLinkEntries(mode: ZoneLinkMode, links: readonly ZoneAssociationRow[]): ZoneLinkEntries {
  if (mode === 'add') return { ...NONE, days: WEEK_DAYS, between: exceptNight, validFor: '0' };
  const chosen = {
    ...NONE,
    zones: [...new Set(links.map(({ id }) => id))],
    vehicles: [...new Set(links.map(({ vin }) => vin))],
  };
  const [link] = links;
  if (mode === 'multi' || !link) return chosen;
  return {
    ...chosen,
    status: isOn(link.status),
    onLeave: isOn(link.onLeave),
    onEnter: isOn(link.onEnter),
    sms: isOn(link.smsThrough) || isOn(link.smsThrough1),
    numbers: list(link.mobileNumber, link.mobileNumber1),
    mail: isOn(link.throughEmail) || isOn(link.throughEmail1),
    addresses: list(link.emailAddress, link.emailAddress1),
    days: daysOf(link.alertDay),
    between: link.alertTime === exceptNight ? exceptNight : anyTime,
    // a link that expires shows its date beside this field, which stays empty until the user chooses a new number of
    // days
    validFor: link.validityExp ? '' : '0',
  };
}
