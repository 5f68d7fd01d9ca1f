import { isFailure, parsed, rowsOf } from '../domain/reply';

/**
 * The rows of a dealer's list; null if the server did not answer. Some lists come as JSON, some as JSON inside a text,
 * or inside two texts. An answer that is no list has no rows.
 */
export function listedRows<Row extends object>(reply: unknown): Row[] | null {
  if (isFailure(reply)) return null;
  const list = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
  return rowsOf<Row>(list as Row[] | string) ?? [];
}
