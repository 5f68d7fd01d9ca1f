/** A school class. Its class id and section id together identify it. */
export interface ClassListRow {
  classId: string;
  sectionId: string;
  tutor: string;
  classDescription: string;
}

export interface ParentListRow {
  /** The parent's user id. It is no mail address, in spite of the name. */
  emailAddress: string;
  role: string;
  parentFsName: string;
  parentLsName: string;
  address: string;
  city: string;
  state: string;
  pin: string;
  /** The mail address. */
  fax: string;
  contactNo: string;
}

/** A student's ID tag, with the class and section of the student who wears it. */
export interface TagListRow {
  tagId: string;
  tagType: string;
  classId: string;
  sectionId: string;
}

export interface GateListRow {
  gateid: number;
  gateName: string;
  location: string;
  description: string;
  deviceimei: string;
}

export interface StudentRecord {
  /** The student's id. */
  stin: string;
  rollNo: string;
  studentName: string;
  tagId: string;
  sex: string;
  parentName: string;
  classId: string;
  sectionId: string;
  contactNo: string;
  pickupRoute: string;
  pickupTrip: string;
  pickupStop: string;
  dropRoute: string;
  dropTrip: string;
  dropStop: string;
  /** The number at the start of an entry of the list "Lycalert". */
  messageAlert: number | null;
}

export const DAY_TYPES = ['Disable', 'Enable'] as const;

/** Days on which the school is closed or, if it usually is, open. */
export interface SchoolDateRangeRow {
  id: number;
  /** "2026-10-20" */
  fromDate: string;
  /** Empty for a single day. */
  toDate: string;
  type: string;
  reason: string;
}

/** One trip of a school bus. */
export interface RouteTripRecord {
  tripId: number;
  plateNo: string;
  tripName: string;
  /** The name of the route. */
  routetype: string;
  /** "06:30:00" */
  tripStarttime: string;
  tripEndtime: string;
  type: string;
}

/** One stop of a trip. */
export interface BusStopRecord {
  stopPointId: number;
  stopName: string;
  /** "06:42:00" */
  arrivalTime: string;
  /** "24.7114,46.6744"; empty if the position is not known. */
  latlng: string;
  tripId?: number;
}

export interface BroadcastSmsRow {
  category: string;
  fromMobile: string;
  toMobile: string;
  msg: string;
  eventTimeStamp: string;
  serverTimeStamp: string;
}
