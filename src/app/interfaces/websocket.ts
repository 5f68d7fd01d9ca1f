import type { LiveSocketReply } from './live';

/** Receives the replies of the live socket. */
export interface websocket {
  /** May return a promise for a long reply that takes several tasks: the next reply waits for it. */
  wsResponse(reply: LiveSocketReply): Promise<void> | void;
  /** The socket has failed and is closed. `refused` if the server has closed it because the session has ended. */
  wsOnError(refused?: boolean): void;
}
