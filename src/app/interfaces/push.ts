/** Turns the server's messages to one phone on or off. */
export interface PushRegistrationRequest {
  /** The phone's own id. A browser has neither an id nor a token. */
  imeiNo?: string;
  /** The edition's code. */
  appName: string;
  deviceToken?: string;
  companyID: string;
  userId: string;
  /** Android's or Apple's messaging service. */
  os: 'ionic4' | 'ionic4ios';
  pushStatus: 'true' | 'false';
}
