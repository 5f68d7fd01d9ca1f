/*
 * Tries the check with a trip over midnight, an end before the start and a missing end date.
 */
import { endFault } from './manual-trip';

test('a trip ends after it has begun', () => {
  const night = { fromdate: '2026-10-19', fromtime: '22:00', todate: '2026-10-20', totime: '06:00' };
  expect(endFault(night)).toEqual({});
  expect(endFault({ ...night, todate: '2026-10-19' })).toEqual({ todate: 'The end must be after the start.' });
  expect(endFault({ ...night, todate: '' })).toEqual({});
});
