/*
 * Checks the round trip from a stored card through fleetEntries to the request of updateRecord.
 * Unchanged values must return exactly as they came, gaps must become defined defaults, and a
 * change in one field must not disturb its neighbours.
 */
import type { FleetAssetCard } from '../../interfaces/fleet-form';
import { fleetEntries, updateRecord } from './entries';

/**
 * The address contains a "|" itself, so only the first one may separate it from the coordinates.
 */
const card: FleetAssetCard = {
  vin: 'V1',
  plateNo: 'KHB 1207@,@ك هـ ب 1207',
  imeiNo: '359710049095095',
  odometer: 12,
  alerts: ['ann', 'cem'],
  iconUrl: 'REFRIGERATOR',
  location: '24.7,46.7|Hall 4 | Gate 2',
  operator: 'D7',
  mileageInit: 'true-petrol-0',
  engineHours: '05:12:33',
  totalEngineHours: '140:05:12:33',
};
/**
 * NoFleet is no real manager here: it must appear in neither list of the request.
 */
const MANAGERS = ['ann', 'NoFleet', 'bob', 'cem'];

it('sends values back as they came if they were not changed', () => {
  expect(updateRecord(fleetEntries(card), card, MANAGERS)).toEqual({
    vin: 'V1',
    plateNo: card.plateNo,
    odometer: '12',
    mileageInit: card.mileageInit,
    icon: 'REFRIGERATOR',
    iconUrl: 'REFRIGERATOR',
    operatorID: 'D7',
    checkedUser: 'ann,cem',
    uncheckedUser: 'bob',
    location: card.location,
    EngineHours: card.engineHours,
    totalEngineHours: card.totalEngineHours,
  });
});

// The mileage '--' is three empty texts joined by "-", and the location '|' an empty place and
// address.
it.each(['-NA-', null, undefined, ''])('takes %j for empty everywhere, and never sends it', gap => {
  const gaps = Object.fromEntries(Object.keys(card).map(key => [key, gap]));
  const bare = { ...gaps, vin: 'V1', iconUrl: 'CAR' } as unknown as FleetAssetCard;
  expect(updateRecord(fleetEntries(bare), bare, MANAGERS)).toEqual({
    vin: 'V1',
    plateNo: '',
    odometer: '0',
    mileageInit: '--',
    icon: 'CAR',
    iconUrl: 'CAR',
    operatorID: '',
    checkedUser: '',
    uncheckedUser: 'ann,bob,cem',
    location: '|',
    EngineHours: '00:00:00',
    totalEngineHours: '00:00:00:00',
  });
});

// With ann and cem on the card and only cem chosen, ann can be known only from the card.
it('removes managers from a vehicle even if the list of managers did not load', () => {
  const { checkedUser, uncheckedUser } = updateRecord({ ...fleetEntries(card), managers: ['cem'] }, card, []);
  expect([checkedUser, uncheckedUser]).toEqual(['cem', 'ann']);
});

// A new kmPerLitre rebuilds the whole mileage, so 'Petrol' appears as the form holds it, not as
// the card spells it.
it('judges each kind of engine hours, and the mileage, by its own fields', () => {
  const typed = { ...fleetEntries(card), engineHours: '', kmPerLitre: '9' };
  expect(updateRecord(typed, card, [])).toMatchObject({
    EngineHours: '00:00:00',
    totalEngineHours: card.totalEngineHours,
    mileageInit: '9-Petrol-0',
  });
});
