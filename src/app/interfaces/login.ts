/** What a company follows; `domain/product-mode.ts` tells what each means. "unknown" before a login. */
export type ProductMode = 'RIR' | 'VAV' | 'DRAVO' | 'ZOV' | 'TTS' | 'unknown' | '';

export interface LoginRequest {
  username: string;
  password: string;
  corpid: string;
  loginMode: 'mobile';
  entryPoint: ProductMode;
  appsetting: 'rir_mobile';
  platform: string;
}

export interface InputSetup {
  ioname: string;
  IO: number | string;
}

/** The second element of a login's reply. Members marked JSON are texts that hold JSON. */
export interface LoginDetails {
  token?: string;
  entryPoint: ProductMode;
  companyId?: string;
  branchId?: string;
  companyRole?: string;
  logo?: string;
  pdfDownloadLogo?: string;
  mapview?: string;
  initialPage?: string;
  showAddress?: string;
  defaultLocation?: string;
  /** JSON: `LoginSettings` */
  applicationSettings?: string;
  /** JSON: names of map engines */
  mapAllowed?: string;
  /** JSON: menu titles and feature keys */
  mainmenu?: string;
  /** JSON: asset type to card actions */
  cardmenu?: string;
  /** JSON: asset type to `{ popup }` */
  rvkmapmodelpopup?: string;
  /** JSON: list of device model to `ModelCommands` */
  CommandsData?: string;
  /** JSON: alert types with colours, descriptions and icons */
  rvkAlertDes?: string;
}

/** The first element holds the status counts and `staticIODatas`. */
export type LoginReply = [Record<string, number | Record<string, InputSetup[]>>, LoginDetails, ...unknown[]];

export interface LoginSettings {
  pollingDuration?: number | string;
  liveTrackingDelay?: number | string;
  liveTrackingDisconnect?: number | string;
  /** Edition code to its newest app version. */
  appComVersion?: Record<string, string>;
  GoogleMapKey?: string;
  /** The statuses in their order, each with its colour. */
  statusColor?: Record<string, string>[];
  DeviceExpiryYearCount?: number | string;
  OverSpeed?: number | string;
}

export interface ModelCommands {
  immobilizeOn?: string;
  immobilizeOff?: string;
  immobilizeSuccess?: string[];
}

export interface LogoutNotice {
  userId: string | null;
  branchId: string | null;
  companyId: string | null;
  role: string | null;
  macIp: '';
}

/** What the login tells the app's frame about the company. */
export interface CompanyInfoMessage {
  companyId: string;
  logo?: string;
  /** Missing for dealers. */
  entryPoint?: ProductMode;
}
