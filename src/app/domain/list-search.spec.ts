import { searchAlertRows, searchBare, searchFirst } from './list-search';

test('searchFirst compares only the first filled field, including its blanks', () => {
  const companies = [
    { companyName: 'Acme Transport' },
    { companyName: '', plateno: 'ka01', imei: '8655' },
    null,
    {},
    { companyName: 'شركة أحمد' },
  ];
  const find = (term: string) => searchFirst(companies, term, ['companyName', 'plateno', 'imei']);
  expect(find('acme t')).toEqual([companies[0]]);
  expect(find('acmet')).toEqual([]);
  expect(find('KA٠')).toEqual([companies[1]]);
  expect(find('865')).toEqual([]);
  expect(find('شركه احمد')).toEqual([companies[4]]);
  expect(find('')).toBe(companies);
  expect(searchFirst(null, 'x', ['a'])).toEqual([]);
});

test('searchBare ignores blanks, and compares the first field that the row has', () => {
  const rows = [{ plateNo: 'ab12 x' }, { plateNo: '', operator: 'Ali' }, { operator: 'Ali B' }, {}];
  expect(searchBare(rows, 'B 12', 'plateNo', 'operator')).toEqual([rows[0]]);
  expect(searchBare(rows, 'ali', 'plateNo', 'operator')).toEqual([rows[2]]);
});

test('alerts are found by what was switched, by plate or by type, newest first', () => {
  const alerts = [
    {
      plateNo: 'KA 01 AB',
      alertTypes: 'ENGINESTATUS',
      additionalInfo: 'ENGINESTATUS ON',
      timeStamp: '2026-10-20 08:00:00',
    },
    { plateNo: 'KA 02', alertTypes: 'OVERSPEED', additionalInfo: 'off', timeStamp: '2026-10-20 09:00:00' },
    { plateNo: '', alertTypes: 'OVERSPEED', timeStamp: '2026-10-20 10:00:00' },
  ];
  const find = (term: string) => searchAlertRows(alerts, term).map(alert => alerts.indexOf(alert));
  expect(find('eng')).toEqual([2, 1, 0]);
  expect(find('Engine On')).toEqual([0]);
  expect(find('status of')).toEqual([1]);
  expect(find('ka01')).toEqual([0]);
  expect(find('over speed')).toEqual([1]);
  expect(find('    ')).toEqual([1, 0]);
});
