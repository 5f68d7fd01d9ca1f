import type { Accounts } from './records/accounts';
import type { Codes } from './records/codes';
import type { Dealers } from './records/dealers';
import type { Drivers } from './records/drivers';
import type { Employees } from './records/employees';
import type { Fleet } from './records/fleet';
import type { Logos } from './records/logos';
import type { Parents } from './records/parents';
import type { Rules } from './records/rules';
import type { School } from './records/school';
import type { Sessions } from './records/sessions';
import type { DeviceSettings } from './records/device-settings';
import type { Stock } from './records/stock';
import type { Upkeep } from './records/upkeep';
import type { VehicleRecords } from './records/vehicles';
import type { Zones } from './records/zones';

/** The records that all routes use. */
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
  deviceSettings: DeviceSettings;
  stock: Stock;
  upkeep: Upkeep;
  vehicles: VehicleRecords;
  zones: Zones;
}
