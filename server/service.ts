import type { Accounts } from './accounts';
import type { Codes } from './codes';
import type { Dealers } from './dealers';
import type { Drivers } from './drivers';
import type { Employees } from './employees';
import type { Fleet } from './fleet';
import type { Logos } from './logos';
import type { Parents } from './parents';
import type { Rules } from './rules';
import type { School } from './school';
import type { Sessions } from './sessions';
import type { Setup } from './setup';
import type { Stock } from './stock';
import type { Upkeep } from './upkeep';
import type { Vehicles } from './vehicles';
import type { Zones } from './zones';

/** What the calls of every area work with. */
export interface Service {
  now(): Date;
  accounts: Accounts;
  codes: Codes;
  dealers: Dealers;
  drivers: Drivers;
  employees: Employees;
  fleet: Fleet;
  logos: Logos;
  parents: Parents;
  rules: Rules;
  school: School;
  sessions: Sessions;
  setup: Setup;
  stock: Stock;
  upkeep: Upkeep;
  vehicles: Vehicles;
  zones: Zones;
}
