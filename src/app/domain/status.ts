import { lookUp } from './look-up';

/** The colour, name and symbol of a status. Several statuses have the same colour, so each has its own symbol. */
interface StatusLook {
  /** The end of the CSS class, such as `st-running`. */
  style: string;
  /** For maps, charts and drawings. The CSS class has the same colour from `theme/tokens.scss`: change both. */
  color: string;
  /** The symbol in a box of 16: a filled path, a line with its width, or both. */
  fill?: string;
  line?: string;
  width?: number;
}

/** The keys are the server's names for the statuses. */
export const STATUS = {
  Running: {
    style: 'running',
    color: '#1eb15d',
    fill: 'M8 1.6 13.2 14 8 10.9 2.8 14z',
    line: 'M8 1.6 13.2 14 8 10.9 2.8 14z',
    width: 1.6,
  },
  Idle: { style: 'idle', color: '#1f5baa', line: 'M5.2 3.6v8.8M10.8 3.6v8.8', width: 3.4 },
  Stop: {
    style: 'stop',
    color: '#FF0000',
    fill: 'M5 2.5h6A2.5 2.5 0 0 1 13.5 5v6a2.5 2.5 0 0 1-2.5 2.5H5A2.5 2.5 0 0 1 2.5 11V5A2.5 2.5 0 0 1 5 2.5z',
  },
  'No Transmission': {
    style: 'silent',
    color: '#000000',
    line: 'M8 2.2a5.8 5.8 0 1 0 0 11.6A5.8 5.8 0 0 0 8 2.2zM3.9 12.1l8.2-8.2',
    width: 2,
  },
  Overspeed: { style: 'overspeed', color: '#f28918', line: 'M2.8 8 8 2.8 13.2 8M2.8 13.4 8 8.2l5.2 5.2', width: 2.4 },
  Towed: { style: 'towed', color: '#ec268f', line: 'M8 1.6v4.2c2.6 0 4.3 1.7 4.3 4a4.3 4.3 0 0 1-8.6.2', width: 2.4 },
  Yet_to_transmit: { style: 'yet', color: '#7d410f', line: 'M2.6 8h.01M8 8h.01M13.4 8h.01', width: 3.4 },
  Online: {
    style: 'online',
    color: '#00E1BC',
    fill: 'M8 5.3a2.7 2.7 0 1 0 0 5.4 2.7 2.7 0 0 0 0-5.4z',
    line: 'M8 1.9a6.1 6.1 0 1 0 0 12.2A6.1 6.1 0 0 0 8 1.9z',
    width: 1.8,
  },
  StandBy: { style: 'standby', color: '#f4d642', line: 'M8 1.8v5.6M4.6 4.1a5.4 5.4 0 1 0 6.8 0', width: 2.4 },
  Good: { style: 'good', color: '#1eb15d', line: 'M2.6 8.6 6.4 12.2 13.4 4', width: 2.8 },
  Working: {
    style: 'working',
    color: '#1eb15d',
    fill: 'M8 1.6a3.1 3.1 0 1 1 0 6.2 3.1 3.1 0 0 1 0-6.2zM2.2 14.4c0-3.1 2.5-5.2 5.8-5.2s5.8 2.1 5.8 5.2z',
  },
  Out_Of_Zone: {
    style: 'outofzone',
    color: '#FF0000',
    line: 'M8.8 2.4H2.6v11.2h6.2M6.4 8h7.2M10.8 5.2 13.6 8l-2.8 2.8',
    width: 2.1,
  },
  Geofence: { style: 'geofence', color: '#1f5baa', line: 'M8 2 13.9 6.3 11.7 13.3H4.3L2.1 6.3z', width: 2.1 },
  DoorOpen: { style: 'dooropen', color: '#FF851B', fill: 'M5 1.6 11 3.6V14.4H5z', line: 'M1.8 14h12.4', width: 1.8 },
  HighTemp: {
    style: 'hightemp',
    color: '#FF0000',
    fill: 'M8 7.8a3.5 3.5 0 1 0 0 7 3.5 3.5 0 0 0 0-7z',
    line: 'M8 2.6v6',
    width: 3,
  },
  PowerFail: { style: 'powerfail', color: '#412525', fill: 'M9.6 1 3 9.2h4.2L6.4 15 13 6.8H8.8z' },
} satisfies Record<string, StatusLook>;

export type VehicleStatus = keyof typeof STATUS;

const UNKNOWN: StatusLook = { style: 'unknown', color: '#566a7c', line: 'M8 3v6M8 12.6v.01', width: 2.4 };

/** The look of a status. Unknown ones are grey. */
export const statusLook = (status: string | null | undefined): StatusLook =>
  lookUp<StatusLook>(STATUS, status) ?? UNKNOWN;

/** The colour of a towed vehicle on a map that shows only this one. */
export const TOWED_ALONE = '#c200b8';
