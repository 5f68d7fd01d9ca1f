import { oldValues } from '../../domain/audit';
import { partsOf } from '../../domain/contacts';
import { fullName } from '../../domain/text';
import { maskOf } from '../../domain/week-days';
import type { ZoneAlertData } from '../../interfaces/zone-alerts';
import { type ZoneAssociationRow, zoneId } from '../../interfaces/zones';
import { groupOf } from '../links';
import type { ZoneLinkEntries, ZoneLinkMode } from './entries';

/** A vehicle and a zone. */
export interface Pair {
  vin: string;
  plateNo?: string | null;
  /** The zone's key in the catalogue. */
  id: string;
}

/** A link between a vehicle and a zone, as the server expects it. */
export const linkText = ({ vin, plateNo, id }: Pair) => [vin, zoneId({ id }), groupOf(id), fullName(plateNo)].join('#');

/** All pairs of these vehicles and zones, in the order in which the server expects them. */
export function pairs(vehicles: readonly Omit<Pair, 'id'>[], zones: readonly string[]): Pair[] {
  const inOrder = (['Road', 'Landmark', 'Circle', 'Freeform'] as const).flatMap(group =>
    zones.filter(id => groupOf(id) === group),
  );
  return vehicles.flatMap(vehicle => inOrder.map(id => ({ ...vehicle, id })));
}

/**
 * The alert settings for the links. If several links are changed at once, only what was set is sent: each link keeps
 * its other settings.
 */
export function alertData(mode: ZoneLinkMode, userId: string, entries: ZoneLinkEntries): ZoneAlertData {
  const { status, onEnter, onLeave, days, between, validFor } = entries;
  const [number, number1] = entries.sms ? partsOf(entries.numbers) : [];
  const [address, address1] = entries.mail ? partsOf(entries.addresses) : [];
  const flags = { GZonEnter: onEnter, GZonLeave: onLeave, GZstatus: status };
  const sms = {
    textSms: number || '',
    textSms1: number1 || '',
    throughSms: !!number,
    throughSms1: !!number1,
    GZsms: number ? (true as const) : undefined,
  };
  const mail = {
    textEmail: address || '',
    textEmail1: address1 || '',
    throughEmail: !!address,
    throughEmail1: !!address1,
    GZemail: !!address,
  };
  if (mode === 'multi')
    return {
      userId,
      mode,
      ...flags,
      alertDay: maskOf(days) || undefined,
      validFor: validFor || undefined,
      sendBetween: between || undefined,
      ...(number && sms),
      ...(address && mail),
    };
  return {
    userId,
    GZonEnter: !!onEnter,
    GZonLeave: !!onLeave,
    GZstatus: !!status,
    GZpush: true,
    mode,
    alertDay: maskOf(days),
    validFor: validFor || '0',
    sendBetween: between,
    ...sms,
    ...mail,
  };
}

/** The columns in the server's log of changes, with the field of the form or of the request that changes each. */
const LOGGED = {
  validfor: 'validFor',
  alertDay: 'alertDay',
  sendBetween: 'alertTime',
  GZonEnter: 'onEnter',
  GZonLeave: 'onLeave',
  GZstatus: 'status',
  textSms: 'mobileNumber',
  textSms1: 'mobileNumber1',
  textEmail: 'emailAddress',
  textEmail1: 'emailAddress1',
} as const;
const CHOICES = { validfor: 'validFor', alertDay: 'days', sendBetween: 'between' } as const;

/** The old values that a change replaces, for the server's log. */
export function replacedValues(
  before: ZoneAssociationRow,
  data: ZoneAlertData,
  changed: readonly (keyof ZoneLinkEntries)[],
): string {
  const isChanged = (name: keyof typeof LOGGED) => {
    if (name === 'validfor' || name === 'alertDay' || name === 'sendBetween') return changed.includes(CHOICES[name]);
    const value = data[name];
    if (name.startsWith('GZ') && value === undefined) return false;
    return String(value) !== String(before[LOGGED[name]] ?? '');
  };
  const names = Object.keys(LOGGED) as (keyof typeof LOGGED)[];
  return oldValues(
    names.filter(isChanged).map(name => LOGGED[name]),
    before,
    LOGGED,
  );
}
