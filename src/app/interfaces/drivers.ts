/** A driver as the company's list has it. */
export interface OperatorInfoRow {
  operatorID?: string;
  name?: string;
  /** The id of the tag that the driver signs on with. */
  surName?: string;
  telNo?: string;
  address?: string;
  /** The city. */
  address2?: string;
  /** Of the vehicle that is theirs. */
  plateNo?: string;
  /** The country. */
  nationality?: string;
  eMailAddress?: string;
  emergencyContactNo?: string;
  licenseNo?: string;
  licenseExpiry?: string;
}

/** What is sent to save one. What is empty is left out. */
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
  /** Empty for a new one. */
  operatorId?: string;
  /** Whether there is one already. */
  optId: boolean;
  /** JSON text: what the changed fields held before, by their names here. */
  oldValue?: string;
}
