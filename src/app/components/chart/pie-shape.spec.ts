/*
 * Checks the shares in per cent, also for a single slice and for an empty total.
 */
import { pie } from './pie-shape';

const slices = (present: number, absent: number) => [
  { name: 'Present', value: present, color: 'green' },
  { name: 'Absent', value: absent, color: 'grey' },
];

test.each([
  [3, 1, { Present: 75, Absent: 25 }],
  [12, 0, { Present: 100 }],
  [0, 2, { Absent: 100 }],
  [0, 0, {}],
])('%i and %i days are the shares %o, in a shape that can be drawn', (present, absent, shares) => {
  const parts = pie(slices(present, absent), 0);
  expect(Object.fromEntries(parts.map(({ name, share }) => [name, share]))).toEqual(shares);
  // A NaN within a path stays as text, but JSON writes a numeric NaN as null, hence both words.
  expect(JSON.stringify(parts)).not.toMatch(/NaN|null/);
});
