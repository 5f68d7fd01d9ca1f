/** A reminder as the server lists it. Days may have a time behind a "T". */
export interface MaintenanceReminderRow {
  eventId: string | number;
  plateNo: string | null;
  /** What it reminds of, for example "Insurance". */
  type: string;
  /** The id number; for "TUV" the provider follows behind an "@". */
  subject: string;
  /** The provider; for "TUV" the kilometres and a "K". */
  content: string;
  fromDate: string;
  toDate: string;
  /** The day of the notice. */
  alertBy: string;
  description: string;
  /** One or two addresses, joined by "#" or ",". */
  emailId: string;
  state: string;
  /** "push" or "push#email" */
  notificationType?: string;
}

/** What is sent to save one. */
export interface MaintenanceReminderRecord {
  /** Empty for a new one. */
  eventId: string;
  methodOf: 'new' | 'edit';
  companyID: string;
  /** The user's name. */
  branchID: string;
  vin?: string;
  type: string;
  subject: string;
  content: string;
  fromDate: string;
  toDate: string;
  description: string;
  emailId: string;
  noficationBy: 'push' | 'push#email';
  /** How long before it falls due: a number and a unit, such as "2#Week". */
  alertBy?: string;
  month?: string;
  kiloMeter?: string;
}

/** What a vehicle has cost. */
export interface ExpenseRecord {
  id?: string | number;
  vin?: string;
  plateNo?: string;
  /** Its kind; for "Others" the free text. */
  expense: string;
  /** The free text. */
  content: string;
  price: string | number;
  fromDate: string;
  description: string;
  createdBy?: string;
  createdDt?: string;
  lastUpdBy?: string;
  lastUpdDt?: string;
}
