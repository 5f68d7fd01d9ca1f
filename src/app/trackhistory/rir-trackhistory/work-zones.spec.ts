/*
 * Checks which assigned zones become outlines, and that missing assignments give none.
 */
import { workAreas } from './work-zones';

test('only areas that still have the assigned name are drawn, as closed outlines', () => {
  const latlng = ['24.1,46.1', '24.2,46.1', '24.2,46.2'];
  const areas = {
    '61-freeForm': { name: 'North Park', latlng },
    '62-freeForm': { name: 'Renamed', latlng },
    '63-freeForm': { name: 'Empty', latlng: [] },
  };
  // Only 61 passes: 62 has another name by now, 63 has no points and 64 has no record.
  const empDetails = { workZone: '61#North Park,62#Olaya Towers,63#Empty,64#Gone' };
  const outlines = workAreas({ empDetails }, areas);
  expect(outlines).toHaveLength(1);
  // Three corners make four points, as the first is repeated to close the outline.
  expect(outlines[0]).toHaveLength(4);
  expect(outlines[0][3]).toEqual(outlines[0][0]);
  expect(workAreas({ empDetails: { workZone: 'null' } }, areas)).toEqual([]);
  expect(workAreas({}, areas)).toEqual([]);
});
