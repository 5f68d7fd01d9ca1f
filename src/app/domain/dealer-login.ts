import type { DealerLoginRecord } from '../interfaces/dealer';
import { lookUp } from './look-up';
import { isFailure, isRecord, replyText } from './reply';
import { textOf } from './text';

const REFUSED = 'Invalid User name and password';
/** The messages for the server's refusals. */
const TOLD: Record<string, string> = {
  'Invalid User': REFUSED,
  Invalid: REFUSED,
  Update: 'Get Lastest Application',
  Error: 'Something Wrong Please Contact Support Team',
};

/** The dealer's record from the answer to a login. If there is none, the message for the user. */
export function dealerLoginOf(reply: unknown): DealerLoginRecord | { refused: boolean; tell: string } {
  if (isRecord(reply) && reply['userId'] && reply['token']) {
    // some servers send codes and ids as numbers, and want them back as texts
    const ids = ['companyId', 'companySuffix', 'userId'].map(key => [key, textOf(reply[key])]);
    return { ...reply, ...Object.fromEntries(ids) } as unknown as DealerLoginRecord;
  }
  // some servers refuse the login with a status of its own, such as 403
  const said = isFailure(reply) && reply && reply.status >= 400 ? reply.error : reply;
  const tell = lookUp(TOLD, replyText(said)) ?? 'Please check your internet connection!';
  return { refused: tell === REFUSED, tell };
}
