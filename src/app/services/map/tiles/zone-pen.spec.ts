/*
 * Taps on a map while a sketch is open, first beside a finished line of three points and then
 * without it, and compares what the pen reports with what `lastShape` returns.
 */
import Feature from 'ol/Feature';
import LineString from 'ol/geom/LineString';
import { TileMap, toMap } from './tile-map';
import { lastShape, ZonePen } from './zone-pen';

it('takes an unfinished shape for a zone only while the map has no other', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.spyOn(TileMap.prototype, 'render').mockReturnValue(); // jsdom has no canvas
  const map = new TileMap(document.createElement('div'), { lat: 0, lng: 0 }, false);
  const road = (...lats: number[]) => new LineString(lats.map(lat => toMap({ lat, lng: 46 })));
  const pen = new ZonePen(map);
  const changed = vi.fn();
  const told = vi.fn();
  pen.draw('LineString', 'green', changed, told);
  map.shapes.addFeature(new Feature(road(24, 25, 26)));
  // Set after `draw`, which calls `stop` and so clears the sketch.
  pen.sketch = road(20, 21);
  const tap = () => {
    map.dispatchEvent('click');
    return [changed.mock.calls.length, lastShape(map, pen.sketch).length];
  };
  expect(tap()).toEqual([0, 3]);
  map.shapes.clear();
  // Without the finished line, the tap reports a change, and `lastShape` falls back to the
  // sketch's two points.
  expect(tap()).toEqual([1, 2]);
  expect(told.mock.calls, 'a new shape’s corners, also while the old one stays').toEqual([[2], [2]]);
  map.dispose();
});
