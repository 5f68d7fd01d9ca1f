import type { OperatorInfoRow } from '../interfaces/drivers';
import { operatorRecord } from './drivers';

const sender = { company: 'centralregion', user: 'fleet.manager' };
const before: OperatorInfoRow = {
  operatorID: '7',
  name: 'Ali',
  telNo: '055',
  address: 'A St',
  address2: 'Riyadh',
  nationality: 'Egypt',
  eMailAddress: 'ali@example.com',
};

test('a new driver is sent without empty values, and with numbers in Latin digits', () => {
  const typed = { ...before, name: ' Ali ', telNo: ' ٠٥٥ 12 3 ', surName: '', eMailAddress: undefined };
  expect(JSON.stringify(operatorRecord(typed, sender))).toBe(
    JSON.stringify({
      operatorStatus: true,
      compnyID: 'centralregion',
      branchID: 'centralregion',
      username: 'fleet.manager',
      optName: 'Ali',
      cntctNo: '055123',
      addressLine1: 'A St',
      addressLine2: 'Riyadh',
      country: 'Egypt',
      operatorId: '',
      optId: false,
    }),
  );
});

test.each([
  [{}, '{"macIp":""}'],
  [{ address2: 'Jeddah' }, '{"addressLine2":"Riyadh","macIp":""}'],
  [{ name: 'Sami', eMailAddress: '' }, '{"emailId":"ali@example.com","optName":"Ali","macIp":""}'],
  [{ surName: 'A3' }, '{"macIp":""}'],
])('an edit of %j tells what it replaced: %s', (typed: OperatorInfoRow, oldValue) => {
  const record = operatorRecord({ ...before, ...typed }, sender, before, Object.keys(typed));
  expect(record).toMatchObject({ operatorId: '7', optId: true, oldValue });
  expect('emailId' in record).toBe(typed.eMailAddress !== '');
});
