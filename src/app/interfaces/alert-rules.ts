/** An alert rule as the server lists it. What it has no value for is an empty text. */
export interface AlertConfigRow {
  alertType: string;
  /** As the vehicle is called: "English@,@Arabic". */
  'Plate Number': string;
  /** The vehicle's id. */
  'Vehicle Details': string;
  'Interval (Minutes)': number | string;
  /** "08:00_17:30" */
  Time: string;
  /** The limit, written in the way of its type. */
  Range: string;
  /** The day on which it ends, as text. */
  Expiry: string;
  /** One, or two joined by "#". */
  'Email Address': string;
  'Mobile Number': string;
  /** Whose rule it is. */
  User: string;
  Validity: string | number;
  Status: string;
  /** A mask of week days. */
  Day: number | string;
  /** Of speed rules. */
  SecondsInIgnore?: number | string;
}

export interface RuleVehicle {
  vin: string;
  plateNo: string;
}

/** An alert rule on its way to the server. Texts, but for what a listed row holds as a number. */
export interface AlertConfigRequest {
  companyId: string;
  branchId: string;
  /** Whose rule it is. */
  userId: string;
  CompanyAdmin: 'CompanyAdmin' | 'NormalUser';
  push: '1';
  time: string;
  vehicleDatas: readonly RuleVehicle[];
  /** "Sun#Mon#_#_#_#_#_" */
  days: string;
  alerttype: string;
  validity: string | number;
  status: '1' | '0';
  mobile?: string;
  mobile1?: string;
  throughSMS: '1' | '0';
  throughSMS1: '1' | '0';
  email?: string;
  email1?: string;
  throughEmail: '1' | '0';
  throughEmail1: '1' | '0';
  /** "10#Minutes" */
  interval?: string;
  range?: string | number;
  SecondsInIgnore?: string | number;
  /** Who changes it. */
  loginUser?: string;
  /** JSON: what it was before, for the server's log. */
  oldValue?: string;
}

export interface AlertDeleteRequest {
  companyId: string;
  branchId: string;
  userId: string;
  alertType: string;
  companyRole: string;
  /** One vehicle's id, or several, each followed by ",". */
  alertVin: string;
  plateNo: string;
  macIp: '';
  loginUser: string;
}

/** A type of alert as the login describes it. */
export interface AlertTypeEntry {
  AlertType: string;
  AlertColor?: string;
  description?: string;
  icon?: string;
}

export const INTERVAL_UNITS = ['Minutes', 'Hours'] as const;
export const STATUSES_OF_A_RULE = ['Running', 'Stop', 'Idle', 'Towed'] as const;
/** How long a rule is in force. A listed rule may have a code of its own. */
export const VALIDITIES = [{ value: '2', label: 'Forever' }] as const;
