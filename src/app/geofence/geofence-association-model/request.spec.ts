/*
 * Checks what the form for zone links sends to the server, with neither a server nor a component.
 * Entries from `zoneLinkEntries` go through `alertData`, and the log tests pass its result on to
 * `replacedValues`, so a change in one of the three can break expectations here. 'edit' and
 * 'multi' start from the saved `link`, 'add' starts from no link.
 */
import type { ZoneAssociationRow } from '../../interfaces/zones';
import { type ZoneLinkEntries, zoneLinkEntries, type ZoneLinkMode } from './entries';
import { alertData, linkText, pairs, replacedValues } from './request';

/**
 * Flags are the texts 'true' and 'false' in a saved row but booleans in a request, so
 * `replacedValues` has to compare both as strings.
 */
const link: ZoneAssociationRow = {
  id: '12-geoFence',
  type: 'Circle',
  vin: 'V1',
  status: 'true',
  onEnter: 'false',
  onLeave: 'true',
  alertDay: 65,
  alertTime: '0:00_23:59',
  validFor: '7',
  validityExp: '2026-10-24',
  mobileNumber: '0551234567',
  smsThrough: 'true',
  mobileNumber1: '',
  smsThrough1: 'false',
  emailAddress: 'a@fleet.com',
  throughEmail: 'true',
  emailAddress1: 'b@fleet.com',
  throughEmail1: 'true',
};
/**
 * The trip through JSON drops undefined fields, such as `GZsms` without a number.
 */
const sent = (mode: ZoneLinkMode, entries: Partial<ZoneLinkEntries> = {}, links = mode === 'add' ? [] : [link]) =>
  JSON.parse(JSON.stringify(alertData(mode, 'me', { ...zoneLinkEntries(mode, links), ...entries })));

describe('the alerts of zones', () => {
  it('tell the server of each vehicle with each zone, shape after shape', () => {
    const vehicles = [
      { vin: 'V1', plateNo: 'KHB 1@,@ك هـ ب 1' },
      { vin: 'V2', plateNo: 'XY 2' },
    ];
    // The zones go in as 7, 3 and come out as 3, 7: `pairs` puts roads before circles, whatever
    // the order of the input.
    expect(pairs(vehicles, ['7-geoFence', '3-road']).map(linkText)).toEqual([
      'V1#3#Road#KHB 1 (ك هـ ب 1)',
      'V1#7#Circle#KHB 1 (ك هـ ب 1)',
      'V2#3#Road#XY 2',
      'V2#7#Circle#XY 2',
    ]);
  });

  it('of a new link are sent as they stand in the form', () => {
    // The third number is dropped, and the second keeps the space typed after its comma. Nothing
    // was chosen for `validFor`, so '0' is sent.
    expect(sent('add', { onEnter: true, sms: true, numbers: '0551234567, 0557654321,3' })).toEqual({
      userId: 'me',
      GZonEnter: true,
      GZonLeave: false,
      GZstatus: false,
      GZpush: true,
      mode: 'add',
      alertDay: 127,
      validFor: '0',
      sendBetween: '06:01_23:59',
      textSms: '0551234567',
      textSms1: ' 0557654321',
      throughSms: true,
      throughSms1: true,
      GZsms: true,
      textEmail: '',
      textEmail1: '',
      throughEmail: false,
      throughEmail1: false,
      GZemail: false,
    });
  });

  it('are sent as they came if they were not changed', () => {
    expect(sent('edit')).toEqual({
      userId: 'me',
      GZonEnter: false,
      GZonLeave: true,
      GZstatus: true,
      GZpush: true,
      mode: 'edit',
      alertDay: 65,
      validFor: '0',
      sendBetween: '0:00_23:59',
      textSms: '0551234567',
      textSms1: '',
      throughSms: true,
      throughSms1: false,
      GZsms: true,
      textEmail: 'a@fleet.com',
      textEmail1: 'b@fleet.com',
      throughEmail: true,
      throughEmail1: true,
      GZemail: true,
    });
  });

  it('of several links are sent with the changed values only', () => {
    expect(sent('multi')).toEqual({ userId: 'me', mode: 'multi' });
    // One address also sends a blank second one, because the mail fields go as a group once there
    // is a first address.
    expect(sent('multi', { onEnter: false, days: ['Sat'], mail: true, addresses: 'a@fleet.com' })).toEqual({
      userId: 'me',
      mode: 'multi',
      GZonEnter: false,
      alertDay: 1,
      textEmail: 'a@fleet.com',
      textEmail1: '',
      throughEmail: true,
      throughEmail1: false,
      GZemail: true,
    });
  });

  it('are sent with the old values', () => {
    const log = (mode: ZoneLinkMode, entries: Partial<ZoneLinkEntries> = {}) =>
      JSON.parse(
        replacedValues(
          link,
          alertData(mode, 'me', { ...zoneLinkEntries(mode, [link]), ...entries }),
          Object.keys(entries) as [],
        ),
      );
    // `validFor` is sent as '0' where '7' is stored, yet it is not logged: it counts only if
    // `changed` names it.
    expect(log('edit')).toEqual({ macIp: '' });
    expect(log('edit', { onEnter: true, validFor: '2', mail: false })).toEqual({
      validfor: '7',
      GZonEnter: 'false',
      textEmail: 'a@fleet.com',
      textEmail1: 'b@fleet.com',
      macIp: '',
    });
    // `onLeave` was already 'true', so it is not logged. The request has no contacts, which
    // differs from the stored texts, so the old ones are logged.
    expect(log('multi', { onLeave: true })).toEqual({
      textSms: '0551234567',
      textSms1: '',
      textEmail: 'a@fleet.com',
      textEmail1: 'b@fleet.com',
      macIp: '',
    });
  });
});
