import { deviceRecord, simCardRecord, withDates } from './stock';

const sender = { company: 'centralregion', user: 'fleet.manager' };

test.each([
  ['without dates, bought today with a year of warranty', '', '', '2024-03-07', '2025-03-07'],
  ['with the years of the company from its purchase', '2023-06-30', '', '2023-06-30', '2026-06-30'],
  ['as typed', '2023-06-30', '2024-01-01', '2023-06-30', '2024-01-01'],
  ['a leap day ends on the 28th', '2024-02-29', '', '2024-02-29', '2027-02-28'],
])('a new device is dated %s', (_, bought, warranty, from, to) => {
  const device = { 'IMEI Number': '1', 'Date of Purchase': bought, 'Warranty Expiry Date': warranty };
  expect(withDates(device, '2024-03-07', 3)).toMatchObject({ 'Date of Purchase': from, 'Warranty Expiry Date': to });
});

test('a new card is sent without blanks, and with values for empty choices', () =>
  expect(simCardRecord({ simCardNo: ' 89 66 1 ', pukCode: '1 2' }, sender, [])).toEqual({
    serialNo: '89661',
    pukCode: '12',
    supportNo: '',
    purchaseDt: '',
    pinCode: '0',
    servcePrvdr: 'Unknown',
    selectPln: 'Unknown',
    compnyID: 'centralregion',
    branchID: 'centralregion',
    emailID: 'fleet.manager',
  }));

test('a changed card or device is sent with the old values', () => {
  const card = { simCardNo: '1 1', plan: 'Prepaid', pinCode: '0', pukCode: '7' };
  const changed = simCardRecord({ ...card, plan: 'Postpaid', pukCode: '8 9' }, sender, ['pukCode', 'plan'], card);
  expect(changed).toMatchObject({ serialNo: '1 1', pukCode: '8 9', mode: 'edit' });
  expect(changed.oldValue).toBe('{"pukCode":"7","selectPln":"Prepaid","macIp":""}');

  const device = { 'IMEI Number': '86', 'SIM Card Number': '1', Model: 'A', Manufacturer: 'B' };
  expect(deviceRecord({ ...device, 'SIM Card Number': '2' }, sender, ['SIM Card Number'], device)).toMatchObject({
    simNo: '2',
    oldsimNo: '1',
    setDissociate: 1,
    oldValue: '{"simNo":"1","macIp":""}',
  });
});
