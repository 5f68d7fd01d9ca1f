import type { ZoneGroup } from './zones';

/** Alert settings for links. The server keeps its old value for each flag, number or address that is missing. */
export interface ZoneAlertData {
  userId: string;
  GZonEnter?: boolean;
  GZonLeave?: boolean;
  GZstatus?: boolean;
  GZpush?: true;
  mode: 'add' | 'edit' | 'multi';
  /** Week days as bits, Sunday the highest. */
  alertDay?: number;
  /** The number of days, "0" for ever. */
  validFor?: string;
  /** "06:01_23:59" */
  sendBetween?: string;
  textSms?: string;
  textSms1?: string;
  throughSms?: boolean;
  throughSms1?: boolean;
  GZsms?: true;
  textEmail?: string;
  textEmail1?: string;
  throughEmail?: boolean;
  throughEmail1?: boolean;
  GZemail?: boolean;
}

/** Links vehicles to zones, or changes the alerts of existing links. */
export interface ZoneAlertSettings {
  geozoneData: ZoneAlertData;
  /** "vehicle id#zone number#Circle#plate" for each link. */
  vin: string[];
  companyId?: string;
  userId?: string;
  branchId?: string;
  /** For the server's log: a record as text. */
  oldValue?: string;
}

interface RemovedLink {
  vin: string;
  zoneId: string;
  zoneName?: string;
  plateNo?: string;
}
/** Links to delete, in groups by the shape of their zones. */
export type ZoneAssociationDeleteRequest = Partial<Record<ZoneGroup, RemovedLink[]>>;
