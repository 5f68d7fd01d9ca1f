/*
 * Checks how server rows become list entries, when a zone counts as linked, and which points are
 * drawn.
 */
import type { GeofenceZone } from '../interfaces/zones';
import { drawable, isLinked, zoneEntries } from './zone-entries';

const row = (more: Partial<GeofenceZone>): GeofenceZone => ({
  id: 12,
  zone: 'Yard',
  type: 'freeForm',
  Status: 12,
  ...more,
});

it('joins the rows of one zone into one entry', () => {
  // `vins` fills the members, while a row counts only if its own `Vin` names a vehicle; `---` and
  // null name none.
  const zones = zoneEntries([
    row({ vins: 'V1,V2', Vin: 'V1' }),
    row({ id: '12-Area', Vin: 'V2' }),
    row({ id: 13, vins: '---', Vin: '---' }),
    row({ id: 14, Vin: null }),
  ]);
  expect(zones.map(({ id, members, rows }) => [id, [...members], rows.length])).toEqual([
    [12, ['V1', 'V2'], 2],
    [13, [], 0],
    [14, [], 0],
  ]);
});

it('knows the links of a zone by its number', () => {
  const links = [{ id: '12-Circle', type: 'Circle', vin: 'V1' }];
  // Whole numbers are compared, so neither 1 nor 121 matches 12.
  expect([12, '12', 1, 121].map(id => isLinked(row({ id }), links))).toEqual([true, true, false, false]);
});

// An empty array is truthy, so its length must decide.
it.each(['geoFence', 'landMark'])('draws a %s from its own text, also beside an empty list of points', type => {
  expect(drawable(row({ type, latlng: '24.7,46.7', latlngs: [] })).latlng).toBe('24.7,46.7');
});
