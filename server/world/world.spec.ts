/*
 * Compares what different functions of the simulated world say about the same asset and moment, so
 * that live records, tracks, day summaries, rankings and alerts cannot drift apart. One side
 * usually comes from `record` or `track`, the other from a sum, a list or the agenda behind them.
 * Times are derived from `NOW` or written out as dates, so the results do not depend on when the
 * tests run. Some loops could pass with nothing to compare; several of these also count what they
 * found and expect more than none.
 */
import { describe, expect, it } from 'vitest';
import type { TrackPoint } from '../../src/app/interfaces/track';
import {
  addressAt,
  countAlerts,
  alerts,
  companies,
  company,
  day,
  distribution,
  fromWallClock,
  hoursDistribution,
  record,
  summary,
  tile,
  toGrid,
  top5,
  track,
  wallClock,
  WORK_ZONES,
  type Asset,
} from '.';
import { clockOf, dayOfDate } from './clock';
import { agenda } from './day/agenda';
import { crossings } from './day/crossings';
import { stateAt } from './day/live';
import { routeOf } from './day/outing';

/**
 * This is 07:42:07 UTC. It lies within a day, so 2026-10-19 is complete for the tests while
 * 2026-10-20 is cut off at this moment.
 */
const NOW = fromWallClock('2026-10-20 10:42:07');
const fleet = companies.get('centralregion')!;
const find = (plate: string) => fleet.vehicles.find(({ plateNo }) => plateNo.startsWith(plate))!;
/**
 * Fractions and negative hours work too: `later(5.2)` is 15:54:07 on the same day, `later(-9)` is
 * 01:42:07.
 */
const later = (hours: number) => new Date(+NOW + hours * 3_600_000);
/**
 * A status that no asset has gets no key here. Reading it gives undefined, which fails
 * `toBeGreaterThan(0)` just as a zero would.
 */
const counts = (assets: readonly Asset[], at: Date) => {
  const found: Record<string, number> = {};
  for (const asset of assets) found[record(asset, at).status] = (found[record(asset, at).status] ?? 0) + 1;
  return found;
};

describe('the demo fleet', () => {
  it('drives, waits and stands at any hour', () => {
    for (let hour = 0; hour < 24; hour++) {
      const found = counts(fleet.vehicles, later(hour));
      for (const status of ['Running', 'Idle', 'Stop', 'No Transmission']) expect(found[status]).toBeGreaterThan(0);
    }
  });

  it('has something to show in each chart of the day before', () => {
    // `as const` makes this a tuple; TypeScript would refuse to spread a plain array into fixed
    // parameters.
    const before = ['2026-10-19', '2026-10-19', 'All', NOW] as const;
    for (const mode of ['overSpeed', 'unUsedAsset', 'engineHrs', 'odometer', 'powerFail', 'doorCount'] as const)
      expect(Object.keys(top5(fleet, mode, ...before)), mode).toHaveLength(5);
    for (const mode of ['odometerSummary', 'speedometerSummary', 'unUsedAssetSummary'] as const) {
      const columns = Object.values(distribution(fleet, mode, ...before));
      // At least two columns need a count, because a chart with everything in one column shows no
      // distribution.
      expect(columns.filter(({ count }) => count).length, mode).toBeGreaterThan(1);
    }
    for (const share of Object.values(hoursDistribution(fleet, ...before))) expect(share).toBeGreaterThan(0);
  });

  it.each([
    ['odometer', ({ metres }: ReturnType<typeof summary>) => metres / 1000],
    ['unUsedAsset', ({ seconds }: ReturnType<typeof summary>) => seconds.stop / 3600],
  ] as const)('has rounded values in the ranking %s', (mode, valueOf) => {
    for (const asset of fleet.vehicles.slice(0, 30)) {
      // Asked for a single vin, the ranking has that asset's value first. If it leaves the asset
      // out, '0' takes its place, so the asset's own sum must round to 0 as well. With 5400
      // seconds of standing, 1.5 hours have to be told as 2.
      const [told = '0'] = Object.values(top5(fleet, mode, '2026-10-19', '2026-10-19', asset.vin, NOW));
      expect(Number(told), asset.plateNo).toBe(Math.round(valueOf(summary(asset, ['2026-10-19'], NOW))));
    }
  });

  it('begins with the same vehicles, however large it is', () => {
    const size = fleet.vehicles.length;
    // An asset may depend on its place in the fleet but not on the fleet's size, otherwise
    // enlarging the company would change the existing vehicles.
    expect(company(fleet.id, size + 100)!.vehicles.slice(0, size)).toEqual(fleet.vehicles);
  });
});

it('counts as many alerts for the fleet as its vehicles have in their own lists', async () => {
  // The second moment is 2026-10-25 13:42:07, which gives another day with another cut-off.
  for (const at of [NOW, later(5 * 24 + 3)]) {
    const date = wallClock(at).slice(0, 10);
    const counts = await countAlerts(fleet, date, date, 'All', at);
    const lists = fleet.vehicles.flatMap(asset => alerts(asset, fromWallClock(`${date} 00:00:00`), at));
    const listed: Record<string, number> = {};
    for (const { alertTypes: type } of lists) listed[type] = (listed[type] ?? 0) + 1;
    // `toEqual` tells a key with 0 from a missing key, so `countAlerts` has to leave out types
    // without alerts.
    expect(counts).toEqual(listed);
    expect(listed['HARSHBRAKING']).toBeGreaterThan(0);
  }
});

it('tells that a generator has stopped or started its engine, also at midnight', () => {
  const today = dayOfDate('2026-10-20');
  const isOff = (asset: Asset, day: number, phase: number) => agenda(asset, day).phases.at(phase)!.activity === 'stop';
  const found = companies.get('powergen')!.vehicles.flatMap(asset => {
    // A change between yesterday's last phase and today's first one is visible in neither agenda
    // alone. The alert for it must be the earliest of today, which is expected at the end of the
    // list.
    const isSwitched = isOff(asset, today - 1, -1) !== isOff(asset, today, 0);
    return isSwitched ? [alerts(asset, fromWallClock('2026-10-20 00:00:00'), NOW).at(-1)?.timeStamp] : [];
  });
  // An alert at another time, or none at all, would add a second element, and without any such
  // generator the set would be empty. Either fails.
  expect(new Set(found)).toEqual(new Set(['2026-10-20 00:00:00']));
});

it('notices who enters or leaves a zone with the first report from there', () => {
  // everything north of a line. Tracks have rounded positions, too
  const depth = ({ lat }: { lat: number }) => (Number(lat.toFixed(5)) - 24.72) * 111_000;
  const date = '2026-10-19';
  let count = 0;
  for (const asset of fleet.vehicles.slice(0, 100)) {
    // Points without a latitude are dropped first; they would turn into NaN, count as outside and
    // look like a crossing.
    const points = track(asset, fromWallClock(`${date} 00:00:00`), fromWallClock(`${date} 23:59:59`))
      .filter(({ latitude }) => latitude)
      .map(({ latitude, timeStamp }) => ({ isInside: depth({ lat: Number(latitude) }) >= 0, timeStamp }));
    // The first point has no predecessor, so starting the day inside is no entry.
    const crossed = points.filter(({ isInside }, i) => i && isInside !== points[i - 1].isInside);
    // `depth` is in metres and positive inside: latitude 24.73 gives 0.01 * 111000 = 1110. It
    // rounds to five decimals so that a position close to the line falls on the same side here as
    // in the track.
    const found = crossings(asset, dayOfDate(date), { id: 1, name: 'North', depth });
    // Both texts are parsed in the machine's own time zone, so that zone cancels out in the
    // comparison.
    expect(found.map(({ type, second }) => [type, +new Date(`${date} ${clockOf(second)}`)])).toEqual(
      crossed.map(({ isInside, timeStamp }) => [isInside ? 'GEOFENCE IN' : 'GEOFENCE OUT', +new Date(timeStamp)]),
    );
    count += found.length;
  }
  expect(count).toBeGreaterThan(100);
});

describe('a day', () => {
  it('has the same values in whichever order its times are asked for', () => {
    // These jump between five different moments from 2026-10-19 to 2026-11-18, so values kept from
    // one day would show up in another.
    const times = [0, 20, -30, 700, 3].map(later);
    const ask = () => times.map(at => fleet.vehicles.map(asset => record(asset, at)));
    const first = ask();
    // `reverse` works in place and `ask` reads `times` when called, so the second round asks
    // backwards. Its answers are turned round again to line up with the first.
    times.reverse();
    expect(ask().reverse()).toEqual(first);
  });

  it('has the same position, speed and status in the live data as in the track history', () => {
    for (const { vehicles } of companies.values()) {
      for (const asset of vehicles) {
        for (const at of [NOW, later(5.2), later(-9)]) {
          const live = record(asset, at);
          // A speed of 0 makes this falsy, so an asset that works on the spot is skipped.
          const moves = ['Running', 'Overspeed', 'Working'].includes(live.status) && live.speed;
          if (!moves && live.status !== 'Towed') continue;
          // One minute is enough, as only the last point is compared. It has to describe `at`
          // itself and not an earlier step of the track.
          const last = track(asset, new Date(+at - 60_000), at).at(-1)!;
          expect(last, asset.plateNo).toMatchObject({
            latitude: live.latitude,
            longitude: live.longitude,
            speed: live.speed,
            vehicleStatus: live.status,
          });
        }
      }
    }
  });

  it('has the address of its position', () => {
    const { latitude = 0, longitude = 0, location } = record(find('KHB 1207'), NOW);
    expect(addressAt(latitude, longitude)).toBe(location);
  });

  it('has a point every ten seconds on the move, and one for each stay', () => {
    const midnight = fromWallClock('2026-10-20 00:00:00');
    const points = track(find('KHB 1207'), midnight, NOW);
    const moves = ({ vehicleStatus }: TrackPoint) => ['Running', 'Overspeed'].includes(vehicleStatus);
    expect(points.some(moves)).toBe(true);
    points.slice(1).forEach((point, i) => {
      // `slice(1)` shifts the index by one, so `points[i]` is the predecessor of `point`. After a
      // standing point the status must differ, otherwise one stay would have two points.
      const before = points[i];
      if (!moves(before)) expect(point.vehicleStatus).not.toBe(before.vehicleStatus);
      else expect(Date.parse(point.timeStamp) - Date.parse(before.timeStamp)).toBeLessThanOrEqual(10_000);
    });
    // A point's odometer is the distance since the point before. The sum must hit the difference
    // exactly, so rounding errors may not pile up along the track.
    const [then, now] = [midnight, NOW].map(at => record(find('KHB 1207'), at).odometer!);
    expect(points.reduce((sum, { odometer }) => sum + odometer, 0)).toBe(now - then);
  });

  it('has the highest speed of its track in all sums', () => {
    const midnight = fromWallClock('2026-10-20 00:00:00');
    for (const asset of fleet.vehicles) {
      for (const at of [NOW, later(13.2)]) {
        const speeds = track(asset, midnight, at).map(({ speed }) => speed);
        // The 0 covers an empty track, for which `Math.max` would give -Infinity.
        expect(summary(asset, ['2026-10-20'], at).topSpeed, asset.plateNo).toBe(Math.max(0, ...speeds));
      }
    }
  });

  it('has no jump in its speed when somebody drives too fast, and the distance fits the speed', () => {
    const day = dayOfDate('2026-12-29');
    for (const asset of fleet.vehicles.slice(0, 60)) {
      const { phases } = agenda(asset, day);
      phases.forEach(phase => {
        if (phase.activity !== 'speed') return;
        // One minute on either side takes in the speeding up and the slowing down, where a jump
        // would occur.
        const from = phase.from - 60;
        const length = phase.to + 60 - from;
        // One state for each second, taken from the first phase that ends after it.
        const states = Array.from({ length }, (_, n) =>
          stateAt(
            phases.find(each => each.to > from + n)!,
            from + n,
          ),
        );
        states.slice(1).forEach(({ speed, metres, phase: now }, n) => {
          expect(Math.abs(speed - states[n].speed), asset.plateNo).toBeLessThan(15);
          // Dividing by 3.6 turns km/h into metres per second: at 90 km/h, one second must add 25
          // metres, give or take less than 4.
          expect(Math.abs(metres - states[n].metres - speed / 3.6), asset.plateNo).toBeLessThan(4);
          // Holds in both directions: above the limit within this phase, and not above it in the
          // minutes around it.
          expect(speed > asset.life.limit, asset.plateNo).toBe(now === phase);
        });
      });
    }
  });

  it('begins with the position and odometer of the evening before', () => {
    for (const asset of fleet.vehicles) {
      for (const date of ['2026-10-19', '2026-10-20', '2026-10-21', '2027-03-05']) {
        const midnight = fromWallClock(`${date} 00:00:00`);
        const before = record(asset, new Date(+midnight - 1000));
        const after = record(asset, midnight);
        // Without a transmission or a position there is nothing to compare across midnight.
        if (before.status === 'No Transmission' || !before.latitude || !after.latitude) continue;
        expect(after.odometer! - before.odometer!, `${asset.plateNo} ${date}`).toBeGreaterThanOrEqual(0);
        expect(after.odometer! - before.odometer!, `${asset.plateNo} ${date}`).toBeLessThan(400);
        expect(Math.hypot(after.latitude - before.latitude, after.longitude! - before.longitude!)).toBeLessThan(0.005);
      }
    }
  });

  it('claims as many kilometres as the map draws', () => {
    for (const date of ['2026-10-19', '2026-10-21', '2026-12-28']) {
      for (const asset of [...fleet.vehicles, ...companies.get('fieldforce')!.vehicles]) {
        // Several phases can refer to the same leg, and the set counts it once. Phases without a
        // leg add nothing.
        const ways = [...new Set(agenda(asset, dayOfDate(date)).phases.flatMap(({ leg }) => leg ?? []))];
        const claimed = ways.reduce((sum, leg) => sum + leg.metres, 0);
        const drawn = ways.reduce((sum, leg) => sum + routeOf(leg).metres, 0);
        // Days without a drive are left out, since 0 / 0 would be NaN.
        if (claimed) expect(Math.abs(claimed / drawn - 1), `${asset.plateNo} ${date}`).toBeLessThan(0.15);
      }
    }
  });

  it('has people out of their zone from its edge on, with one alert for each outing', () => {
    const from = fromWallClock('2026-10-18 00:00:00');
    const to = fromWallClock('2026-10-20 00:00:00');
    let outings = 0;
    for (const person of companies.get('fieldforce')!.vehicles) {
      // The first and third corners lie opposite each other and give the limits of the rectangle.
      const [[left, low], , [right, high]] = WORK_ZONES.find(({ name }) => name === person.group)!.outline;
      const points = track(person, from, to);
      const isOut = points.map(({ vehicleStatus }) => vehicleStatus === 'Out_Of_Zone');
      points.forEach(({ latitude, longitude, timeStamp }, i) => {
        const [u, v] = toGrid(latitude, longitude);
        // The distance to the nearest edge, negative outside. With limits 0 to 4 and 0 to 3, the
        // point (4.5, 1) gives min(4.5, -0.5, 1, 2) = -0.5.
        const inside = Math.min(u - left, right - u, v - low, high - v);
        // the grid is a little bent, and the drawn edge is not
        if (Math.abs(inside) > 0.03) expect(isOut[i], `${person.plateNo} ${timeStamp}`).toBe(inside < 0);
      });
      // Counts the beginnings of outings. For the first point `isOut[-1]` is undefined, so being
      // out from the start counts as one.
      const leaves = isOut.filter((out, i) => out && !isOut[i - 1]).length;
      const told = alerts(person, from, to).filter(({ alertTypes }) => alertTypes === 'GEOFENCE OUT');
      expect(told, person.plateNo).toHaveLength(leaves);
      outings += leaves;
    }
    expect(outings).toBeGreaterThan(0);
  });

  it('fills 24 hours without a gap', () => {
    for (const asset of fleet.vehicles.slice(0, 200)) {
      const { segments } = day(asset, '2027-01-12');
      segments.forEach(({ from, to }, i) => {
        expect(to).toBeGreaterThan(from);
        // The first segment has no predecessor and must begin at 0.
        expect(from).toBe(segments[i - 1]?.to ?? 0);
      });
    }
  });
});

it('tells the time of Riyadh', () => {
  expect(wallClock(new Date('2026-10-20T21:30:00Z'))).toBe('2026-10-21 00:30:00');
  expect(fromWallClock('2026-10-21 00:30:00')).toEqual(new Date('2026-10-20T21:30:00Z'));
});

describe('a map tile', () => {
  const draw = (kind: 'road' | 'satellite', z: number, x: number, y: number) => String(tile(kind, z, x, y).body);

  it('shows the streets at every zoom', () => {
    for (let z = 5; z <= 18; z++) {
      // The shares are the city's place in the width and height of the world map, which has 2 ** z
      // tiles a side. At zoom 5 this gives 20.1 and 13.7, so tile 20, 13.
      const [x, y] = [0.6295758, 0.428981].map(share => Math.floor(share * 2 ** z));
      for (const kind of ['road', 'satellite'] as const) {
        expect(draw(kind, z, x, y)).toMatch(/^<svg .*stroke=.*<\/svg>$/);
        // A missing number in a template does not throw but ends up in the SVG as one of these
        // words.
        expect(draw(kind, z, x, y)).not.toMatch(/NaN|undefined/);
      }
    }
  });

  it('shows no streets far away from the city', () => {
    // Streets are recognised by their `stroke`, so the background must do without one. The tile is
    // still an image, not an error.
    expect(draw('road', 12, 10, 10)).not.toContain('stroke');
    expect(tile('road', 12, 10, 10).type).toBe('image/svg+xml');
  });
});
