/*
 * The world of the local tracking server. Every answer is a pure function of asset and time: live records, tracks,
 * alerts and summaries are views of one simulated day, so they agree and nothing is recorded.
 */
export { addressAt } from './streets/address';
export { alerts, NOTICES } from './answers/alerts';
export { fromWallClock, wallClock } from './clock';
export { SCHOOL, stopsIn, type StopPlace } from './fleet/buses';
export { companies, company, smallFleet } from './fleet/companies';
export { expiryOf } from './fleet/expiry';
export { alertCounts, chosen, distribution, hoursDistribution, top5 } from './answers/figures';
export { temperature } from './answers/outfit';
export { record } from './answers/record';
export { driven } from './day/odometer';
export { newcomer, wound } from './fleet/newcomer';
export { bilingualPlate, plainPlate } from './fleet/names';
export { WORK_ZONES } from './fleet/sites';
export { faults, summary } from './answers/summary';
export { FINEST_ZOOM } from './map/tile-look';
export { tile } from './map/tiles';
export { chance, pick, seedOf } from './random';
export { day, track } from './answers/track';
export type * from './types';
