/** A driver in the company's list. */
export interface OperatorInfoRow {
  operatorID?: string;
  name?: string;
  /** The id of the tag with which the driver signs on in the vehicle. */
  surName?: string;
  telNo?: string;
  address?: string;
  /** The city. */
  address2?: string;
  /** The plate of the driver's vehicle. */
  plateNo?: string;
  /** The country. */
  nationality?: string;
  eMailAddress?: string;
  emergencyContactNo?: string;
  licenseNo?: string;
  licenseExpiry?: string;
}

/** Saves a driver. Empty values are left out. */
export interface OperatorInfoRecord {
  operatorStatus: true;
  compnyID: string;
  branchID: string;
  username: string;
  optName?: string;
  tagID?: string;
  cntctNo?: string;
  addressLine1?: string;
  /** The city. */
  addressLine2?: string;
  country?: string;
  emailId?: string;
  emergencyContactNumber?: string;
  licenceNumber?: string;
  licenceExpiry?: string;
  /** Empty for a new driver. */
  operatorId?: string;
  /** Whether the driver exists already. */
  optId: boolean;
  /** JSON text: the old values of the changed fields. */
  oldValue?: string;
}
