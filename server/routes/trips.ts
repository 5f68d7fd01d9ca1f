import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { TripSummaryRecord } from '../../src/app/interfaces/trips';
import { fields } from '../http/request';
import type { Service } from '../service';
import { clockText, DAY_MS, type Period, readMoment } from '../time';
import { measure, tripsBetween } from '../trips';
import { fromWallClock, wallClock, type Asset } from '../world';

interface MarkedTrip {
  id: number;
  vin: string;
  from: Date;
  /** Undefined while the trip is running. */
  to?: Date;
  /** True until a user ends the trip, even if its end was entered together with its start. */
  active: boolean;
}

/**
 * Trips that users mark by hand. Each vehicle begins with yesterday's trip; the company's first vehicle also has a
 * running one.
 */
export function tripCalls(web: FastifyInstance, { fleet, now }: Service): void {
  /** Each company's trips by their ids, and its vehicles that have got their first ones. */
  const table = fleet.keep(() => ({ trips: new Map<number, MarkedTrip>(), seeded: new Set<string>() }));
  let lastId = 0;

  const add = ({ company, vin }: Asset, { from, to }: { from: Date; to?: Date }, active: boolean) => {
    table(company).trips.set(++lastId, { id: lastId, vin, from, to, active });
  };
  const seed = (asset: Asset) => {
    const { seeded } = table(asset.company);
    if (seeded.has(asset.vin)) return;
    seeded.add(asset.vin);
    const midnight = fromWallClock(`${wallClock(now()).slice(0, 10)} 00:00:00`);
    // false for a generator, which runs but does not move
    const moved = ({ from, to }: Period) => measure(asset, from, to).metres > 0;
    const yesterday = new Date(+midnight - DAY_MS);
    const ended = tripsBetween(asset, yesterday, midnight).filter(moved).slice(0, 4);
    ended.forEach(trip => add(asset, trip, false));
    const today = tripsBetween(asset, midnight, now()).at(-1);
    if (asset.index === 0) add(asset, { from: today?.from ?? midnight }, true);
  };

  const written = (asset: Asset, { id, from, to, active }: MarkedTrip): TripSummaryRecord => {
    const { running, idle, metres } = measure(asset, from, to ?? now());
    return {
      id,
      vin: asset.vin,
      tripStartTime: wallClock(from),
      tripEndTime: to ? wallClock(to) : '',
      Idle: clockText(idle),
      running: clockText(running),
      odometer: (metres / 1000).toFixed(1),
      status: active ? 'active' : 'inactive',
    };
  };

  /** Answers with a text that holds JSON. */
  const list = (active: boolean) => async (request: FastifyRequest) => {
    const asset = fleet.find(request.session.company, fields(request)['vin']);
    if (!asset) return '[]';
    seed(asset);
    const theirs = [...table(asset.company).trips.values()].filter(
      trip => trip.vin === asset.vin && trip.active === active,
    );
    return JSON.stringify(theirs.sort((a, b) => +b.from - +a.from).map(trip => written(asset, trip)));
  };
  web.get('/report/get/tripStart', list(true));
  web.get('/report/get/tripEnd', list(false));

  web.post('/report/add/tripsummary', async request => {
    const { vin, tripStarttime, tripEndtime } = fields(request);
    const asset = fleet.find(request.session.company, vin);
    const from = readMoment(tripStarttime);
    const to = readMoment(tripEndtime);
    if (!asset || !from || (to && to < from)) return { message: 'Not added' };
    seed(asset);
    add(asset, { from, to }, true);
    return { message: 'Added Successfully' };
  });

  const own = (request: FastifyRequest) => table(request.session.company).trips.get(Number(fields(request)['id']));
  web.post('/report/update/tripsummary', async request => {
    const trip = own(request);
    const to = readMoment(fields(request)['tripEndtime']);
    if (!trip || !to || to < trip.from) return { message: 'Not updated' };
    trip.to ??= to;
    trip.active = false;
    return { message: 'Updated Successfully' };
  });
  web.delete('/report/delete/tripsummary', async request => {
    const trip = own(request);
    if (!trip) return { message: 'Not deleted' };
    table(request.session.company).trips.delete(trip.id);
    return { message: 'Deleted Successfully' };
  });
}
