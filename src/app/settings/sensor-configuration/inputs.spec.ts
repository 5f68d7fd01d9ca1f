/*
 * Checks that names meet their inputs by number as text, so '2' fits 2, that the unlisted input 9
 * is dropped, and that an unnamed input gets an empty name.
 */
import { namedInputs } from './sensor-configuration-api';

test('inputs are named by their number, the last name counts', () => {
  const rows = [
    { id: { io: '2' }, ioname: 'Door' },
    { id: { io: 1 }, ioname: 'Old' },
    { id: { io: 9 }, ioname: 'Nowhere' },
    { id: { io: 1 }, ioname: 'Cooling' },
  ];
  expect(namedInputs([{ itemvalue: 1 }, { itemvalue: 2 }, { itemvalue: 3 }], rows)).toEqual([
    { io: 1, name: 'Cooling' },
    { io: 2, name: 'Door' },
    { io: 3, name: '' },
  ]);
});
