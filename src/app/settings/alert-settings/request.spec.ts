/*
 * These tests pin the body that alertRequest builds for switching an alert. A table checks how the
 * entered minutes and speed become the interval and range of each type, and a second test compares
 * a whole request as text and then looks at the mail fields. Both spread the same base input and
 * override only what the case is about.
 */
import { alertRequest } from './request';

/**
 * The speed reaches the range only for OVERSPEED. The vehicle carries a status so that the full
 * comparison below also shows that only vin and plateNo are sent on.
 */
const wanted = {
  company: 'centralregion',
  user: 'demo',
  on: true,
  speed: '80',
  interval: '15.9',
  vehicles: [{ vin: 'V1', plateNo: 'KHB 1207', status: 'Idle' }],
};

// Minutes are cut to a whole number, and text without one counts as 1. So "15.9" gives 15 minutes,
// which STOP turns into a range of 900, while an empty IDLE interval gives 1 minute and 60.
// NOOPTIME and TOWED are not ranged, so their range stays 1 whatever the interval is.
test.each([
  ['OVERSPEED', '15.9', '80', '15#Minutes'],
  ['STOP', '15.9', '900', '15#Minutes'],
  ['IDLE', '', '60', '1#Minutes'],
  ['MOVEMENT', 'x', '30', '1#Minutes'],
  ['NOOPTIME', '20', '1', '20#Minutes'],
  ['TOWED', '', '1', '1#Minutes'],
])('%s after "%s" minutes: range %s, interval %s', (type, interval, range, sent) => {
  expect(alertRequest({ ...wanted, type, interval })).toMatchObject({ range, interval: sent });
});

test('an address goes out only where there is one', () => {
  // Comparing the JSON text also fixes the order of the keys, and shows that without a mail
  // address the email key is absent rather than empty.
  expect(JSON.stringify(alertRequest({ ...wanted, type: 'WOKEUP', on: false }))).toBe(
    '{"validity":"2","time":"0:00_23:59","companyId":"centralregion","branchId":"centralregion","userId":"demo",' +
      '"status":"0","alerttype":"WOKEUP","push":"1","interval":"15#Minutes","range":"1","throughSMS":"0",' +
      '"throughSMS1":"0","throughEmail":"0","throughEmail1":"0","days":"Sun#Mon#Tue#Wed#Thu#Fri#Sat",' +
      '"vehicleDatas":[{"vin":"V1","plateNo":"KHB 1207"}]}',
  );
  const mailed = alertRequest({ ...wanted, type: 'WOKEUP', mail: 'a@b.co' });
  expect([mailed.throughEmail, mailed.email]).toEqual(['1', 'a@b.co']);
});
