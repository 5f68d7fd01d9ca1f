/*
 * Builds the answer to a login from the account, the mode of its company and that company's
 * vehicles. The mode picks the statuses, the charts and whether inputs are described, while the
 * menus, commands and alert kinds are the same for all. loginReply puts these tables together with
 * a new session's token, and writes the nested ones as JSON texts inside the reply, so a reader
 * has to parse them a second time. The tables are shared constants and are not changed here.
 */
import type { DeviceCommands, InputSetup, LoginReply, LoginSettings } from '../src/app/interfaces/login';
import { STATUS, type VehicleStatus } from '../src/app/domain/status';
import pkg from '../package.json' with { type: 'json' };
import type { Account } from './accounts';
import type { Service } from './service';
import type { CompanyMode } from './world';

export const VERSION = pkg.version;
/**
 * Sent to the app as the period for both the fleet and a followed vehicle. The live socket also
 * falls back to it when a request names no usable period, so a missing value there means 10
 * seconds.
 */
export const POLLING_SECONDS = 10;

/**
 * The part of the main menu that all logins share. The account's own entries and the charts of its
 * mode are appended to it in one flat list.
 */
const MENU = [
  ...['Dashboard', 'Grid view', 'Map view', 'Track history', 'Alerts', 'Settings', 'Maintanence'],
  'Log out',
];

/** The dashboard's charts that tell something in each product mode. */
const CHARTS: Record<CompanyMode, string[]> = {
  RIR: [
    ...['Current Vehicle Status', 'Unused Vehicles Summary', 'Alert Count Summery', 'Odometer Summary'],
    ...['Speedometer Summary', 'Distribution Summary', 'Top 5 Overspeed Vehicles', 'Top 5 Unused Assets'],
    ...['Top 5 Engine Hours', 'Top 5 Odometer Vehicles', 'Top 5 Power Fail', 'Top 5 Door Open'],
  ],
  VAV: ['Current Vehicle Status', 'Alert Count Summery', 'Distribution Summary', 'Total Workzone Status'],
  DRAVO: ['Current Vehicle Status', 'Alert Count Summery', 'Distribution Summary', 'Top 5 Engine Hours'],
  ZOV: ['Current Vehicle Status', 'Alert Count Summery', 'Top 5 Power Fail', 'Top 5 Door Open'],
};

/**
 * Both lists go out with every login, whatever the mode.
 */
const CARD_MENU = {
  ASSETS: [
    ...['Live Track', 'Track History', 'Reports', 'Nearby', 'Alerts', 'GeoFence', 'Detail View', 'Immobilize'],
    ...['Watch mode', 'Settings', 'Share', 'Link', 'Navigation', 'Trip'],
  ],
  EMPLOYEE: [
    ...['Live Track', 'Track History', 'Reports', 'Nearby', 'Alerts', 'GeoFence', 'Detail View'],
    ...['Share', 'Link', 'Navigation'],
  ],
};

/** The statuses of each product mode, in the order of the dashboard. */
const STATUSES: Record<CompanyMode, VehicleStatus[]> = {
  RIR: ['Running', 'Idle', 'Stop', 'No Transmission', 'Overspeed', 'Towed', 'Yet_to_transmit', 'Online'],
  VAV: ['Working', 'Idle', 'Out_Of_Zone', 'No Transmission'],
  DRAVO: ['Running', 'StandBy', 'Stop', 'No Transmission', 'Yet_to_transmit'],
  ZOV: ['Good', 'DoorOpen', 'HighTemp', 'PowerFail', 'Geofence', 'No Transmission'],
};

/** What is wired to a vehicle's digital inputs. */
const INPUTS: InputSetup[] = [
  { ioname: 'AirConditioner', IO: 1 },
  { ioname: 'Door Sensor', IO: 2 },
  { ioname: 'Seat Belt', IO: 3 },
];

/**
 * The generator's name must match exactly, while "Employee" and "EMPLOYEE" both give the employee
 * popup. Any other icon gets the simple one.
 */
const popupOf = (icon: string) =>
  icon === 'DEEPSEA GENERATOR' ? 'gauge' : icon.toUpperCase() === 'EMPLOYEE' ? 'employee' : 'simple';

/** Each device model's commands, and what its answer says when it has obeyed. */
export const COMMANDS: Record<string, Required<DeviceCommands>> = {
  FMB920: { immobilizeOn: 'setdigout 1', immobilizeOff: 'setdigout 0', immobilizeSuccess: ['DOUT1:'] },
  FMB120: { immobilizeOn: 'setdigout 10', immobilizeOff: 'setdigout 00', immobilizeSuccess: ['DOUT1:'] },
  TK003: { immobilizeOn: 'RELAY,1#', immobilizeOff: 'RELAY,0#', immobilizeSuccess: ['OK'] },
};

/** The kinds of alert that a rule can be made for. */
const ALERT_TYPES = [
  { AlertType: 'OVERSPEED', AlertColor: '#f28918', description: 'Drives faster than its limit', icon: 'speedometer' },
  { AlertType: 'IDLE', AlertColor: '#1f5baa', description: 'Stands with its engine running', icon: 'pause' },
  { AlertType: 'STOP', AlertColor: '#ff0000', description: 'Stands for a long time', icon: 'square' },
  { AlertType: 'TOWED', AlertColor: '#ec268f', description: 'Moves with its engine off', icon: 'magnet' },
  { AlertType: 'SEATBELT', AlertColor: '#f7b921', description: 'Drives without a seat belt', icon: 'body' },
  { AlertType: 'POWERCUT', AlertColor: '#412525', description: 'Loses its power supply', icon: 'flash-off' },
  { AlertType: 'ENGINESTATUS', AlertColor: '#1eb15d', description: 'Starts or stops its engine', icon: 'key' },
  {
    AlertType: 'PreventiveMaintenance',
    AlertColor: '#1198aa',
    description: 'Is due for maintenance',
    icon: 'construct',
  },
];

function settings(mode: CompanyMode): LoginSettings {
  // Each status becomes an object with a single key, in a list that keeps the order of STATUSES:
  // for ZOV the first is { Good: … } with its colour. A status added to a mode therefore needs an
  // entry in STATUS too.
  return {
    pollingDuration: POLLING_SECONDS,
    liveTrackingDelay: POLLING_SECONDS,
    appComVersion: { Halvo: VERSION, Tavrel: VERSION },
    statusColor: STATUSES[mode].map(status => ({ [status]: STATUS[status].color })),
    DeviceExpiryYearCount: 1,
    OverSpeed: 80,
  };
}

/** What a login is answered with: the fleet's counts, then the session with the company's settings. */
export function loginReply({ fleet, sessions }: Service, { company, user, menu }: Account): LoginReply {
  // The company must be known to the fleet, since its mode selects from the tables below.
  const { mode, vehicles } = fleet.company(company);
  // In RIR mode each vehicle's id leads to the same input list. In the other modes the result is
  // an empty object.
  const staticIODatas = Object.fromEntries(mode === 'RIR' ? vehicles.map(({ vin }) => [vin, INPUTS]) : []);
  // The two entries are told apart by their position. Building the second one opens a session, so
  // call this once for each login, after it has been accepted. The popups are keyed by icon: ten
  // vehicles with the same icon leave one entry, and nothing is lost, because the popup depends on
  // the icon alone.
  return [
    { ...fleet.snapshot(company).statusCount, staticIODatas },
    {
      token: sessions.open(company, user).token,
      entryPoint: mode,
      companyId: company,
      branchId: company,
      companyRole: 'CompanyAdmin',
      logo: company === 'centralregion' ? 'assets/companyLogo/centralregion.svg' : 'hideLogo',
      pdfDownloadLogo: 'hideLogo',
      mapview: 'OpenLayer',
      initialPage: 'dashboard',
      showAddress: 'true',
      defaultLocation: '24.7114,46.6744',
      applicationSettings: JSON.stringify(settings(mode)),
      mapAllowed: JSON.stringify(['OpenLayer']),
      mainmenu: JSON.stringify([...MENU, ...menu, ...CHARTS[mode]]),
      cardmenu: JSON.stringify(CARD_MENU),
      rvkmapmodelpopup: JSON.stringify(
        Object.fromEntries(vehicles.map(({ icon }) => [icon, { popup: popupOf(icon) }])),
      ),
      CommandsData: JSON.stringify([COMMANDS]),
      rvkAlertDes: JSON.stringify(ALERT_TYPES),
    },
  ];
}
