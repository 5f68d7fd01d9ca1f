/*
 * Checks that `entryOf` sorts the cells of a report row by their form.
 */
import { entryOf } from './report-entries';

test('a report is read by its values, because its fields are the server’s', () => {
  const row = {
    Start: '2026-10-20 00:00:00',
    End: '2026-10-20 01:27:55',
    Status: 'Running',
    Duration: '01:27:55',
    'Distance (km)': 58,
    Driver: null,
    Location: '7 King Fahd Rd',
  };
  // The null driver is dropped. The address begins with a digit but stays a text, because `FIGURE`
  // must match the whole value.
  expect(entryOf(row)).toEqual({
    times: ['00:00:00', '01:27:55'],
    status: 'Running',
    texts: ['7 King Fahd Rd'],
    figures: [
      { label: 'Duration', value: '01:27:55' },
      { label: 'Distance (km)', value: '58' },
    ],
  });
});
