import type { LoginReply } from '../interfaces/login';
import type { Empty, RestFailure } from '../interfaces/rest';
import { textOf } from './text';

/**
 * What became of a request that changes something. "away": the server has decided nothing, because it was busy or not
 * reached.
 */
export type Result = 'done' | 'refused' | 'away';

/** Whether a call has emitted a failure, and not the data. */
export const isFailure = (reply: unknown): reply is RestFailure | null | undefined =>
  reply === null ||
  reply === undefined ||
  (typeof reply === 'object' && 'status' in reply && 'statusText' in reply && 'url' in reply);

/** The text, if the call was successful but sent plain text in place of JSON. */
export function plainText({ status, error }: RestFailure): string | undefined {
  const text = status >= 200 && status < 300 && (error as { text?: unknown } | null)?.text;
  return typeof text === 'string' ? text : undefined;
}

/**
 * Whether the question is still undecided. Only an answer of the tracking server itself can refuse something: a lost
 * connection, a missing page, a busy server or another server's page can't.
 */
export const isAway = (reply: unknown): boolean =>
  isFailure(reply) && reply?.status !== 401 && !/^[^<]/.test(replyText(reply));

/**
 * Whether the server has accepted a request that it confirms in no fixed words. Plain text counts as a confirmation.
 */
export const wentThrough = (reply: unknown): boolean =>
  !isFailure(reply) || (!!reply && reply.status >= 200 && reply.status < 300);

/**
 * Whether plain text came in place of JSON. Most deletions are confirmed like this. An empty answer or JSON means that
 * the server has refused.
 */
export const inPlainText = (reply: unknown): boolean => isFailure(reply) && !!reply && plainText(reply) !== undefined;

/** A text that the server may not have: empty then, and null after a failure. */
export function textIn(reply: string | Empty | null | undefined): string | null {
  if (isFailure(reply)) return null;
  return typeof reply === 'string' ? reply : '';
}

/** What became of a request. `isDone` says whether the answer confirms it. */
export function resultOf(reply: unknown, isDone: boolean): Result {
  if (isDone) return 'done';
  return isAway(reply) ? 'away' : 'refused';
}

/** Whether a record is on the server. "away": nobody knows, because the list did not load. */
export type Presence = 'there' | 'missing' | 'away';

/** Looks for a record in a list that the server has sent. Null stands for a list that did not load. */
export function presenceIn<Row>(list: readonly Row[] | null, isWanted: (row: Row) => boolean): Presence {
  if (!list) return 'away';
  return list.some(isWanted) ? 'there' : 'missing';
}

/** The text of an answer: plain text, also where JSON was expected, or the record's `message`. */
export function replyText(reply: unknown): string {
  const text = isFailure(reply) ? reply && plainText(reply) : reply;
  if (typeof text === 'string') return text.trim();
  const { message = '' } = (text ?? {}) as { message?: unknown };
  return typeof message === 'string' ? message.trim() : '';
}

/** Whether the answer is one of these texts. */
export const says = (reply: unknown, ...success: string[]): boolean => success.includes(replyText(reply));

/** The data of an answer to a login. An answer without a token is not a login, but no refusal either. */
export function loginOf(reply: unknown): LoginReply | 'refused' | 'away' {
  if (!Array.isArray(reply) || reply.length < 2) return isAway(reply) ? 'away' : 'refused';
  return reply[0] && reply[1]?.token ? (reply as LoginReply) : 'away';
}

/**
 * Whether the server refuses a name or password that somebody has just typed. Some do so with status 400 or 403. So do
 * gateways, for reasons of their own: a login that nobody sees must not take that for a wrong password.
 */
export function refusesTyped(reply: unknown): boolean {
  const isJson = isFailure(reply) && !!reply?.error && typeof reply.error === 'object'; // and not a gateway's page
  return isJson && [400, 403].includes(reply.status);
}

/** The data of an answer to a login whose password somebody has just typed. */
export const typedLoginOf = (reply: unknown): LoginReply | 'refused' | 'away' =>
  refusesTyped(reply) ? 'refused' : loginOf(reply);

/** Whether the value is an object. Some servers send nothing, a text or a list in its place. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * The rows of a list, without entries that are no objects. An empty answer has no rows. Null if the answer is no list.
 */
export function rowsOf<Row extends object>(
  reply: readonly Row[] | Empty | string | RestFailure | null | undefined,
): Row[] | null {
  if (reply === '') return [];
  const list: unknown = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
  if (Array.isArray(list)) return list.filter(isRecord) as Row[];
  return !isFailure(list) && typeof list === 'object' && !Object.keys(list!).length ? [] : null;
}

/** An entry of a list of choices. Some servers send records: then the `value` counts, or else the first text. */
export function entryText(entry: unknown): string {
  if (!isRecord(entry)) return textOf(entry);
  const parts = Object.values(entry);
  return textOf(entry['value'] ?? parts.find(part => typeof part === 'string') ?? parts[0]);
}

/**
 * A list of texts, for example choices, even if the answer is a text that holds the list. An empty answer has none. Null
 * if the answer is no list.
 */
export function textsOf(reply: unknown): string[] | null {
  if (reply === '') return [];
  const list = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
  if (Array.isArray(list)) return list.map(entryText).filter(Boolean);
  return isRecord(list) && !Object.keys(list).length ? [] : null;
}

/** Reads a JSON text. Returns `otherwise` if it is missing, damaged, or of another kind. */
export function parsed<T>(text: unknown, otherwise: T): T {
  try {
    const value = JSON.parse(String(text));
    const fits = typeof value === typeof otherwise && Array.isArray(value) === Array.isArray(otherwise);
    return value !== null && (otherwise === null || fits) ? value : otherwise;
  } catch {
    return otherwise;
  }
}
