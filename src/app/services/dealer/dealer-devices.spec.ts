/*
 * Seeds the stored login with two devices spread over several lists, changes them through
 * `DealerDevices`, and reads the results through `Dealer`. The steps build on each other: the
 * counts at the end hold only after both renewals.
 */
import { TestBed } from '@angular/core/testing';
import type { DealerAssetRecord } from '../../interfaces/dealer';
import { Dealer } from '../sessions/dealer';
import { forgetStored, stored } from '../stored';
import { DealerDevices } from './dealer-devices';

const device = (imei: string, warrantyExpiryDate: string): DealerAssetRecord => ({
  vin: `V${imei}`,
  plateNo: imei,
  imei,
  companyId: 'acme',
  subscribe: 'true',
  warrantyExpiryDate,
});
/**
 * Year first, so that `renew`, which compares the dates as text, gets them in order of time.
 */
const A = device('1', '2026-10-25');
const B = device('2', '2026-11-01');

beforeEach(() =>
  stored('dealerLoginData').set({ assets: { All: [A, B], Online: [A], Offline: [B], Expiry: [A, B], Stocks: [] } }),
);
afterEach(() => forgetStored());

test('the lists of the login follow what the dealer changes', () => {
  const lists = TestBed.inject(DealerDevices);
  const { assets } = TestBed.inject(Dealer);
  lists.change({ vin: A.vin }, { subscribe: 'false' });
  expect([assets('All')[0].subscribe, assets('Online')[0].subscribe, assets('All')[1].subscribe]).toEqual([
    'false',
    'false',
    'true',
  ]);
  lists.renew(A.imei, '2026-10-30'); // still among those whose service ends soon
  expect(assets('Expiry')).toHaveLength(2);
  // B's 2026-11-01 lies before the new date, so no other device in the list reaches that far and A
  // drops out.
  lists.renew(A.imei, '2027-10-20');
  expect(assets('Expiry')).toEqual([B]);
  lists.remove({ imei: B.imei });
  expect([assets('All').length, assets('Offline').length, assets('Expiry').length]).toEqual([1, 0, 0]);
});
