import type { LiveSocketReply } from './live';

/** Whoever takes the live socket's replies. */
export interface websocket {
  /** A long one may take several tasks: the next waits for it. */
  wsResponse(reply: LiveSocketReply): Promise<void> | void;
  /** The socket has failed and is gone. */
  wsOnError(): void;
}
