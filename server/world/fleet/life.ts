import type { RoadSpot } from '../streets/network';
import type { Position } from '../streets/plan';

/** What an asset does. Each product mode has other words for it. `speed` means driving too fast. */
export type Activity = 'drive' | 'speed' | 'idle' | 'stop' | 'tow';

/** The habits of an asset. Everything that it does is derived from them. */
export interface Life {
  seed: number;
  /** A `beacon` only reports that it is there. The device of a `new` asset has never reported. */
  kind: 'driven' | 'walking' | 'fixed' | 'beacon' | 'new';
  home: RoadSpot;
  /** The corners of the area in which a person works, as the map draws it. They turn left. */
  zone?: readonly Position[];
  /** Where the asset is at midnight, if it works at night. */
  midnight?: RoadSpot;
  /** The metres of an ordinary working day, and by how much a day may differ. */
  usual: number;
  spread: number;
  /** The second of the day at which the regular reports begin. */
  beat: number;
  /** The odometer at the beginning of the first day, in metres. */
  odometer: number;
  /** The part of the odometer that was set by a user, and not driven. */
  set?: number;
  /** What a user has added to the hour meter: seconds to one day, and minutes to the whole running time. */
  addedHours?: { day: number; today: number; total: number };
  /** The speed in km/h from which it drives too fast. */
  limit: number;
  /** The highest temperatures that users have allowed in a cash machine, the last one at the end. */
  warmest?: readonly { since: Date; degrees: number }[];
  /** The day of the last report, counted from 1970, if there will be no other. */
  lost?: number;
  /** The timetable of a bus, which replaces its habits. */
  timetable?: Timetable;
}

export interface Timetable {
  /** The trips of a day, counted from 1970: each change holds from its own day on. */
  runsOn: (day: number) => readonly Run[];
  /** Whether there is no school on a day, counted from 1970. */
  isFree: (day: number) => boolean;
}

/** A trip from home and back. Times are seconds of the day. */
export interface Run {
  from: number;
  to: number;
  calls: readonly { spot: RoadSpot; at: number }[];
}
