import type { Outcome } from '../components/record-form/form';
import { isRecord, inPlainText } from '../domain/reply';

/** A record that its list gives to a form to be changed; without the mark the form adds a new one. */
export type Available<Row> = Row & { submit?: 'available' };
export const available = <Row extends object>(row: Row): Available<Row> => ({ ...row, submit: 'available' });

/** How a list goes on after the answer to a deletion. */
export function deletion(reply: unknown): Outcome {
  const saved = inPlainText(reply);
  return { done: saved, tell: saved ? 'Deleted successfully' : 'Try again' };
}

/** A record without what is empty: the server wants to hear nothing of it. */
export const filled = (record: object) =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== '' && value !== null && value !== undefined),
  );

const SAVED = ['Added Successfully', 'Updated Successfully'];
/** How a form goes on after the answer to its save. */
export function saving(reply: unknown): { done: boolean; tell: string } {
  const word = isRecord(reply) ? reply['message'] : undefined;
  const saved = SAVED.find(text => text === word);
  return { done: !!saved, tell: saved ?? 'Contact Support team' };
}
