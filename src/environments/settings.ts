import type { ProductMode } from '../app/interfaces/login';
import type { ManageKey } from '../app/interfaces/manage';

/** Where an edition's tracking server is. `web` never ends in "/", the others only if that server wants it so. */
interface Bases {
  /** Most calls, such as "https://fleet.example.com/fleettracking". */
  web?: string;
  /** Device commands and cache refreshes, such as "https://fleet.example.com/Admin". */
  Admin?: string;
  /** A second socket, which no screen needs today. */
  websocket?: string;
  /** The live socket, such as "wss://fleet.example.com". */
  adminSocket?: string;
}

/** One customer's edition. What is left out stays unset, but for those that say otherwise. */
export interface EditionRow extends Bases {
  /**
   * What the customers follow, until a login tells it for its company: "RIR" vehicles, "VAV" people, "DRAVO" generators
   * and machines, "ZOV" cash machines. "TTS" looks like "RIR", for servers that know it by this name; "unknown" leaves all
   * to the login.
   */
  mode: ProductMode;
  /**
   * The edition's name. It stands over shared places, and the server knows this app's push messages and newest version by
   * it. If left out, it is the row's key, but "Halvo" for the row "default".
   *
   * Some codes change the app: "Halvo" has a logo of its own, "Tavrel" signs in with a phone number and has other cards,
   * "Tolm" begins with its company ID filled in, "Brisel-rvk" calls itself "Brisel" over shared places.
   */
  code?: string;
  /** Picture above the login form: an address, or a file that lies beside the app. */
  loginImgUrl?: string;
  /** Picture behind the login form; `defaultBackground`, if left out. */
  bgImage?: string;
  /** The app's number in Apple's store, where it differs from `packages`. */
  iosStoreId?: string;
  /** The help desk; without it there are no support tickets. DEPLOYMENT.md tells what has to stand before it. */
  ticketUrl?: string;
  /** False keeps the edition its own when the page comes from "localhost", as it does in a phone's web view. */
  localhost?: boolean;
}

/** What the page's web origin changes in the edition that the build chose. The first fitting row counts. */
export interface OriginRow extends Bases {
  /** As browsers write them: "https://fleet.example.com", with no "/" at the end and nothing behind the host. */
  origins: string[];
  /** Also serves phone web views and development servers, whose origin contains "localhost". */
  localhost?: boolean;
  /** Passed over once a share link was opened. */
  notShared?: boolean;
  appName?: string;
  loginImgUrl?: string;
  bgImage?: string;
  title?: string;
  /** The page's icon; an empty text takes it away. */
  icon?: string;
  /** The product mode before a login; the login's own mode after it. */
  entryPoint?: ProductMode;
  /** False leaves the login page without a logo. */
  loginLogo?: boolean;
}

/**
 * All that one deployment decides. It is read from `settings.json` before anything else. Everybody who opens the app can
 * read that file: it is no place for secrets.
 */
export interface Settings {
  /** The key of the running edition; one that `editions` lacks takes the row "default". */
  edition?: string;
  /** The key "Dravo" is kept for a server that answers logins at an address of its own. */
  editions?: Record<string, EditionRow>;
  /** For one build that serves several customers, each at a site of their own. */
  origins?: OriginRow[];
  /** Edition code to store package id: where "update" leads. */
  packages?: Record<string, string>;
  /** Picture behind the login form; the app brings one. */
  defaultBackground?: string;
  /**
   * Tile addresses with {z}, {x} and {y}. `finest` is the nearest zoom that their server draws: without it, streets blur
   * from zoom 15 on. Without `satellite` the maps offer no satellite pictures.
   */
  tiles?: { road?: string; satellite?: string; finest?: number };
  /** Where the script of Google's map comes from, for logins that ask for that map; Google itself, if left out. */
  googleMaps?: string;
  /** Start of the address of the Google map's five group icons: "1.png" to "5.png" follow. */
  groupIcons?: string;
  /** Pictures on exports, by the names that logins give them: addresses of PNG files, three times as wide as high. */
  exportLogos?: Record<string, string>;
  /** Web host of the page to the store page of its Android app. */
  storeLinks?: Record<string, string>;
  /** Tab of "Manage" to the key by which this server grants it, where it is another. */
  manageKeys?: Partial<Record<ManageKey, string>>;
  /** The mail address that the server wants with every employee; none, if left out. */
  employeeEntry?: string;
  /** The mobile number that the server wants with every message that a school sends to parents; none, if left out. */
  broadcastNumber?: string;
  /** Where the server keeps its sheet of the last consolidated summary, if not in its usual place. */
  consolidatedSheet?: string;
  /**
   * The site that links to a shared track lead to, such as "https://fleet.example.com". A web page takes its own address,
   * if left out; a phone's app has none that others could open, and shares no tracks without it.
   */
  shareSite?: string;
  /** The public map that shows and shares single places; "http://www.google.com", if left out. */
  placeLinks?: string;
  /**
   * User and password of the help desk, as its "Basic" login wants them. Leave it out where the server behind `ticketUrl`
   * adds them itself.
   */
  helpDeskCredential?: string;
  /**
   * The password that devices want with a change of their configuration, and with dealers' commands. Whoever opens the
   * site can read it here: leave it out where the server, or a proxy before it, adds it.
   */
  commandPassword?: string;
  /**
   * The account that cameras show their video to, and the cameras' password. The phone app works without them, but then
   * opens no camera. Whoever opens the site can read them here too: give them to the phone app's build alone.
   */
  cameraAccount?: string;
  cameraPassword?: string;
  /**
   * What the server wants as the first password of a company that a dealer creates together with a vehicle; without it
   * dealers can do so for their present customers only. Whoever opens the site can read it here too.
   */
  initialCompanyPassword?: string;
  /** How the server words that a device command's password is wrong; "Invalid password", if left out. */
  refusedPassword?: string;
  /** Where a Nominatim server searches places by name, such as "https://places.example.com/search". */
  geocoder?: string;
}

export const settings: Settings = {};

export const hasSatellite = () => !!settings.tiles?.satellite;
