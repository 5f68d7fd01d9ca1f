/** The first element of the reply to a parent's login; a refusal has none. */
interface ParentLogin {
  /** JSON: menu titles */
  mainmenu: string;
}
export type ParentLoginReply = readonly ParentLogin[];

/** One child, and the way to or from school that it is on or takes next. */
export interface StudentCardRecord {
  /** Tells children apart. */
  stin?: string;
  studentName: string;
  std: string;
  sec: string;
  routeName: string;
  driverName: string;
  driverNo: string;
  /** The step whose value is "current" is in progress. */
  routesDatas?: readonly { name: string; value: string }[];
  /** The bus; empty for a child that rides none. */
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

/** Days of the running month. */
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
  /** Only the first and the last stop tell it. */
  started?: string;
  place: string;
  location: string;
}
