/** A reminder as the server lists it. Some dates have a time after a "T". */
export interface MaintenanceReminderRow {
  eventId: string | number;
  plateNo: string | null;
  /** The type of reminder, for example "Insurance". */
  type: string;
  /** The id number. For "TUV" an "@" and the provider may follow. */
  subject: string;
  /** The provider, or the kilometres and a "K" if `subject` has the provider. */
  content: string;
  fromDate: string;
  toDate: string;
  /** The day on which the user is reminded. */
  alertBy: string;
  description: string;
  /** One or two addresses, joined by "#" or ",". */
  emailId: string;
  state: string;
  /** "push" or "push#email" */
  notificationType?: string;
}

/** Saves a reminder. */
export interface MaintenanceReminderRecord {
  /** Empty for a new reminder. */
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
  /** How long before the due date the user is reminded: a number and a unit, such as "2#Week". */
  alertBy?: string;
  month?: string;
  kiloMeter?: string;
}

/** An expense for a vehicle. */
export interface ExpenseRecord {
  id?: string | number;
  vin?: string;
  plateNo?: string;
  /** The type of expense. For "Others", the text that the user has typed. */
  expense: string;
  /** The text that the user has typed. */
  content: string;
  price: string | number;
  fromDate: string;
  description: string;
  createdBy?: string;
  createdDt?: string;
  lastUpdBy?: string;
  lastUpdDt?: string;
}
