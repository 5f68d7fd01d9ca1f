import type { Outcome } from '../components/record-form/form';
import { isRecord, inPlainText } from '../domain/reply';

/** A record with the mark that tells a form to change it. Without the mark, the form adds a new record. */
export type Available<Row> = Row & { submit?: 'available' };
export const available = <Row extends object>(row: Row): Available<Row> => ({ ...row, submit: 'available' });

/** What the user is told after a deletion. */
export function deletionOutcome(reply: unknown): Outcome {
  const saved = inPlainText(reply);
  return { done: saved, tell: saved ? 'Deleted successfully' : 'Try again' };
}

/** The record without its empty values, which the server does not accept. */
export const withoutEmpty = (record: object) =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== '' && value !== null && value !== undefined),
  );

const SAVED = ['Added Successfully', 'Updated Successfully'];
/** What the user is told after a save. */
export function saveOutcome(reply: unknown): { done: boolean; tell: string } {
  const word = isRecord(reply) ? reply['message'] : undefined;
  const saved = SAVED.find(text => text === word);
  return { done: !!saved, tell: saved ?? 'Contact Support team' };
}
