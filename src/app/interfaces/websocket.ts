import type { LiveSocketReply } from './live';

/** Whoever takes the live socket's replies. */
export interface websocket {
  wsResponse(reply: LiveSocketReply): void;
  /** The socket has failed and is gone. */
  wsOnError(): void;
}
