/** Turns the server's messages to one phone on or off. */
export interface PushRegistrationRequest {
  /** The phone's own id; a browser has neither this nor a token. */
  imeiNo?: string;
  /** The edition's code. */
  appName: string;
  deviceToken?: string;
  companyID: string;
  userId: string;
  /** Which service brings the messages: Android's or Apple's. */
  os: 'ionic4' | 'ionic4ios';
  pushStatus: 'true' | 'false';
}
