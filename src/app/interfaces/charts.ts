export interface ChartQuery {
  userId: string;
  fromDate: string;
  toDate: string;
  mode: string;
  /** "All", or vehicle ids joined by ",". */
  vins: string;
}

/** A vehicle's name and its value; only what stands before the first ":" counts. */
export type Top5Reply = Record<string, string>;
/** A range, such as "0-50", and the ids of its vehicles joined by ",". */
export type SummaryReply = Record<string, { count: number | string; vehicle: string }>;
/** Status to share. */
export type DistributionReply = Record<string, number | string>;
/** Alert type to number. */
export type AlertCountsReply = Record<string, number | string>;
