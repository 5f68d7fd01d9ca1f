/** An alert rule as the server lists it. An empty text stands for a missing value. */
export interface AlertConfigRow {
  alertType: string;
  /** The vehicle's name: "English@,@Arabic". */
  'Plate Number': string;
  /** The vehicle's id. */
  'Vehicle Details': string;
  'Interval (Minutes)': number | string;
  /** "08:00_17:30" */
  Time: string;
  /** The limit, in the form that its type has. */
  Range: string;
  /** The day on which the rule ends, as text. */
  Expiry: string;
  /** One address, or two joined by "#". */
  'Email Address': string;
  'Mobile Number': string;
  /** The user to whom the rule belongs. */
  User: string;
  Validity: string | number;
  Status: string;
  /** A mask of week days. */
  Day: number | string;
  /** Only for rules about speed. */
  SecondsInIgnore?: number | string;
}

export interface RuleVehicle {
  vin: string;
  plateNo: string;
}

/** An alert rule as it is sent to the server. All values are texts, unless the listed rule has a number. */
export interface AlertConfigRequest {
  companyId: string;
  branchId: string;
  /** The user to whom the rule belongs. */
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
  /** The user who changes the rule. */
  loginUser?: string;
  /** JSON: the old values, for the server's log. */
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
/** How long a rule is valid. A listed rule may have another code. */
export const VALIDITIES = [{ value: '2', label: 'Forever' }] as const;
