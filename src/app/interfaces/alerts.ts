/** One row of an alert list. The server sends an empty text or list if there are no rows. */
export interface VehicleAlert {
  /** The English name, "@,@" and the Arabic name. */
  plateNo: string;
  /** The type's name, such as "OVERSPEED": also a key of the texts. */
  alertTypes: string;
  /** Detail of the event, such as "ENGINESTATUS ON". */
  additionalInfo: string;
  description: string;
  /** "2026-10-20 10:41:12" */
  timeStamp: string;
  operatorName: string;
}

export interface AlertQuery {
  /** The report form sends a boolean. */
  address: 'true' | 'false' | boolean;
  /** "All", one vehicle, or several joined by ",". */
  vin: string;
  companyId: string;
  userId: string;
  /** A date with a time, or a date alone for the whole day. */
  fromDate: string;
  toDate: string;
  /** "All", or type names joined by ",". */
  alertType?: string;
  currentTime?: string;
}
