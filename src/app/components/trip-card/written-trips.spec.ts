/*
 * Pins down the exact texts sent to the server for a trip that starts now, one typed into the
 * form, and one that ends now.
 */
import { endedTrip, tripByHand, tripFromNow } from './written-trips';

/**
 * Months count from 0, so 2 is March. Every part except the year has one digit, so an added
 * leading zero would show.
 */
const now = new Date(2024, 2, 5, 9, 7, 3);

test('each way to write a trip has its own form of a moment', () => {
  expect(tripFromNow('V1', now)).toEqual({
    vin: 'V1',
    tripStarttime: '2024-3-5 9:7:3',
    tripEndtime: null,
    idle: null,
    running: null,
    status: 'active',
    odometer: null,
  });
  const times = { fromdate: '2024-03-05', fromtime: '08:00', todate: '2024-03-05', totime: '10:30' };
  expect(tripByHand('V1', times)).toMatchObject({
    tripStarttime: '2024-03-05 08:00:00',
    tripEndtime: '2024-03-05 10:30:00',
  });
  const trip = {
    id: 7,
    vin: 'V1',
    tripStartTime: '2024-03-05 08:00:00',
    tripEndTime: '',
    Idle: '00:46:10',
    running: '01:02:03',
    odometer: '40.1',
    status: 'active',
  };
  // The start keeps the record's text, while the new end puts the day first. `tripStartTime` and
  // `Idle` go out under other spellings.
  expect(endedTrip(trip, now)).toEqual({
    id: 7,
    vin: 'V1',
    tripStarttime: '2024-03-05 08:00:00',
    tripEndtime: '5/3/2024 9:7:3',
    idle: '00:46:10',
    running: '01:02:03',
    odometer: '40.1',
    status: 'active',
  });
});
