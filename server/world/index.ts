/*
 * The world of the local tracking server: nothing in it is recorded, all of it follows from an asset and a time.
 *
 * - streets/ is the town, with the ways between any two of its places.
 * - fleet/ tells which company has which assets, and how each of them lives: its home, its hours, its habits.
 * - day/ lays out an asset's day from that: an agenda of drives and stays, led along the streets, with its incidents.
 *   The companies work around the clock, so that there is something to see at any hour.
 * - answers/ reads that day as the calls want it: a live record, a track, the alerts, the sums of a period.
 * - map/ draws the town as tiles.
 *
 * So all screens agree: each shows another view of the same day.
 */
export { addressAt } from './streets/address';
export { type RoadSpot, spotNear } from './streets/network';
export { ACROSS, ALONG, DISTRICTS, distance, toGrid, LANDMARKS, toLatLng, type Uv } from './streets/plan';
export { roadMetres } from './streets/routes';
export { alerts, TOLD, watchedTypes, type AlertWatch } from './answers/alerts';
export { dateOfDay, dayOfDate, fromWallClock, momentAt, secondOf, untilFirstDay, wallClock } from './clock';
export { SCHOOL_ID, stopsIn, type StopPlace } from './fleet/buses';
export { companies, company, smallFleet } from './fleet/companies';
export { servicedOn } from './answers/engine';
export { expiryOf } from './fleet/expiry';
export { countAlerts, chosenVehicles, distribution, hoursDistribution, top5 } from './answers/figures';
export { record } from './answers/record';
export { temperature } from './day/cooling';
export type { Depth, Zone } from './day/crossings';
export { doorsOpened } from './day/doors';
export { statusesOf, statusWord } from './day/live';
export { during, isRuled } from './day/ruled';
export { driven, restDay } from './day/odometer';
export { workBegin } from './day/usual-day';
export { BOARDING } from './day/timetable';
export { newcomer, wound } from './fleet/newcomer';
export { bilingualPlate, driverAt, plainPlate } from './fleet/names';
export { WORK_ZONES } from './fleet/sites';
export { faults, summary } from './answers/summary';
export { FINEST_ZOOM } from './map/tile-look';
export { tile } from './map/tiles';
export { chance, pick, seedOf } from './random';
export { day, track } from './answers/track';
export type { Activity, Run } from './fleet/life';
export type * from './types';
