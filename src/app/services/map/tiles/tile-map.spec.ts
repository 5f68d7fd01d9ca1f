/*
 * Lets the map jump to one place and then sends it to another, noting the view's centre at each
 * synchronous drawing: the destination must be drawn while the view itself still stands at the
 * start.
 */
import { TileMap, toMap } from './tile-map';

it('draws the new view before the movement begins', async () => {
  vi.useFakeTimers({ toFake: ['Date'] }); // the journey stands at its beginning
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.spyOn(TileMap.prototype, 'render').mockReturnValue(); // jsdom has no canvas
  const riyadh = toMap({ lat: 24.7, lng: 46.7 });
  const makkah = toMap({ lat: 21.4, lng: 39.8 });
  const map = new TileMap(document.createElement('div'), { lat: 0, lng: 0 }, false);
  const centre = () => map.getView().getCenter()!.map(Math.round);
  const show = ([x, y]: number[]) => map.show([x - 500, y - 500, x + 500, y + 500], 2000);
  map.setSize([400, 300]);
  map.getView().setViewportSize([400, 300]);
  show(riyadh);
  const start = centre();
  // The first fit calls back from a timer, and only then is `begun` set. Without this wait, the
  // next call would jump, too, and draw nothing ahead.
  await new Promise(resolve => setTimeout(resolve)); // it stands there now

  const drawn: number[][] = [];
  vi.spyOn(map, 'renderSync').mockImplementation(() => void drawn.push(centre()));
  show(riyadh);
  expect(drawn).toEqual([]); // who is there needs no journey
  show(makkah);
  expect(drawn).toHaveLength(1);
  expect(Math.abs(drawn[0][0] - makkah[0])).toBeLessThan(500);
  // After the drawing, the old centre is put back, so that the movement can start from there.
  expect(centre()).toEqual(start);
  map.dispose();
  vi.useRealTimers();
});
