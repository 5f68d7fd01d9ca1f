/*
 * Pins down how alert rules travel between the listed rows, the editor's entries and the requests
 * to the server. Small builders make a listed row and a change request, and each test overrides
 * just the fields it is about. The cases cover finding a rule again after its values changed, the
 * exact form of new and changed requests, editing many rules together, and the refusals shown for
 * invalid entries. No server is involved, since the functions under test are called directly with
 * plain data.
 */
import type { AlertConfigRow } from '../../interfaces/alert-rules';
import { ruleRefusals } from './checks';
import { manyRules, newRule, readRow, type RuleEntries } from './entries';
import { findRule } from './find-rule';
import { manyRequests, vehiclesWith } from './many';
import { ruleRequest, type RuleSender } from './request';

/**
 * The user here is 'me', while the sample rows belong to 'owner'. That difference lets the tests
 * tell a rule's owner from the person who edits it.
 */
const sender: RuleSender = { companyId: 'C', branchId: 'C', userId: 'me', CompanyAdmin: 'CompanyAdmin', push: '1' };
const vehicles = [{ vin: 'V1', plateNo: 'AB 1 (أ ب 1)' }];
/**
 * A complete listed rule. The spread comes last, so a test's own fields win over these defaults.
 */
const row = (more: Partial<AlertConfigRow> = {}): AlertConfigRow => ({
  alertType: 'OVERSPEED',
  'Plate Number': 'AB 1@,@أ ب 1',
  'Vehicle Details': 'V1',
  'Interval (Minutes)': 10,
  Time: '08:00_18:00',
  Range: '80',
  Expiry: '',
  'Email Address': '',
  'Mobile Number': '',
  User: 'owner',
  Validity: '2',
  Status: 'Subscribed',
  Day: 127,
  SecondsInIgnore: 20,
  ...more,
});
/**
 * Reads the row as the editor would, lays the changes over it and builds the change request. The
 * old values travel as a JSON string, so they are parsed here to be compared as an object. The
 * capacity of 0 stands for tests in which no tank size matters.
 */
const sent = (entries: Partial<RuleEntries>, from: AlertConfigRow, capacity = 0) => {
  const request = ruleRequest({ ...readRow(from), ...entries }, vehicles, sender, capacity, from);
  return { ...request, oldValue: JSON.parse(request.oldValue!) as object };
};

// Each case gives the limits listed before, the limits listed now, the limit that was sent, if
// there was one, and the limit of the rule to be found. The rule opened has limit 80. In the first
// case 80 is still there, so it wins over the 90 that was sent. In the second 80 is gone and 95
// matches what was sent. With 80 and 100 before and 100 and 90 now, 90 is the one newcomer. A case
// without 'found' expects undefined.
test.each<[string, { listed?: string[]; now: string[]; sent?: string; found?: string }]>([
  ['is known by its values', { now: ['80', '90'], sent: '90', found: '80' }],
  ['is the one that was sent, after a lost answer', { now: ['90', '95'], sent: '95', found: '95' }],
  ['with another limit is the only one of its kind', { now: ['90'], found: '90' }],
  ['with another limit is the one that is new', { listed: ['80', '100'], now: ['100', '90'], found: '90' }],
  ['is gone if one of several is missing', { listed: ['80', '100'], now: ['90'] }],
  ['is not known if several have changed', { listed: ['80', '100'], now: ['85', '90'] }],
])('a rule %s', (_, { listed = ['80'], now, sent, found }) => {
  const rules = (limits: string[]) => limits.map(limit => row({ Range: limit }));
  const entries = sent ? { ...readRow(row()), limit: sent } : undefined;
  // The added row differs from the opened one only in its user. It keeps limit 80, so a search
  // that ignored the owner would wrongly return it in the cases where 80 is otherwise gone.
  expect(findRule([...rules(now), row({ User: 'me' })], row(), entries, rules(listed))?.Range).toBe(found);
});

test('a new rule is sent with these defaults if nothing was chosen', () => {
  const request = ruleRequest({ ...newRule('MOVEMENT', '80'), vins: ['V1'] }, vehicles, sender, 0);
  // Comparing the entries as arrays also fixes the order of the keys, which toEqual ignores when
  // it compares two objects.
  expect(Object.entries(request)).toEqual(
    Object.entries({
      companyId: 'C',
      branchId: 'C',
      userId: 'me',
      CompanyAdmin: 'CompanyAdmin',
      push: '1',
      time: '0:00_23:59',
      vehicleDatas: vehicles,
      days: 'Sun#Mon#Tue#Wed#Thu#Fri#Sat',
      alerttype: 'MOVEMENT',
      validity: '2',
      status: '1',
      mobile: '',
      throughSMS: '0',
      throughSMS1: '0',
      email: '',
      throughEmail: '0',
      throughEmail1: '0',
      interval: '10#Minutes',
      range: '30',
    }),
  );
});

// The rows differ in the spelling of times, in numbers against strings and in separators, so
// reading a row and writing it back must not normalise the values checked here. For example, a
// range of '6:00_18:00' may not come back as '06:00_18:00'.
test.each([
  row(),
  row({ alertType: 'Movement', Range: '30', Status: 'Unsubscribed', Day: '65', Validity: 7 }),
  row({ alertType: 'IDLE', Range: '100', 'Mobile Number': '0551234567#0557654321' }),
  row({ alertType: 'OPTIME', Range: '6:00_18:00', Time: '7:30_9:00' }),
  row({ alertType: 'FUEL MAX THRESHOLD', Range: '55', 'Email Address': 'ops@fleet.example#night@fleet.com' }),
  row({ alertType: 'TEMPERATURE3', Range: 'Stop,Idle#0' }),
])('a change of nothing sends $alertType as it is listed, and logs nothing', listed => {
  const request = sent({}, listed);
  // With no difference between entries and row, macIp is the one key left among the old values.
  // The rule stays with its owner in userId, and the editing user goes into loginUser.
  expect(request.oldValue).toEqual({ macIp: '' });
  expect(request).toMatchObject({ alerttype: listed.alertType, range: listed.Range, userId: 'owner', loginUser: 'me' });
});

// Only fields that differ are logged, with their former value. Dropping the second number logs '2'
// under mobile1, and limit 90 logs the former 80. Seconds '20' equals the listed number 20, so it
// leaves no trace, and neither does the address that was added where none stood before.
test('a change is sent with the old values', () => {
  const from = row({ 'Mobile Number': '1#2', 'Email Address': 'a@b.co' });
  const change = { numbers: '1', limit: '90', seconds: '20', active: false, addresses: 'a@b.co,c@d.co' };
  expect(sent(change, from).oldValue).toEqual({ mobile1: '2', status: '1', range: '80', macIp: '' });
});

test('a quantity in per cent is sent in litres, unless the user has not changed it', () => {
  const from = row({ alertType: 'FUEL MAX THRESHOLD', Range: '55', 'Interval (Minutes)': 7 });
  const inPercent = { fuelIn: 'Percentage', level: '28', quantity: '4' } as const;
  expect(sent(inPercent, from, 200)).toMatchObject({ range: '55', interval: '7#Minutes' });
  expect(sent({ ...inPercent, level: '25' }, from, 200)).toMatchObject({ range: 50, interval: '7#Minutes' });
  const entries = { ...newRule('FUEL MIN THRESHOLD', ''), ...inPercent, level: '25', quantity: '10' };
  expect(ruleRequest(entries, vehicles, sender, 200)).toMatchObject({ range: 50, interval: '20#Minutes' });
});

describe('many rules at once', () => {
  // Starts from the blank entries of a multi-edit for the type of the first row, then lays the
  // changes over them. The first row therefore decides which of the rows take part.
  const change = (rows: AlertConfigRow[], entries: Partial<RuleEntries>) => {
    const type = rows[0].alertType;
    return manyRequests({ ...manyRules(type, vehiclesWith(rows, type)), ...entries }, rows, sender);
  };

  // The IDLE row has another type and yields no request, so two remain. Only the unit and the
  // start were entered: the first rule, listed without a time, gets 23:59 as its end, while the
  // second keeps its own 18:00.
  it('keep their own values for empty fields', () => {
    const rows = [
      row({ 'Email Address': 'ops@fleet.example', Status: 'Unsubscribed', Time: '', Validity: 9 }),
      row({ Range: '100', 'Interval (Minutes)': 20, 'Mobile Number': '1#2' }),
      row({ alertType: 'IDLE' }),
    ];
    expect(change(rows, { unit: 'Hours', start: '06:00' })).toMatchObject([
      {
        range: '80',
        interval: '10#Hours',
        email: 'ops@fleet.example',
        status: '0',
        time: '06:00_23:59',
        validity: 9,
      },
      { range: '100', interval: '20#Hours', mobile: '1', mobile1: '2', status: '1', time: '06:00_18:00' },
    ]);
  });

  it('keep the quantities of a tank', () => {
    // Days are sent by position, with an underscore for each day left out. The range and interval
    // stay as listed, although no tank capacity is passed in.
    const [request] = change([row({ alertType: 'FUEL MAX THRESHOLD', Range: '55' })], { days: ['Sun'] }) as object[];
    expect(request).toMatchObject({ range: '55', interval: '10#Minutes', days: 'Sun#_#_#_#_#_#_' });
  });

  // A refusal is a text in place of the array, so the valid first row is not sent on its own
  // either. The stored number of the second row has 13 characters, over the limit of 10. In the
  // second call the three entered numbers are refused for their count.
  it('are all refused if one of them is invalid', () => {
    const rows = [row(), row({ 'Vehicle Details': 'V2', 'Mobile Number': '+966551234567' })];
    expect(change(rows, {})).toBe('Enter Max 10 Numbers');
    expect(change(rows, { numbers: '1,2,3' })).toBe('Enter Max 2 Numbers');
  });

  // Counts reads of alertType instead of measuring time, so the result does not depend on the
  // machine. Linear work gives a ratio near 10 for ten times the rows, and comparing each rule
  // with each other would give about 100. The bound of 15 separates the two.
  it('are not compared with each other: ten times as many take ten times as long', () => {
    const work = (count: number) => {
      let looks = 0;
      const look = {
        get: () => {
          looks++;
          return 'OVERSPEED';
        },
      };
      // Replaces the plain alertType of each row by the counting getter. The property already
      // exists, so it stays enumerable and a spread of the row is counted as well.
      const rows = Array.from({ length: count }, (_, i) =>
        Object.defineProperty(row({ 'Vehicle Details': `V${i}` }), 'alertType', look),
      );
      expect(change(rows, { limit: '90' })).toHaveLength(count);
      return looks;
    };
    expect(work(5000) / work(500)).toBeLessThan(15);
  });
});

test.each<[entries: Partial<RuleEntries>, tell: string]>([
  [{ type: 'TEMPERATURE1', vins: [] }, 'Please fill the required status'],
  [{ type: 'STOP', limit: '' }, 'Please fill the required form'],
  [{ type: 'DOOROPEN' }, 'Please fill the required form'],
  [{ sms: true, numbers: '0551234567,0557654321' }, 'Please fill the required form'],
  [{ vins: [], days: [] }, 'Please Select Plate Numbers'],
  [{ days: [] }, 'Please Select Days'],
  [{ sms: true, numbers: '1,2,3', mail: true, addresses: 'a@b.co' }, 'Enter Only 2 Numbers'],
  [{ mail: true, addresses: 'a@b.co, c@d.co' }, 'You have entered an invalid email address!'],
])('%j is refused with "%s"', (entries, tell) => {
  // The unchanged rule must pass first, which proves that the refusal comes from the entries of
  // the case. Only the first refusal is compared, so the order matters: with neither vehicles nor
  // days chosen, the vehicles are asked for first.
  const rule = { ...newRule('MOVEMENT', ''), vins: ['V1'] };
  expect(ruleRefusals(rule)).toEqual([]);
  expect(ruleRefusals({ ...rule, ...entries })[0].tell).toBe(tell);
});

// Passing the listed entries as the second argument is what exempts the stored address. A
// different address with the same ending is still refused, once.
test('a stored mail address is accepted even if it does not match the pattern', () => {
  const listed = readRow(row({ 'Email Address': 'ops@fleet.example' }));
  expect(ruleRefusals(listed, listed)).toEqual([]);
  expect(ruleRefusals({ ...listed, addresses: 'day@fleet.example' }, listed)).toHaveLength(1);
});
