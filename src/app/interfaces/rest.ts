/** A failed reply, or a plain text where JSON was expected, handed to the caller as an ordinary value. */
export interface RestFailure {
  status: number;
  statusText: string;
  /** For a plain text behind status 200: `{ error, text }`. */
  error: unknown;
  url: string | null;
}

/** What stands for an empty reply where a record is expected. */
export type Empty = Record<string, never>;
