import { describe, expect, it } from 'vitest';
import {
  addressAt,
  countAlerts,
  alerts,
  companies,
  company,
  day,
  distribution,
  fromWallClock,
  record,
  summary,
  tile,
  top5,
  track,
  wallClock,
  type Asset,
} from '.';
import { dayOfDate } from './clock';
import { agenda } from './day/agenda';
import { stateAt } from './day/live';
import { routeOf } from './day/outing';

const NOW = fromWallClock('2026-10-20 10:42:07');
const fleet = companies.get('centralregion')!;
const find = (plate: string) => fleet.vehicles.find(({ plateNo }) => plateNo.startsWith(plate))!;
const later = (hours: number) => new Date(+NOW + hours * 3_600_000);
const counts = (assets: readonly Asset[], at: Date) => {
  const found: Record<string, number> = {};
  for (const asset of assets) found[record(asset, at).status] = (found[record(asset, at).status] ?? 0) + 1;
  return found;
};

describe('the test moment', () => {
  it('has the statuses of the demo fleet', () => {
    const expected = { Running: 214, Idle: 61, Stop: 148, 'No Transmission': 23, Overspeed: 7, Towed: 2 };
    expect(counts(fleet.vehicles, NOW)).toEqual({ ...expected, Yet_to_transmit: 12, Online: 19 });
    expect(counts(company('centralregion', 600)!.vehicles.slice(0, 486), NOW)).toMatchObject(expected);
  });

  it.each([
    ['KHB 1207', 'Overspeed', 138, '10:42:07', 212_840_300, '6:42', 'Northern Ring Rd, Exit 6, Al Muruj'],
    ['RSD 4821', 'Running', 72, '10:42:05', 148_204_700, '5:12', 'King Fahd Rd, Al Olaya'],
    ['HSD 6612', 'Stop', 0, '10:39:30', 264_077_500, '2:05', 'Second Industrial City, Gate 3'],
    ['BKR 9043', 'No Transmission', 0, '06:15:48', 301_556_100, '0:45', 'Al Kharj Rd, km 41'],
    ['ZUL 5178', 'Running', 88, '10:42:04', 55_690_412, undefined, 'Airport Rd, Qurtubah'],
  ])('knows %s', (plate, status, speed, clock, odometer, hours, location) => {
    const live = record(find(plate), NOW);
    expect(live).toMatchObject({ status, speed, odometer, location, timeStamp: `2026-10-20 ${clock}` });
    if (hours) expect(live.engineHours).toBe(hours);
    expect(addressAt(live.latitude!, live.longitude!)).toBe(location);
  });

  it('has the alerts and the day before of KHB 1207', () => {
    const today = alerts(find('KHB 1207'), fromWallClock('2026-10-20 00:00:00'), NOW);
    expect(today.map(({ timeStamp, additionalInfo }) => `${timeStamp.slice(11)} ${additionalInfo}`)).toEqual([
      '10:41:12 OVERSPEED',
      '09:52:40 IDLE',
      '08:30:05 SEATBELT',
      '07:05:33 OVERSPEED',
      '04:01:18 ENGINESTATUS ON',
    ]);
    expect(summary(find('KHB 1207'), ['2026-10-19'], NOW)).toMatchObject({
      metres: 412_595,
      seconds: { drive: 27_505, speed: 677, idle: 6368, stop: 51_850 },
    });
  });

  it('has the figures of the dashboard', () => {
    const today = ['2026-10-20', '2026-10-20', 'All', NOW] as const;
    const before = ['2026-10-19', '2026-10-19', 'All', NOW] as const;
    const columns = (mode: 'odometerSummary' | 'speedometerSummary') =>
      Object.values(distribution(fleet, mode, ...today)).map(({ count }) => count);
    expect(columns('odometerSummary')).toEqual([239, 131, 78, 38]);
    expect(columns('speedometerSummary')).toEqual([294, 96, 89, 7]);
    expect(top5(fleet, 'odometer', ...before)).toEqual({
      'BSN 6787': '612',
      'KVK 8816': '574',
      'RVK 5075': '533',
      'ZUL 5178': '490',
      'HGV 7321': '462',
    });
    expect(Object.values(top5(fleet, 'engineHrs', ...before)).sort()).toEqual(['11.1', '11.8', '12.2', '13.9', '14.6']);
    expect(Object.values(top5(fleet, 'overSpeed', ...before)).sort()).toEqual(['121', '126', '138', '143', '98']);
  });
});

it('counts as many alerts for the fleet as its vehicles have in their own lists', () => {
  for (const at of [NOW, later(5 * 24 + 3)]) {
    const date = wallClock(at).slice(0, 10);
    const counts = countAlerts(fleet, date, date, 'All', at);
    const lists = fleet.vehicles.flatMap(asset => alerts(asset, fromWallClock(`${date} 00:00:00`), at));
    const listed: Record<string, number> = {};
    for (const { alertTypes: type } of lists) listed[type] = (listed[type] ?? 0) + 1;
    expect(counts).toEqual(listed);
    expect(listed['HARSHBRAKING']).toBeGreaterThan(0);
  }
});

describe('a day', () => {
  it('has the same values in whichever order its times are asked for', () => {
    const times = [0, 20, -30, 700, 3].map(later);
    const ask = () => times.map(at => fleet.vehicles.map(asset => record(asset, at)));
    const first = ask();
    times.reverse();
    expect(ask().reverse()).toEqual(first);
  });

  it('has the same position, speed and status in the live data as in the track history', () => {
    for (const { vehicles } of companies.values()) {
      for (const asset of vehicles) {
        for (const at of [NOW, later(5.2), later(-9)]) {
          const live = record(asset, at);
          const moves = ['Running', 'Overspeed', 'Working'].includes(live.status) && live.speed;
          if (!moves && live.status !== 'Towed') continue;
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

  it('has a point every ten seconds on the move, and one for each stay', () => {
    const points = track(find('KHB 1207'), fromWallClock('2026-10-20 00:00:00'), NOW);
    expect(points[0].timeStamp).toBe('2026-10-20 12:00:00 AM');
    const stop = points.findIndex(({ vehicleStatus }) => vehicleStatus === 'Stop');
    expect(points[stop].timeStamp).toBe('2026-10-20 12:01:11 AM');
    expect(points[stop + 1].timeStamp).toBe('2026-10-20 04:01:18 AM');
    expect(points[stop + 3].timeStamp).toBe('2026-10-20 04:01:37 AM');
    expect(points.reduce((sum, { odometer }) => sum + odometer, 0)).toBe(184_808);
  });

  it('has no jump in its speed when somebody drives too fast, and the distance fits the speed', () => {
    const day = dayOfDate('2026-12-29');
    for (const asset of fleet.vehicles.slice(0, 60)) {
      const { phases } = agenda(asset, day);
      phases.forEach(phase => {
        if (phase.activity !== 'speed') return;
        const from = phase.from - 60;
        const length = phase.to + 60 - from;
        const states = Array.from({ length }, (_, n) =>
          stateAt(
            phases.find(each => each.to > from + n)!,
            from + n,
          ),
        );
        states.slice(1).forEach(({ speed, metres, phase: now }, n) => {
          expect(Math.abs(speed - states[n].speed), asset.plateNo).toBeLessThan(15);
          expect(Math.abs(metres - states[n].metres - speed / 3.6), asset.plateNo).toBeLessThan(4);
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
        const ways = [...new Set(agenda(asset, dayOfDate(date)).phases.flatMap(({ leg }) => leg ?? []))];
        const claimed = ways.reduce((sum, leg) => sum + leg.metres, 0);
        const drawn = ways.reduce((sum, leg) => sum + routeOf(leg).metres, 0);
        if (claimed) expect(Math.abs(claimed / drawn - 1), `${asset.plateNo} ${date}`).toBeLessThan(0.15);
      }
    }
  });

  it('fills 24 hours without a gap', () => {
    for (const asset of fleet.vehicles.slice(0, 200)) {
      const { segments } = day(asset, '2027-01-12');
      segments.forEach(({ from, to }, i) => {
        expect(to).toBeGreaterThan(from);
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
      const [x, y] = [0.6295758, 0.428981].map(share => Math.floor(share * 2 ** z));
      for (const kind of ['road', 'satellite'] as const) {
        expect(draw(kind, z, x, y)).toMatch(/^<svg .*stroke=.*<\/svg>$/);
        expect(draw(kind, z, x, y)).not.toMatch(/NaN|undefined/);
      }
    }
  });

  it('shows no streets far away from the city', () => {
    expect(draw('road', 12, 10, 10)).not.toContain('stroke');
    expect(tile('road', 12, 10, 10).type).toBe('image/svg+xml');
  });
});
