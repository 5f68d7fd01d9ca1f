/*
 * Tests a dealer's stock through HTTP calls against a server that is started afresh for each test
 * with a fixed clock, so that uploads and moves of one test can't reach the next. A signed-in
 * dealer uploads sheets, gives devices to customers and other dealers, and activates them. Each
 * change is then checked by reading the shelf again, or from the other party's login. The calls
 * within a test build on each other and have to stay in order.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { DealerDeviceRecord } from '../../src/app/interfaces/dealer';
import type { Account } from '../records/accounts';
import { createServer, type TrackingServer } from '../app';
import { clientOf, NOW, signInDealer } from '../testing';

let server: TrackingServer;
beforeEach(async () => {
  server = await createServer({ clock: NOW });
});
afterEach(() => server.close());

/**
 * Signs in a dealer, by default the one that signInDealer picks, and binds both helpers to that
 * session. The list holds IMEIs: mode "stock" asks for the dealer's own shelf, "revoke" for
 * devices that now lie with others and can be taken back.
 */
async function enter(...as: [company?: string, login?: Account]) {
  const { json: web } = await signInDealer(server, ...as);
  const devices = async (suffix: string, mode = 'stock'): Promise<string[]> =>
    (await web('/global/getImeiNoDetails', { suffix, mode })).map(({ imei }: DealerDeviceRecord) => imei);
  return { web, devices };
}

/**
 * Builds a sheet row in which the text "undefined" fills the empty cells, which the upload has to
 * read as no second card.
 */
const row = (IMEI_NO: string, SIM_NO: string) => ({
  IMEI_NO,
  SIM_NO,
  SIM_NO2: 'undefined',
  PROVIDER: 'STC',
  PROVIDER2: 'undefined',
  MANUFACTURE: 'M2',
  DEALER_ID: 'undefined',
  MODEL: 303,
});

test('an uploaded sheet fills the shelf; known devices and cards are refused', async () => {
  const { web, devices } = await enter();
  const [known] = await devices('21');
  // The first row is stored, which makes its card known. The second has a new IMEI but the same
  // card 8996601, so it is refused within the same upload. The third fails on its IMEI before its
  // new card matters.
  const sheet = [row('866000000000017', '8996601'), row('866000000000025', '8996601'), row(known, '8996602')];
  expect(await web('/global/comp/inventory', sheet)).toEqual([
    { '866000000000017': 'Device Persisted' },
    { '866000000000025': 'SIM card already exists' },
    { [known]: 'IMEI number already exists' },
  ]);
  expect(await devices('21')).toContain('866000000000017');
});

test('a new customer can choose maker and model, also for a device that was uploaded without one', async () => {
  const { web } = await enter();
  const company = 'freshcargo';
  const made = { companyID: company, companyName: 'Fresh Cargo', providerName: 'najdtrack', password: 'secret' };
  await web('/user/provider/company', made);
  await web('/global/companyCreation', { companyId: company, userId: company, password: 'secret' });
  const login = { username: company, corpid: company, password: 'secret' };
  // The login answers with a list, and the token is in its second element.
  const { json: customer } = clientOf(server, (await clientOf(server).json('/login/company', login))[1].token);
  const catalogue = (): Promise<Record<string, string[]>> => customer('/DCFramework/getDeviceModelsAndManufactureName');
  const [[maker, models], ...others] = Object.entries(await catalogue());
  // Before any upload the catalogue has exactly one maker, with a name and at least one model.
  expect([maker.length, models.length, others.length].map(Boolean)).toEqual([true, true, false]);

  // Taking MODEL out of the row makes the upload store an empty model, while the maker M2 stays.
  const { MODEL: _, ...device } = { ...row('866000000000033', '8996603'), SIM_NO2: '8996604' };
  await web('/global/comp/inventory', [device]);
  await web('/api/rir/superadmin/device', [{ imei: device.IMEI_NO, companyId: company }], 'PUT');
  // A maker without a known model is offered the models that the catalogue already had.
  expect(await catalogue()).toEqual({ [maker]: models, M2: models });
  // The one device carries two cards, 8996603 and 8996604. Both count as the customer's, and
  // neither is unused.
  expect(await customer('/DCFramework/getSimCardDetails')).toHaveLength(2);
  expect(await customer('/DCFramework/getUnusedSimCard')).toEqual([]);
});

test('a device goes to a new dealer, who signs in and finds it, and comes back', async () => {
  const { web, devices } = await enter();
  const dealer = { companyId: 'gulfgps', password: 'secret', delaarId: 'Gulf GPS', Address: 'Pier 4', createBy: '21' };
  expect(await web('/global/dealer', dealer)).toEqual({ Message: 'Dealer Added Successfully.' });
  // An id is refused whether a customer's company or another dealer has it, although the rest of
  // the request is the same.
  for (const companyId of ['centralregion', 'redseagps'])
    expect(await web('/global/dealer', { ...dealer, companyId })).toEqual({ Message: 'Dealer already exist.' });
  const list: { name: string; suffix: string }[] = await web('/global/getdealerlist?suffix=21');
  // The server picks the suffix, so the test has to find it by name. The new dealer is in this
  // list because dealer 21 created it.
  const { suffix } = list.find(({ name }) => name === 'Gulf GPS')!;

  const [imei] = await devices('21');
  const move = (fromDelar: string, toDelar: string) =>
    web('/simcard/update/asset/manager', { fromDelar, toDelar, imeiNo: [imei] });
  expect(await move('21', suffix)).toEqual({ message: 'updated' });
  expect(await devices('21')).not.toContain(imei);
  // A device that was given away leaves the stock list but stays within reach of its former
  // holder.
  expect(await devices('21', 'revoke')).toContain(imei);
  // The spread supplies the remaining fields of an account; the user and password are those of the
  // dealer just created.
  const other = await enter('gulfgps', { ...server.logins[0], user: 'gulfgps', password: 'secret' });
  expect(await other.devices(suffix)).toEqual([imei]);
  const profile = await other.web('/user/getUserDetails', { companyId: 'gulfgps', userName: 'gulfgps' });
  expect(profile).toMatchObject({ addressLine1: 'Pier 4', addressCity: '', contactNo: '' });

  // The device lies with the new dealer, so naming 34 as its holder fails even though dealer 21 is
  // the former holder.
  expect(await move('34', '21')).toEqual({ message: 'Error' });
  expect(await move(suffix, '21')).toEqual({ message: 'updated' });
  // After the return the other dealer neither holds the device nor may take it back.
  expect([await other.devices(suffix), await other.devices(suffix, 'revoke')]).toEqual([[], []]);
  expect(await devices('21')).toContain(imei);
});

test('a dealer activates own devices, with a customer’s papers', async () => {
  const { web, devices } = await enter();
  const activate = (imeiNO: string, papers = true) => {
    const form = new FormData();
    if (papers) form.append('file', new Blob(['passport']), 'passport.pdf');
    form.append('data', JSON.stringify({ imeiNO, customerName: 'Ali', vehicleNo: 'KHB 1', 'PASSPORT NO': 'A1234567' }));
    return web('/site/insert/s3', form, 'PUT');
  };
  const [imei] = await devices('21');
  expect(await activate(imei)).toEqual({ message: 'Success' });
  // The first call leaves out the file, the second names an IMEI that the dealer doesn't have.
  expect([await activate(imei, false), await activate('1')]).toEqual([{ message: 'Failed' }, { message: 'Failed' }]);
});
