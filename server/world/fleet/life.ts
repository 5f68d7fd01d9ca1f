import type { Spot } from '../streets/network';

/** What an asset does; each product mode has its own words for it. `speed` is driving above the limit. */
export type Activity = 'drive' | 'speed' | 'idle' | 'stop' | 'tow';

/** An asset's habits, from which its days follow. */
export interface Life {
  seed: number;
  /** `beacon`s only tell that they are there; `new` devices have never reported. */
  kind: 'driven' | 'walking' | 'fixed' | 'beacon' | 'new';
  home: Spot;
  /** Where it is under way at midnight, if it works at night. */
  midnight?: Spot;
  /** Metres of a usual working day, and how far one may be from it. */
  usual: number;
  spread: number;
  /** What is given of single days, counted from the reference day. */
  given?: Record<number, Given>;
  /** Second of the day from which its reports are counted. */
  beat: number;
  /** Metres at the first second of the reference day. */
  odometer: number;
  /** Those of them that somebody has set, and nobody driven. */
  set?: number;
  /** km/h above which it speeds. */
  limit: number;
  pin?: Pin;
  /** Hours that the engine has ever run at the reference moment, and at which the next service is due. */
  engineTotal?: readonly [hours: number, serviceAt: number];
  /** Days that are given hour by hour, counted from the reference day. */
  diary?: Record<number, readonly Entry[]>;
  /** The day, counted from 1970, on which it was heard for the last time. */
  lost?: number;
  /** A bus drives by it, and not by its habits. */
  timetable?: Timetable;
}

export interface Timetable {
  runs: readonly Run[];
  /** Whether nobody is driven on a day, counted from 1970. */
  isFree: (day: number) => boolean;
}

/** A round from home and back, in seconds of the day. */
interface Run {
  from: number;
  to: number;
  calls: readonly { spot: Spot; at: number }[];
}

export interface Given {
  km?: number;
  /** Seconds of engine time; it also runs while a crane works or a hold is cooled. */
  engine?: number;
  /** Above the limit: km/h, and for how many seconds. */
  rush?: readonly [speed: number, seconds: number];
  powerFails?: number;
  doors?: number;
  /** All that was reported until the reference moment. */
  alerts?: readonly (readonly [clock: string, type: string, info?: string])[];
}

/** From this clock time on it does this, over so many kilometres. */
export type Entry = readonly [clock: string, activity: Activity, km?: number];

/** What an asset does at the reference moment, or did at its last report before. Its day is laid out around that. */
export interface Pin {
  /** Second of the day. */
  at: number;
  activity: Activity;
  /** km/h */
  speed: number;
  spot: Spot;
  /** Metres driven since midnight. */
  metres: number;
  /** Seconds for which it has been doing so. */
  since: number;
  /** Seconds of engine time since midnight, where that is given. */
  engine?: number;
  /** Nothing has been heard of it since. */
  silent?: boolean;
}
