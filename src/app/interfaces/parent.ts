/** The first element of the answer to a parent's login. Missing if the login is refused. */
export interface ParentLogin {
  /** JSON: menu titles */
  mainmenu: string;
}
export type ParentLoginReply = readonly ParentLogin[];

/** A child with the current or next way to or from school. */
export interface StudentCardRecord {
  /** The child's id. */
  stin?: string;
  studentName: string;
  std: string;
  sec: string;
  routeName: string;
  driverName: string;
  driverNo: string;
  /** The steps of the way. The step with the value "current" is in progress. */
  routesDatas?: readonly { name: string; value: string }[];
  /** The id of the child's bus; empty if the child takes none. */
  dashboardVin?: string;
}

/** The stops of one route in their order. */
export interface RouteTimelineRecord {
  routeName: string;
  routesDatas: readonly {
    stop: string;
    adderss: string;
    distanceTravelled: string;
    approximateReachTime: string;
    /** "crossed" once the bus has passed. */
    crossedStatus: string;
  }[];
}

export interface SchoolAboutRecord {
  schoolName: string;
  mailId: string;
  contactNo: string;
  address: string;
  describe: string;
}

/** On how many days of the current month a child was present or absent. */
export interface AttendanceSummary {
  present: number;
  absent: number;
  week: string;
  month: string;
}

/** The days of a month, "2026-10-20". */
export interface MonthAttendance {
  /** "2026-10" */
  month: string;
  absent: readonly string[];
  present: readonly string[];
  holiday: readonly string[];
}

export interface ParentAlert {
  description: string;
  timeStamp: string;
}

export interface OverviewStopEntry {
  /** "01" */
  count: string;
  /** Only given for the first and the last stop. */
  started?: string;
  place: string;
  location: string;
}
