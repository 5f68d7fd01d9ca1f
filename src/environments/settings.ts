/** The service bases of one edition; none ends in "/" unless its server wants it so. */
export interface Bases {
  web?: string;
  Admin?: string;
  websocket?: string;
  adminSocket?: string;
}

export interface EditionRow extends Bases {
  mode: string;
  code?: string;
  loginImgUrl?: string;
  bgImage?: string;
  iosStoreId?: string;
  ticketUrl?: string;
}

/** What the page's web origin changes in the edition that the build chose. */
export interface OriginRow extends Bases {
  origins: string[];
  /** Also serves phone web views and development servers, whose origin contains "localhost". */
  localhost?: boolean;
  /** Passed over once a share link was opened. */
  notShared?: boolean;
  appName?: string;
  loginImgUrl?: string;
  bgImage?: string;
  title?: string;
  icon?: string;
  /** The product mode before a login; the login's own mode after it. */
  entryPoint?: string;
  loginLogo?: boolean;
}

/** All that one deployment decides. It is read from `settings.json` before anything else. */
export interface Settings {
  edition?: string;
  editions?: Record<string, EditionRow>;
  origins?: OriginRow[];
  /** Edition code to store package id. */
  packages?: Record<string, string>;
  defaultBackground?: string;
  tiles?: { road?: string; satellite?: string };
  googleMaps?: string;
  /** Web host of the page to the store page of its Android app. */
  storeLinks?: Record<string, string>;
  shareSite?: string;
  placeLinks?: string;
  helpDeskCredential?: string;
  commandPassword?: string;
  refusedPassword?: string;
  geocoder?: string;
}

export const settings: Settings = {};
