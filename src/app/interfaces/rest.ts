/** What a call emits if it failed, or if the server sent plain text in place of JSON. */
export interface RestFailure {
  status: number;
  statusText: string;
  /** `{ error, text }` if the server sent plain text with status 200. */
  error: unknown;
  url: string | null;
}

/** What a call emits for an empty reply if the caller expects a record. */
export type Empty = Record<string, never>;
