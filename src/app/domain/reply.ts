import type { LoginReply } from '../interfaces/login';
import type { Empty, RestFailure } from '../interfaces/rest';
import { textOf } from './text';

/** Whether a call brought something else than the data it asked for. */
export const isFailure = (reply: unknown): reply is RestFailure | null | undefined =>
  reply === null ||
  reply === undefined ||
  (typeof reply === 'object' && 'status' in reply && 'statusText' in reply && 'url' in reply);

/** The plain text of a good answer that was expected to be JSON. */
export function plainText({ status, error }: RestFailure): string | undefined {
  const text = status >= 200 && status < 300 && (error as { text?: unknown } | null)?.text;
  return typeof text === 'string' ? text : undefined;
}

/**
 * Whether nobody has decided about a question. Only the tracking server's own words refuse: a lost connection, a
 * missing page, a busy server or somebody else's page in its place do not.
 */
export const isAway = (reply: unknown): boolean =>
  isFailure(reply) && reply?.status !== 401 && !/^[^<]/.test(replyText(reply));

/** For a call that confirms with no text of its own: whether the server took it. A plain text is an answer too. */
export const wentThrough = (reply: unknown): boolean =>
  !isFailure(reply) || (!!reply && reply.status >= 200 && reply.status < 300);

/** Whether a plain text came where JSON was expected. Most deletions are confirmed so; nothing and JSON refuse them. */
export const inPlainText = (reply: unknown): boolean => isFailure(reply) && !!reply && plainText(reply) !== undefined;

/** What a reply says in words: a bare text, also where JSON was expected, or its `message`. */
export function replyText(reply: unknown): string {
  const text = isFailure(reply) ? reply && plainText(reply) : reply;
  if (typeof text === 'string') return text.trim();
  const { message = '' } = (text ?? {}) as { message?: unknown };
  return typeof message === 'string' ? message.trim() : '';
}

/** Whether a reply is one of the literal texts with which its endpoint confirms. */
export const says = (reply: unknown, ...success: string[]): boolean => success.includes(replyText(reply));

/** What the reply to a login grants. One without a token opens nothing, and refuses nobody. */
export function loginOf(reply: unknown): LoginReply | 'refused' | 'away' {
  if (!Array.isArray(reply) || reply.length < 2) return isAway(reply) ? 'away' : 'refused';
  return reply[0] && reply[1]?.token ? (reply as LoginReply) : 'away';
}

/** Servers send nothing, a text or a list where a record ought to be. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** A list's rows, without what is no record. None for an empty reply, null where no list came. */
export function rowsOf<Row extends object>(
  reply: readonly Row[] | Empty | string | RestFailure | null | undefined,
): Row[] | null {
  if (reply === '') return [];
  const list: unknown = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
  if (Array.isArray(list)) return list.filter(isRecord) as Row[];
  return !isFailure(list) && typeof list === 'object' && !Object.keys(list!).length ? [] : null;
}

/** A list of texts, such as choices or numbers of devices, also from a text that holds it. Null where none came. */
export function textsOf(reply: unknown): string[] | null {
  if (reply === '') return [];
  const list = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
  return Array.isArray(list) ? list.map(textOf).filter(Boolean) : null;
}

/** What a JSON text holds, or `otherwise` when it is missing, damaged or of another kind. */
export function parsed<T>(text: unknown, otherwise: T): T {
  try {
    const value = JSON.parse(String(text));
    const fits = typeof value === typeof otherwise && Array.isArray(value) === Array.isArray(otherwise);
    return value !== null && (otherwise === null || fits) ? value : otherwise;
  } catch {
    return otherwise;
  }
}
