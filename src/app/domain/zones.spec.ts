/*
 * Checks the geometry of zones from distances and the text of circles and points up to the shapes
 * drawn on a map, and the listing of a catalogue.
 */
import { calculateRadius, circleText, eastOf, readCircle, readPoint, zoneShape, zonesOf } from './zones';

const RIYADH = { lat: 24, lng: 46 };

describe('zones', () => {
  it('gives the distance between two positions in whole metres', () => {
    // A hundredth of a degree is 1113 metres northwards, but eastwards it shrinks with the cosine
    // of the latitude: 1113 × 0.9135 is about 1017.
    expect(calculateRadius(24, 46, 24, 46.01)).toBe(1017);
    expect(calculateRadius(24, 46, 24.01, 46)).toBe(1113);
    expect(calculateRadius(24, 46, 24, 46)).toBe(0);
  });

  it.each([0, 24.44, -60, 80])('gives back the radius of a circle written at latitude %s', lat => {
    const centre = { lat, lng: 46 };
    // Writing keeps only the centre and a point on the edge, so the radius has to survive the way
    // through `eastOf` and back. Rounding to whole metres absorbs the small errors of the
    // calculation.
    for (const radius of [50, 500, 20_000])
      expect(readCircle(circleText(centre, eastOf(centre, radius)))).toEqual({ centre, radius });
  });

  // A single number leaves the longitude undefined, which isn't finite and so counts as
  // unreadable, like text without digits.
  it.each([undefined, null, '', 'undefined', '24.7', 'a,b'])('finds no place in %s', text => {
    expect(readPoint(text)).toBeNull();
  });

  // An area gets its first point again at the end, so two points become three, while a road stays
  // open. A circle needs both its centre and a point on its edge.
  it.each([
    ['a circle', 'geoFence', '24,46|24,46.01', { kind: 'circle', centre: RIYADH, radius: 1017, restricted: false }],
    ['a landmark', 'landMark', '24,46', { kind: 'point', at: RIYADH }],
    ['a road, open', 'road', ['24,46', '25,46'], { kind: 'line', points: [RIYADH, { lat: 25, lng: 46 }] }],
    [
      'an area, closed',
      'freeForm',
      ['24,46', '25,46'],
      { kind: 'line', points: [RIYADH, { lat: 25, lng: 46 }, RIYADH] },
    ],
    ['nothing for an entry without geometry', 'freeForm', undefined, null],
    ['nothing for half a circle', 'geoFence', '24,46', null],
    ['nothing for a kind nobody knows', 'All', '24,46', null],
  ])('draws %s', (_, type, latlng, shape) => {
    expect(zoneShape({ type, latlng: latlng as string })).toEqual(shape);
  });

  it('marks a zone as restricted only if the server says "Restricted"', () => {
    const restricted = (Area?: string) => zoneShape({ type: 'geoFence', latlng: '24,46|24,46.01', Area });
    expect(restricted('Restricted')).toMatchObject({ restricted: true });
    expect(restricted('Prefered')).toMatchObject({ restricted: false });
  });

  it('lists a catalogue with each zone’s number and kind', () => {
    // Number and kind come from the inner keys, split at the hyphen. The group names "Circle" and
    // "Road" don't matter.
    const catalogue = {
      Circle: { '7-geoFence': { name: 'Depot', latlng: '' } },
      Road: { '12-road': { name: 'Ring', latlng: [] } },
    };
    expect(zonesOf(catalogue).map(({ id, type, name }) => [id, type, name])).toEqual([
      ['7', 'geoFence', 'Depot'],
      ['12', 'road', 'Ring'],
    ]);
    expect(zonesOf(null)).toEqual([]);
  });
});
