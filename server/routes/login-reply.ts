/*
 * Builds the reply that an accepted login gets. loginReply reads the account and its company,
 * counts the vehicles by status and opens a session, whose token goes out together with settings,
 * menus, commands and alert types. Most of that content comes from fixed tables: the company's
 * mode picks the statuses, and the user's menu decides about the reports on the vehicle cards.
 * Credentials must be checked before loginReply runs, since the call itself opens the session.
 */
import type { AlertTypeEntry } from '../../src/app/interfaces/alert-rules';
import type { LoginReply, LoginSettings, ModelCommands } from '../../src/app/interfaces/login';
import { grantedReports } from '../../src/app/domain/reports/reports';
import { STATUS, type VehicleStatus } from '../../src/app/domain/status';
import pkg from '../../package.json' with { type: 'json' };
import type { Account } from '../records/accounts';
import type { Service } from '../service';
import type { CompanyMode } from '../world';

/**
 * Also the answer of /login/trackversion, so a client sees the same version there as in the login
 * settings.
 */
export const VERSION = pkg.version;
/**
 * One value feeds both the polling duration and the live tracking delay, so a change here moves
 * the two together.
 */
export const POLLING_SECONDS = 10;

/**
 * cardMenu copies these lists and drops the entry that is spelled exactly 'Reports' if the user
 * has no granted report. Renaming that entry would let it slip past the filter. Employees lack
 * Immobilize, Watch mode, Settings and Trip.
 */
const CARD_MENU = {
  ASSETS: [
    'Live Track',
    'Track History',
    'Reports',
    'Nearby',
    'Alerts',
    'GeoFence',
    'Detail View',
    'Immobilize',
    'Watch mode',
    'Settings',
    'Share',
    'Link',
    'Navigation',
    'Trip',
  ],
  EMPLOYEE: [
    'Live Track',
    'Track History',
    'Reports',
    'Nearby',
    'Alerts',
    'GeoFence',
    'Detail View',
    'Share',
    'Link',
    'Navigation',
  ],
};

/** The actions on vehicles' cards. Users without reports get none about a single vehicle either. */
const cardMenu = (menu: readonly string[]) =>
  Object.fromEntries(
    Object.entries(CARD_MENU).map(([kind, actions]) => [
      kind,
      actions.filter(action => action !== 'Reports' || grantedReports(menu).length),
    ]),
  );

/** The statuses of each product mode, in the dashboard's order. */
const STATUSES: Record<CompanyMode, VehicleStatus[]> = {
  RIR: ['Running', 'Idle', 'Stop', 'No Transmission', 'Overspeed', 'Towed', 'Yet_to_transmit', 'Online'],
  VAV: ['Working', 'Idle', 'Out_Of_Zone', 'No Transmission', 'Yet_to_transmit'],
  DRAVO: ['Running', 'StandBy', 'Stop', 'No Transmission', 'Yet_to_transmit'],
  ZOV: ['Good', 'DoorOpen', 'HighTemp', 'PowerFail', 'Geofence', 'No Transmission', 'Yet_to_transmit'],
};

/**
 * The generator's name must match exactly, while the employee's may have any case: 'Employee'
 * gives 'employee', but 'Deepsea Generator' falls through to 'simple'.
 */
function popupOf(icon: string) {
  if (icon === 'DEEPSEA GENERATOR') return 'gauge';
  return icon.toUpperCase() === 'EMPLOYEE' ? 'employee' : 'simple';
}

/** The commands of each device model, with the text that confirms them. */
export const COMMANDS: Record<string, Required<ModelCommands>> = {
  FMB920: { immobilizeOn: 'setdigout 1', immobilizeOff: 'setdigout 0', immobilizeSuccess: ['DOUT1:'] },
  FMB120: { immobilizeOn: 'setdigout 10', immobilizeOff: 'setdigout 00', immobilizeSuccess: ['DOUT1:'] },
  TK003: { immobilizeOn: 'RELAY,1#', immobilizeOff: 'RELAY,0#', immobilizeSuccess: ['OK'] },
};

/** The types of alert, each with its colour and its description in the form of a rule. */
const ALERTS: readonly [type: string, color: string, description: string][] = [
  ['MOVEMENT', '#1eb15d', 'Starts to move'],
  ['OVERSPEED', '#f28918', 'Drives faster than its limit'],
  ['STOP', '#ff0000', 'Stands for a long time'],
  ['IDLE', '#1f5baa', 'Stands with its engine running'],
  ['TOWED', '#ec268f', 'Moves with its engine off'],
  ['SEATBELT', '#f7b921', 'Drives without a seat belt'],
  ['POWERCUT', '#412525', 'Loses its power supply'],
  ['LowBattery', '#412525', 'Its battery runs low'],
  ['OPTIME', '#1198aa', 'Is used outside working hours'],
  ['FATIGUE', '#7d410f', 'Is driven for too long without a break'],
  ['WOKEUP', '#1198aa', 'Its device wakes up'],
  ['SOS', '#ff0000', 'Somebody calls for help'],
  ['ENGINESTATUS', '#1eb15d', 'Starts or stops its engine'],
  ['HARSHACCELERATION', '#f28918', 'Gains speed too fast'],
  ['PANIC', '#ff0000', 'Somebody presses the panic button'],
  ['HARSHBRAKING', '#f28918', 'Brakes hard'],
  ['DRIFT', '#f28918', 'Slides sideways'],
  ['PanelAlarms', '#412525', 'Its panel raises an alarm'],
  ['PreventiveMaintenance', '#1198aa', 'Is due for maintenance'],
  ['ScheduledMaintenance', '#1198aa', 'Has an appointment for maintenance'],
  ['ANTITHEFT', '#ff0000', 'Somebody tampers with it'],
  ['FUEL FILLING', '#1eb15d', 'Takes in fuel'],
  ['FUEL DRAIN', '#ff0000', 'Loses fuel while it stands'],
  ['FUEL MAX THRESHOLD', '#f28918', 'Has more fuel than a limit'],
  ['FUEL MIN THRESHOLD', '#f28918', 'Has less fuel than a limit'],
  ...[1, 2, 3, 4].map((sensor): [string, string, string] => [
    `TEMPERATURE${sensor}`,
    '#1f5baa',
    `Sensor ${sensor} leaves its range`,
  ]),
];
/**
 * The icon's name is derived from the type, so renaming a type also renames its icon: 'FUEL MAX
 * THRESHOLD' becomes 'fuel-max-threshold', and 'LowBattery' becomes 'lowbattery'.
 */
const ALERT_TYPES: AlertTypeEntry[] = ALERTS.map(([AlertType, AlertColor, description]) => ({
  AlertType,
  AlertColor,
  description,
  icon: AlertType.toLowerCase().replaceAll(' ', '-'),
}));

/**
 * The colours form a list of objects with a single key, which keeps the order of STATUSES. DRAVO
 * gives five of them, from Running to Yet_to_transmit.
 */
function settings(mode: CompanyMode): LoginSettings {
  return {
    pollingDuration: POLLING_SECONDS,
    liveTrackingDelay: POLLING_SECONDS,
    appComVersion: { Halvo: VERSION, Tavrel: VERSION },
    statusColor: STATUSES[mode].map(status => ({ [status]: STATUS[status].color })),
    DeviceExpiryYearCount: 1,
    OverSpeed: 80,
  };
}

/** The maps that a user can choose from. If the first one is Google's, the app offers the choice. */
export const mapsOf = ({ user }: Account) => (user === 'trip.planner' ? ['GoogleMap', 'OpenLayer'] : ['OpenLayer']);

/** The answer to a login: the number of vehicles by status, and then the session with the company's settings. */
export function loginReply({ fleet, sessions, ...service }: Service, account: Account): LoginReply {
  // These defaults step in where the account has no value of its own. The role and the menu have
  // none and are sent as the account holds them.
  const { company, user, menu, role, map = 'OpenLayer', startPage = 'dashboard' } = account;
  const { mode, vehicles } = fleet.company(company);
  // Maps each vehicle's vin to its inputs, for RIR companies. In the other modes the list of pairs
  // is empty, and so is the object.
  const staticIODatas = Object.fromEntries(
    mode === 'RIR' ? vehicles.map(asset => [asset.vin, service.vehicles.inputsOf(asset)]) : [],
  );
  // The order of the two parts matters: the login route reads the token from the second. Nested
  // values such as the menus are JSON text inside the JSON reply, so a client has to parse them a
  // second time. Vehicles that share an icon end up as one popup entry, because later keys replace
  // equal earlier ones.
  return [
    { ...fleet.snapshot(company).statusCount, staticIODatas },
    {
      token: sessions.open(company, user).token,
      entryPoint: mode,
      companyId: company,
      branchId: company,
      companyRole: role,
      logo: service.logos.of(company),
      pdfDownloadLogo: 'hideLogo',
      mapview: map,
      initialPage: startPage,
      showAddress: 'true',
      defaultLocation: '24.7114,46.6744',
      applicationSettings: JSON.stringify(settings(mode)),
      mapAllowed: JSON.stringify(mapsOf(account)),
      mainmenu: JSON.stringify(menu),
      cardmenu: JSON.stringify(cardMenu(menu)),
      rvkmapmodelpopup: JSON.stringify(
        Object.fromEntries(vehicles.map(({ icon }) => [icon, { popup: popupOf(icon) }])),
      ),
      CommandsData: JSON.stringify([COMMANDS]),
      rvkAlertDes: JSON.stringify(ALERT_TYPES),
    },
  ];
}
