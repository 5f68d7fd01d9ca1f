/*
 * Tests the dealer's lists through requests to a server with a set clock, largely by comparing
 * answers that must agree with each other. A customer and a second dealer also sign in, to see the
 * same devices from their side. Each test gets a fresh server, so renewals and clock changes stay
 * inside it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { ExpiryListRow, InstalledRow, SilentRow, SoldRow } from '../../src/app/interfaces/dealer-lists';
import type { FleetSnapshot } from '../../src/app/interfaces/live';
import type { DeviceInventoryRow } from '../../src/app/interfaces/stock';
import { createServer, type TrackingServer } from '../app';
import { NOW, type Client, signIn, signInDealer } from '../testing';

let server: TrackingServer;
let me: Client;
beforeEach(async () => {
  server = await createServer({ clock: NOW });
  me = await signInDealer(server);
});
afterEach(() => server.close());

/**
 * With one date the range is that single day, since both ends count.
 */
const expiring = (from: string, to = from): Promise<ExpiryListRow[]> =>
  me.json('/global/getExpiryList', { fromExpiryDate: from, toExpiryDate: to });

test('devices expire on each day of the quick picks and in this month, none in August', async () => {
  // These days lie 15, 30 and 45 days after 2026-10-20.
  for (const day of ['2026-11-04', '2026-11-19', '2026-12-04'])
    expect((await expiring(day)).map(row => row.warrantyExpiryDate)).toContain(day);
  expect((await expiring('2026-10-01', '2026-10-31')).length).toBeGreaterThan(24);
  expect(await expiring('2027-08-01', '2027-08-31')).toEqual([]);
  // A range that ends before it starts holds no date; the ends aren't swapped.
  expect(await expiring('2026-10-31', '2026-10-01')).toEqual([]);
});

test('a renewal ends the customer’s reminder; another dealer can’t renew it', async () => {
  const customer = await signIn(server);
  const reminded = async (): Promise<{ imeiNo: string }[]> => (await customer.json('/device/expiry')).assets;
  const [{ imeiNo }] = await reminded();

  const renewal = { imeiNo, warrantyExpiryDate: '2027-10-20' };
  // The answer is a JSON string that itself holds JSON, so it is parsed twice: once by the client
  // and once here.
  const renew = async (as: Client) => JSON.parse(await as.json('/global/updateExpirydate', renewal)).message;
  expect(await renew(await signInDealer(server, 'redseagps'))).toBe('Failed');
  expect(await renew(me)).toBe('Success');
  // The new date has to reach both sides: the customer's reminder goes away, and the dealer's list
  // has the device under 2027-10-20.
  expect((await reminded()).some(asset => asset.imeiNo === imeiNo)).toBe(false);
  expect((await expiring('2027-10-20')).some(row => row.imeiNo === imeiNo)).toBe(true);
});

test('weeks later, all lists still tell the same end of each vehicle’s service', async () => {
  const devices = async (): Promise<DeviceInventoryRow[]> =>
    (await signIn(server)).json('/DCFramework/getDeviceDetails');
  expect((await devices()).length).toBeGreaterThan(0);
  server.setClock('2026-12-01T10:00:00+03:00');
  me = await signInDealer(server);
  // The range is wide enough to list the devices whatever their end, so that the look-ups by IMEI
  // below find a match.
  const listed = new Map((await expiring('2000-01-01', '2099-01-01')).map(row => [row.imeiNo, row.warrantyExpiryDate]));
  const rows = new Map((await devices()).map(row => [row['IMEI Number'], row]));
  const { liveDatas }: FleetSnapshot = await (await signIn(server)).json('/Dashboarddata/dashboard', {});
  for (const { imeiNo, warrantyExpiryDate: end } of Object.values(liveDatas)) {
    const { 'Warranty Expiry Date': stock, warrantyExpiry } = rows.get(imeiNo!)!;
    // Service lasts through its last day: an end on 2026-12-01 hasn't expired yet, one on
    // 2026-11-30 has.
    expect({ stock, dealer: listed.get(imeiNo!), warrantyExpiry }).toEqual({
      stock: end,
      dealer: end,
      warrantyExpiry: String(end! < '2026-12-01'),
    });
  }
});

test('lists, reports and look-ups show the same devices', async () => {
  const period = { fromDate: '2026-10-01', toDate: '2026-10-31' };
  const installed: InstalledRow[] = await me.json('/device/installationreport/', period);
  // sAId makes the same route use other field names, such as imei for Imei. The devices and their
  // order must stay the same.
  const sold: SoldRow[] = await me.json('/device/installationreport/', { ...period, sAId: 'najdtrack' });
  expect(installed.length).toBeGreaterThan(0);
  expect(sold.map(({ imei }) => imei)).toEqual(installed.map(({ Imei }) => Imei));

  const silent: SilentRow[] = await me.json('/report/noTransForSA/najdtrack/24');
  const never: SilentRow[] = JSON.parse(await me.json('/report/yetToTransForSA/najdtrack'));
  // every() is true for an empty list, so without this check the next one could pass and prove
  // nothing.
  expect([silent.length, never.length].every(Boolean)).toBe(true);
  expect(silent.every(({ lastTrans }) => lastTrans! < '2026-10-19 10:42:07')).toBe(true);

  const [{ imeiNo, simNo, plateNo }] = silent;
  const found = { imeiNo, plateNo, simCardNo: simNo };
  expect(await me.json(`/global/searchimei?imeiNo=${imeiNo}`)).toMatchObject([found]);
  expect(await me.json(`/global/getDetailsOfUser?type=sim&data=${simNo}`)).toMatchObject(found);
  expect(await me.json('/global/getDetailsOfUser?type=sim&data=1')).toEqual({
    status: 'SIM card number not available',
  });
  // The contact number found through the IMEI has to lead back to the same customer.
  const { contactNo, companyId }: ExpiryListRow = await me.json(`/global/getDetailsOfUser?type=imei&data=${imeiNo}`);
  expect(await me.json(`/global/searchcontact?contactNo=${contactNo}`)).toMatchObject({
    contact: contactNo,
    companyId,
  });
  expect(await me.json('/global/searchcontact?contactNo=1')).toEqual({ contact: '-' });
});
