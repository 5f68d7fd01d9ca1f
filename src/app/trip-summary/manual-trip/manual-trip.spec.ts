import { faultsOf } from './manual-trip';

test('a trip ends after it has begun', () => {
  const day = { fromdate: '2026-10-19', fromtime: '22:00', todate: '2026-10-20', totime: '06:00' };
  expect(faultsOf(day)).toEqual({});
  expect(faultsOf({ ...day, todate: '2026-10-19' })).toEqual({ todate: 'Enter an end after the start.' });
});
