import { placesOf, readTrackPoint, splitAtMidnight } from './track';

const written = { latitude: 24.7, longitude: 46.7, timeStamp: '2026-10-20 04:01:18 PM', speed: 72, odometer: 200 };

test('a point is read once, with its time of day and its place', () => {
  expect(readTrackPoint({ ...written, vehicleStatus: 'Running' })).toEqual({
    time: new Date(2026, 9, 20, 16, 1, 18),
    place: { lat: 24.7, lng: 46.7 },
    speed: 72,
    metres: 200,
    status: 'Running',
  });
});

test('points without a position keep their values and have no place', () => {
  const points = [{ latitude: 0 }, {}, { longitude: 0 }].map(at =>
    readTrackPoint({ ...written, vehicleStatus: '', ...at }),
  );
  expect(points.map(({ metres }) => metres)).toEqual([200, 200, 200]);
  expect(placesOf(points)).toEqual([{ lat: 24.7, lng: 46.7 }]);
});

test.each([
  ['a day', [20, 8, 0], [20, 10, 42], ['2026-10-20 08:00:00-10:42:00']],
  ['a night', [19, 19, 0], [20, 3, 0], ['2026-10-19 19:00:00-23:59:59', '2026-10-20 00:00:00-03:00:00']],
  [
    'three days',
    [18, 12, 0],
    [20, 0, 0],
    ['2026-10-18 12:00:00-23:59:59', '2026-10-19 00:00:00-23:59:59', '2026-10-20 00:00:00-00:00:00'],
  ],
  ['a period that ends before it begins', [20, 8, 0], [20, 7, 0], []],
])('%s is asked for date by date', (_, from, to, asked) => {
  const moment = ([day, hour, minute]: number[]) => new Date(2026, 9, day, hour, minute);
  const dates = splitAtMidnight(moment(from), moment(to));
  expect(dates.map(part => `${part.date} ${part.from}-${part.to}`)).toEqual(asked);
});
