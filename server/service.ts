/*
 * Builds the records once and hands them to the routes as one object. Records that depend on
 * others receive the same instances, so a change made through one is visible to the rest; the
 * fleet is the base for most of them. `watches` joins the two sources of alerts for a vehicle.
 */
import type { FastifyInstance } from 'fastify';
import { Accounts } from './records/accounts';
import { Codes } from './records/codes';
import { Dealers } from './records/dealers';
import { Drivers } from './records/drivers';
import { Employees } from './records/employees';
import { Fleet } from './records/fleet';
import { Logos } from './records/logos';
import { Parents } from './records/parents';
import { Rules } from './records/rules';
import { School } from './records/school';
import { Sessions } from './records/sessions';
import { DeviceSettings } from './records/device-settings';
import { Stock } from './records/stock';
import { Upkeep } from './records/upkeep';
import { VehicleRecords } from './records/vehicles';
import { Zones } from './records/zones';
import type { AlertWatch, Asset } from './world';

/** Creates all records, as they are at the start. `log` gets each SMS and mail. */
export function createService(now: () => Date, log: (line: string) => void, fleetSize?: number) {
  // The order of these constants follows the constructors: each needs the ones above it, such as
  // `vehicles`, which takes the fleet, stock, zones and drivers.
  const fleet = new Fleet(now, fleetSize);
  const stock = new Stock(fleet, now);
  const zones = new Zones(fleet, now);
  const drivers = new Drivers(fleet, now);
  const vehicles = new VehicleRecords(fleet, stock, zones, drivers, now);
  const accounts = new Accounts();
  // `now` is passed as a function, so that records see the clock move.
  const sessions = new Sessions(now);
  const school = new School(fleet, now, log);
  const rules = new Rules(fleet, now);
  // Records that no other record needs are created directly in this object; those shared between
  // several have a constant above.
  return {
    now,
    accounts,
    codes: new Codes(now, (to, code) => log(`Code for ${to}: ${code}`)),
    dealers: new Dealers(accounts, fleet, stock, sessions, now()),
    drivers,
    employees: new Employees(fleet, stock, vehicles, zones),
    fleet,
    logos: new Logos(),
    parents: new Parents(school, fleet, now),
    rules,
    school,
    sessions,
    deviceSettings: new DeviceSettings(fleet),
    stock,
    upkeep: new Upkeep(fleet, now),
    vehicles,
    zones,
    /** What decides about a vehicle's alerts: its rules, and its links with zones. */
    watches: (asset: Asset): readonly AlertWatch[] => [...(rules.watches(asset) ?? []), ...zones.watches(asset)],
  };
}

/** The records that all routes use. */
export type Service = ReturnType<typeof createService>;

/** Adds routes to the server. */
export type Calls = (web: FastifyInstance, service: Service) => void;
