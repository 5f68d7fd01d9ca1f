/*
 * Checks first the pure arithmetic of a glide, then the marker that uses it, by reading the
 * `moveMarker` calls which a fake map has recorded. Time is faked, so a test decides exactly how
 * far a glide has come. The last test feeds the recorded lines into a `Trail`, to see that a long
 * journey does not pile up corners.
 */
import type { Position } from '../../domain/place';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { Trail } from '../../services/map/trail';
import { FollowedMarker } from './followed-marker';
import { placeAfter } from './glide';

const at = (lat: number, lng = lat): Position => ({ lat, lng });

// A quarter of the time gives a quarter of the way: 1750 of 7000 ms is 10 + 10 × 0.25 = 12.5.
// Times before the start count as 0, and later ones stay at the end.
test.each([
  [-5, 10],
  [0, 10],
  [1750, 12.5],
  [6999, 19.9986],
  [7000, 20],
  [60_000, 20],
])('after %d ms a glide stands at %d', (elapsed, lat) => {
  expect(placeAfter({ from: at(10), to: at(20), duration: 7000 }, elapsed).lat).toBeCloseTo(lat, 4);
});

describe('the followed marker', () => {
  let maps: FakeMaps;
  let marker: FollowedMarker;
  const moves = () =>
    maps.asked('moveMarker').map(([, lng, lat, , , way]) => ({ at: { lat, lng }, way: way as Position[] }));
  const last = () => moves().at(-1)!;

  beforeEach(() => {
    vi.useFakeTimers();
    maps = new FakeMaps();
    marker = new FollowedMarker({ service: maps.service, map: maps.map }, 'green');
    // A place that was put, not reported, must not begin a line, so the first `send` in each test
    // jumps.
    marker.put(at(1));
  });
  afterEach(() => vi.useRealTimers());

  it('appears at its first report, and glides to the next one with a trail behind it', () => {
    marker.send(at(10));
    expect(moves()).toEqual([{ at: at(10), way: [] }]);
    marker.send(at(17));
    vi.advanceTimersByTime(3500);
    expect(last().at.lat).toBeCloseTo(13.5, 1);
    vi.advanceTimersByTime(3600);
    expect(last()).toEqual({ at: at(17), way: [at(10), at(17)] });
    const drawn = moves().length;
    // With a frame every 16 ms, seven seconds take about 440 draws, below the limit of 466. A
    // second chain of frames running alongside would go beyond it.
    expect(drawn).toBeLessThan(7000 / 15);
    vi.advanceTimersByTime(10_000);
    expect(moves()).toHaveLength(drawn);
  });

  it('turns where it is when a report comes early, and takes no notice of the same one again', () => {
    marker.send(at(0));
    marker.send(at(70));
    vi.advanceTimersByTime(3000);
    // The glide covers 10 degrees a second and stands at 30 here. If the repeated report started
    // it anew, it would reach only about 35.7 a second later, not 40.
    marker.send(at(70));
    vi.advanceTimersByTime(1000);
    marker.send(at(0, 80));
    expect(last()).toEqual({ at: at(40), way: [at(40), at(40)] });
    vi.advanceTimersByTime(7100);
    expect(last()).toEqual({ at: at(0, 80), way: [at(40), at(0, 80)] });
  });

  it('jumps where only one coordinate is new, and goes on from there', () => {
    marker.send(at(1));
    marker.send(at(1, 2));
    expect(last()).toEqual({ at: at(1, 2), way: [] });
    marker.send(at(3, 4));
    vi.advanceTimersByTime(7100);
    expect(last().way).toEqual([at(1, 2), at(3, 4)]);
  });

  it('jumps to the next report while the page is hidden', () => {
    marker.send(at(1));
    // Out of view the duration is 0, so the first step already returns the target, and the line is
    // still drawn.
    marker.send(at(2), false);
    expect(last()).toEqual({ at: at(2), way: [at(1), at(2)] });
  });

  it('adds only one corner to the trail with each report, over eight hours', () => {
    vi.stubGlobal('requestAnimationFrame', (turn: () => void) => setTimeout(turn, 1000));
    vi.stubGlobal('cancelAnimationFrame', clearTimeout);
    const lines: Position[][] = [];
    const trail = new Trail<Position[]>(
      corners => lines[lines.push(corners) - 1],
      (line, corners) => line.splice(0, Infinity, ...corners),
    );
    const reports = (8 * 3600) / 10;
    for (let i = 0; i < reports; i++) {
      // Both coordinates change with each report, so the marker glides, and ten seconds are enough
      // for a glide to end before the next report.
      marker.send(at(20 + i / 1000, 40 + Math.sin(i / 50)));
      vi.advanceTimersByTime(10_000);
      for (const { way } of moves()) trail.add(way);
      maps.calls.length = 0;
    }
    // Adds up the segments and one more, so a corner where two lines meet counts once: 2880
    // reports make 2879 segments.
    const corners = lines.reduce((sum, line) => sum + line.length - 1, 1);
    expect(corners).toBe(reports);
    vi.unstubAllGlobals();
  });
});
