/*
 * Checks the way of a reminder from a listed row to form entries and back to the request that
 * saves it. The two formats differ in their fields, in the sign between mail addresses and in what
 * they call a renewal. Many cases pass the listed row along again, because the request compares
 * with it to keep what the user has not changed.
 */
import type { MaintenanceReminderRow } from '../interfaces/upkeep';
import { MANAGE_FORMAT, MENU_FORMAT, reminderEntries, reminderPath, reminderRecord } from './reminders';

const row = (part: Partial<MaintenanceReminderRow> = {}): MaintenanceReminderRow => ({
  eventId: 7,
  plateNo: 'KHB 1207',
  type: 'Insurance',
  subject: 'INS-1',
  content: 'Gulf',
  description: '',
  fromDate: '2026-01-01',
  toDate: '2026-07-31T00:00:00',
  alertBy: '2026-07-24T00:00:00',
  emailId: '',
  state: '',
  ...part,
});
const sent = { changed: [] as string[], vin: 'V1', company: 'centralregion', user: 'fleet.manager' };

// The row is due on 31 July, so the notices lie 1, 7, 29, 59 and 35 days before it. A month covers
// 28 to 31 days and two months 58 to 62, which leaves 35 without a choice.
test.each([
  ['2026-07-30', '1 Day'],
  ['2026-07-24', '1 Week'],
  ['2026-07-02', '1 Month'],
  ['2026-06-02', '2 Month'],
  ['2026-06-26', ''],
  ['soon', ''],
])('a notice on %s is known as %j', (alertBy, notice) => {
  expect(reminderEntries(row({ alertBy })).notice).toBe(notice);
});

test('an inspection is taken apart, and goes back with months and kilometres instead of a day', () => {
  // The subject is split at "@" and the content at "K". November to May makes 6 months, although
  // the days differ.
  const entries = reminderEntries(
    row({ type: 'TUV', subject: 'T-1@City', content: '10000Kms', fromDate: '2025-11-30', toDate: '2026-05-01' }),
  );
  expect(entries).toMatchObject({ idNumber: 'T-1', provider: 'City', kilometres: '10000', months: '6' });
  // Without a listed row, the first day counts as changed, so the due day is sent empty.
  const record = reminderRecord(entries, MANAGE_FORMAT, sent);
  expect(record).toMatchObject({ subject: 'T-1', content: 'City', toDate: '', month: '6', kiloMeter: '10000' });
});

test('an inspection that was stored without kilometres keeps its provider', () => {
  // Without "@" in the subject, the content is the provider and must not be read as kilometres.
  const entries = reminderEntries(row({ type: 'TUV', subject: 'T-1', content: 'Gulf Union' }));
  expect(entries).toMatchObject({ idNumber: 'T-1', provider: 'Gulf Union', kilometres: '' });
  const record = reminderRecord(entries, MANAGE_FORMAT, sent);
  expect(record).toMatchObject({ subject: 'T-1', content: 'Gulf Union', kiloMeter: '' });
});

test('an inspection always names its months, and keeps its day until its months or its first day change', () => {
  const listed = row({ type: 'TUV', fromDate: '2025-10-12', toDate: '2026-04-30T00:00:00' });
  const entries = reminderEntries(listed);
  const due = (change: Partial<typeof entries>) => {
    const { toDate, month } = reminderRecord({ ...entries, ...change }, MANAGE_FORMAT, { ...sent, row: listed });
    return [toDate, month];
  };
  // October to April is 6 months. An edit of the description alone keeps the listed day, while new
  // months or a new first day clear it.
  expect(due({ description: 'Papers are in the office' })).toEqual(['2026-04-30T00:00:00', '6']);
  expect(due({ months: '7' })).toEqual(['', '7']);
  expect(due({ validFrom: '2025-11-01' })).toEqual(['', '6']);
});

test('the form without a field for the notice leaves it is, and sends a week if it is not known', () => {
  const alertBy = (listed?: MaintenanceReminderRow) =>
    reminderRecord(reminderEntries(listed), MENU_FORMAT, { ...sent, row: listed }).alertBy;
  // 14 days match "2 Week". The 10 days of the next case match no choice, so the usual 7 is sent,
  // as for a new reminder.
  expect(alertBy(row({ alertBy: '2026-07-17' }))).toBe('2#Week');
  expect(alertBy(row({ alertBy: '2026-07-21' }))).toBe('7');
  expect(alertBy()).toBe('7');
});

test('mail addresses that nobody touched go back as listed, others as the form joins them', () => {
  const listed = row({ emailId: 'a@x.example,b@x.example' });
  const entries = { ...reminderEntries(listed), address2: 'c@x.example' };
  const addresses = (writing: typeof MANAGE_FORMAT, changed: string[]) =>
    reminderRecord(entries, writing, { ...sent, row: listed, changed }).emailId;
  // The entries hold a new second address, but `changed` does not name an address field, so the
  // listed text goes back as it was.
  expect(addresses(MANAGE_FORMAT, ['kind'])).toBe('a@x.example,b@x.example');
  expect(addresses(MANAGE_FORMAT, ['address2'])).toBe('a@x.example#c@x.example');
  expect(addresses(MENU_FORMAT, ['address2'])).toBe('a@x.example,c@x.example');
  // An empty address is dropped before joining, so no stray "#" is left.
  expect(reminderRecord({ ...entries, address1: '' }, MANAGE_FORMAT, sent).emailId).toBe('c@x.example');
});

test('a mail that was switched off stays off', () => {
  const entries = reminderEntries(row({ emailId: 'a@x.example', notificationType: 'push' }));
  // "push" has no "#email" part, which outweighs the listed address. If the row names no type, as
  // in the next case, an address alone switches the mail on.
  expect(reminderRecord(entries, MANAGE_FORMAT, sent).noficationBy).toBe('push');
  expect(reminderEntries(row({ emailId: 'a@x.example' })).mail).toBe(true);
});

// AVP is a renewal in the list of the "Manage" form only, so the same kind goes to different
// addresses.
test.each([
  ['AVP', 'renewal', 'service'],
  ['Insurance', 'renewal', 'renewal'],
  ['TUV', 'service', 'service'],
])('%s is kept as a %s, by the form behind the menu as a %s', (kind, manage, menu) => {
  expect([MANAGE_FORMAT, MENU_FORMAT].map(writing => reminderPath(kind, writing).split('=')[1])).toEqual([
    manage,
    menu,
  ]);
});

test('a value that can’t be read leaves its field empty', () => {
  // Missing dates turn into NaN on the way, and this must end as an empty field and not as the
  // text "NaN".
  const damaged = { eventId: 1, type: 'TUV' } as MaintenanceReminderRow;
  expect(reminderEntries(damaged)).toMatchObject({ months: '', kilometres: '', notice: '', vehicle: '' });
});
