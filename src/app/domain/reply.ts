import type { LoginReply } from '../interfaces/login';
import type { RestFailure } from '../interfaces/rest';

/** Whether a call brought something else than the data it asked for. */
export const isFailure = (reply: unknown): reply is RestFailure | null | undefined =>
  reply === null ||
  reply === undefined ||
  (typeof reply === 'object' && 'status' in reply && 'statusText' in reply && 'url' in reply);

/** Whether no server took the question: there was no connection, or it failed inside. */
export const isAway = (reply: unknown): boolean =>
  isFailure(reply) && (!reply || reply.status === 0 || reply.status >= 500);

/** For a call that confirms with no text of its own: whether the server took it. A plain text is an answer too. */
export const wentThrough = (reply: unknown): boolean =>
  !isFailure(reply) || (!!reply && reply.status >= 200 && reply.status < 300);

/** What a reply says in words: a bare text, also where JSON was expected, or its `message`. */
export function replyText(reply: unknown): string {
  if (isFailure(reply)) return reply?.status === 200 ? wordsOf(reply.error, 'text') : '';
  return typeof reply === 'string' ? reply.trim() : wordsOf(reply, 'message');
}

const wordsOf = (reply: unknown, member: string) => {
  const words = (reply as Record<string, unknown> | null)?.[member];
  return typeof words === 'string' ? words.trim() : '';
};

/** Whether a reply is one of the literal texts with which its endpoint confirms. */
export const says = (reply: unknown, ...success: string[]): boolean => success.includes(replyText(reply));

/** Any other reply to a login is a refusal or a failure. */
export const isLogin = (reply: unknown): reply is LoginReply =>
  Array.isArray(reply) && reply.length > 1 && !!reply[0] && !!reply[1];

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
