import type { ManageKey } from '../app/interfaces/manage';

/** The service bases of one edition; none ends in "/" unless its server wants it so. */
export interface Bases {
  /** REST */
  web?: string;
  /** REST of device commands and cache refreshes */
  Admin?: string;
  websocket?: string;
  /** live socket */
  adminSocket?: string;
}

/** One customer's edition. What is left out stays unset, but for those that say otherwise. */
export interface EditionRow extends Bases {
  /** The product mode; "unknown" leaves it to the login. */
  mode: string;
  /** The row's key, if left out. */
  code?: string;
  loginImgUrl?: string;
  /** `defaultBackground`, if left out. */
  bgImage?: string;
  iosStoreId?: string;
  ticketUrl?: string;
  /** False keeps the edition its own when the page comes from "localhost", as it does in a phone's web view. */
  localhost?: boolean;
}

/** What the page's web origin changes in the edition that the build chose. The first fitting row counts. */
export interface OriginRow extends Bases {
  /** Such as "https://fleet.example.com". */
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
  /** The key of the running edition; one that `editions` lacks takes the row "default". */
  edition?: string;
  editions?: Record<string, EditionRow>;
  origins?: OriginRow[];
  /** Edition code to store package id. */
  packages?: Record<string, string>;
  defaultBackground?: string;
  /** Tile addresses with {z}, {x} and {y}; `finest` is the nearest zoom that the server draws. */
  tiles?: { road?: string; satellite?: string; finest?: number };
  googleMaps?: string;
  /** Start of the address of the Google map's five group icons: "1.png" to "5.png" follow. */
  groupIcons?: string;
  /** Web host of the page to the store page of its Android app. */
  storeLinks?: Record<string, string>;
  /** Tab of "Manage" to the key by which this server grants it, where it is another. */
  manageKeys?: Partial<Record<ManageKey, string>>;
  shareSite?: string;
  placeLinks?: string;
  helpDeskCredential?: string;
  refusedPassword?: string;
  geocoder?: string;
}

export const settings: Settings = {};
