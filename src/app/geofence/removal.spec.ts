/*
 * Runs `ZoneRemoval` and `ZoneLinker` against fake services, so that each test decides what the
 * server and the user answer. A removal reads links and zones first, then asks, then deletes; the
 * tests stop it at different points and check the result, the questions and the toasts.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, of } from 'rxjs';
import { FakeCommon } from '../services/testing/fake-common';
import { ZonesApi } from '../services/zones/zones-api';
import { GeofenceApi } from './geofence-api';
import { ZoneLinker } from './linker';
import { ZoneRemoval } from './removal';

const zone = { id: 12, zone: 'Yard' };
const links = vi.fn();
const list = vi.fn(() => of<object[] | null>([zone]));
const remove = vi.fn(() => of(true));
const associate = vi.fn();

/**
 * Clearing forgets the recorded calls but keeps the default answers of `list` and `remove`, so
 * tests set only what differs.
 */
function given<T>(service: new () => T) {
  vi.clearAllMocks();
  const common = new FakeCommon();
  TestBed.configureTestingModule({
    providers: [
      common.provider,
      { provide: ZonesApi, useValue: { links, list, associate } },
      { provide: GeofenceApi, useValue: { delete: remove } },
    ],
  });
  return { common, service: TestBed.inject(service) };
}

it('asks once whether a zone may go, however often the button is pressed', async () => {
  const { common, service } = given(ZoneRemoval);
  links.mockReturnValue(of([]));
  common.ask.mockResolvedValue('Ok');
  // The second call starts while the first still waits, so it is turned away with false instead of
  // asking again.
  expect(await Promise.all([service.remove(zone), service.remove(zone)])).toEqual([true, false]);
  expect([common.ask.mock.calls.length, remove.mock.calls.length]).toEqual([1, 1]);
});

it('says how many vehicles colleagues have linked, and asks nothing while nobody knows', async () => {
  const { common, service } = given(ZoneRemoval);
  links.mockReturnValue(of([]));
  // The answers are used in order. Null stops the first attempt before the question; in the
  // second, two of three rows name a vehicle, hence "2 vehicles".
  list.mockReturnValueOnce(of(null)).mockReturnValueOnce(of([{ ...zone, Vin: 'V1' }, { ...zone, Vin: 'V2' }, zone]));
  await service.remove(zone);
  expect(common.ask).not.toHaveBeenCalled();
  await service.remove(zone);
  expect(common.ask.mock.lastCall![0].message).toMatch(/^2 vehicles are linked to it\. /);
});

it('links vehicles again after a session that ended in the middle', async () => {
  const { common, service } = given(ZoneLinker);
  const link = () => service.change({ vin: 'V1', geoIds: [12], operation: 'association' }, 'done', 'refused');
  // `EMPTY` completes without a value: the first attempt shows neither message, and must not block
  // the next one.
  associate.mockReturnValueOnce(EMPTY).mockReturnValueOnce(of(true));
  expect([await link(), await link()]).toEqual([false, true]);
  expect(common.presentToast.mock.calls).toEqual([['done']]);
});

it('asks nothing about a zone that somebody else has deleted, but has the list read anew', async () => {
  const { common, service } = given(ZoneRemoval);
  links.mockReturnValue(of([]));
  list.mockReturnValueOnce(of([]));
  // True although nothing was deleted: it tells the caller that its list is out of date.
  expect(await service.remove(zone)).toBe(true);
  expect([common.ask.mock.calls, common.presentToast.mock.calls]).toEqual([
    [],
    [['Somebody has deleted or changed this meanwhile. Open it again.']],
  ]);
});
