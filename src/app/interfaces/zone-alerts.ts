import type { ZoneGroup } from './zones';

/** A flag, a number or an address that is not there was not set: the server keeps what it has. */
export interface ZoneAlertData {
  userId: string;
  GZonEnter?: boolean;
  GZonLeave?: boolean;
  GZstatus?: boolean;
  GZpush?: true;
  mode: 'add' | 'edit' | 'multi';
  /** Week days as bits, Sunday the highest. */
  alertDay?: number;
  /** Days, "0" for ever. */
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

/** Links vehicles with zones, or changes what is told about their links. */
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
/** Links by the shape of their zone. */
export type ZoneAssociationDeleteRequest = Partial<Record<ZoneGroup, RemovedLink[]>>;
