export interface ChartQuery {
  userId: string;
  fromDate: string;
  toDate: string;
  mode: string;
  /** "All", or vehicle ids joined by ",". */
  vins: string;
}

/** Values by the vehicles' names. Only the part of a value before the first ":" counts. */
export type Top5Reply = Record<string, string>;
/** Ranges such as "0-50", each with the ids of its vehicles, joined by ",". */
export type SummaryReply = Record<string, { count: number | string; vehicle: string }>;
/** Shares by status. */
export type DistributionReply = Record<string, number | string>;
/** Numbers of alerts by their type. */
export type AlertCountsReply = Record<string, number | string>;
