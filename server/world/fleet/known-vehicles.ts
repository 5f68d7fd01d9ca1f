/*
 * The vehicles of the demo fleet with given values for the test day and the day before. The tests name many of these
 * values; the others are there so that every chart, list and card has something to show on that day.
 */
import type { Activity, DiaryEntry, Given, Life } from './life';
import type { Uv } from '../streets/plan';

export interface KnownVehicle {
  plate: string;
  icon: string;
  group: string;
  driver?: string;
  imei?: string;
  /** The odometer at the test moment, in kilometres. */
  odometer?: number;
  now?: KnownState;
  /** Given values for some days, which are counted from the test day. */
  given?: Record<number, Given>;
  diary?: Record<number, readonly DiaryEntry[]>;
  /** Set if the vehicle has been standing for weeks. */
  parked?: true;
  limit?: number;
  engineTotal?: Life['engineTotal'];
}

export interface KnownState {
  activity: Activity;
  speed?: number;
  at: Uv;
  /** The time of the last report. */
  clock: string;
  /** The engine's running time since midnight. */
  hours?: string;
  /** The kilometres since midnight. */
  km: number;
  silent?: true;
}

const HAUL: readonly DiaryEntry[] = [
  ['00:00:00', 'drive', 1.1],
  ['00:01:11', 'stop'],
  ['04:01:18', 'drive', 74],
  ['06:23:42', 'idle'],
  ['06:32:30', 'drive', 21.6],
  ['07:05:33', 'speed', 4.4],
  ['07:07:33', 'drive', 58.2],
  ['09:42:40', 'idle'],
  ['10:04:10', 'drive', 23.4],
  ['10:41:12', 'speed', 2.108],
];
/** Together: 7:38:25 driving, 0:11:17 driving too fast, 1:46:08 idling, 14:24:10 standing, and 412.6 km. */
const HAUL_BEFORE: readonly DiaryEntry[] = [
  ['00:00:00', 'drive', 1.1],
  ['00:01:20', 'stop'],
  ['05:53:48', 'drive', 61.5],
  ['07:02:10', 'speed', 9.2],
  ['07:06:10', 'drive', 22],
  ['07:31:00', 'idle'],
  ['08:05:20', 'drive', 74.9],
  ['09:33:48', 'stop'],
  ['11:37:05', 'drive', 58.2],
  ['12:44:30', 'speed', 8.1],
  ['12:48:10', 'drive', 19],
  ['13:09:40', 'idle'],
  ['13:52:28', 'drive', 70.4],
  ['15:16:00', 'stop'],
  ['20:52:23', 'drive', 46.2],
  ['21:46:00', 'speed', 7.9],
  ['21:49:37', 'drive', 12],
  ['22:04:00', 'idle'],
  ['22:33:00', 'stop'],
  ['23:25:02', 'drive', 22.1],
];
const ROUND: readonly DiaryEntry[] = [
  ['00:00:00', 'drive', 58],
  ['01:27:55', 'stop'],
  ['06:58:00', 'drive', 4.1],
  ['07:05:12', 'speed', 2.6],
  ['07:06:24', 'drive', 36.8],
  ['08:20:30', 'idle'],
  ['08:41:00', 'drive', 63.1],
  ['10:40:45', 'drive', 1.6],
];
/** Together: 7:02 driving, 1:46 idling, 0:48 towed. The crane works for 2:18 while the vehicle stands. */
const ROUND_BEFORE: readonly DiaryEntry[] = [
  ['00:00:00', 'drive', 30.4],
  ['00:32:00', 'stop'],
  ['06:40:00', 'drive', 118],
  ['08:50:00', 'idle'],
  ['09:36:00', 'drive', 96.6],
  ['11:22:00', 'stop'],
  ['15:30:00', 'tow', 9],
  ['16:18:00', 'stop'],
  ['18:32:00', 'drive', 84],
  ['20:06:00', 'idle'],
  ['21:06:00', 'stop'],
  ['23:00:00', 'drive', 74],
];

const NIGHT = 'Riyadh North,Night shift';
export const KNOWN: readonly KnownVehicle[] = [
  {
    plate: 'KHB 1207',
    icon: 'TRUCK',
    group: NIGHT,
    driver: 'Driver 014',
    imei: '865259216494020',
    odometer: 212840.3,
    now: { activity: 'speed', speed: 138, at: [-0.9, 5.1], clock: '10:42:07', hours: '06:42', km: 0 },
    diary: { '-1': HAUL_BEFORE, 0: HAUL },
    given: {
      0: {
        alerts: [
          ['04:01:18', 'ENGINESTATUS', 'ENGINESTATUS ON'],
          ['07:05:33', 'OVERSPEED'],
          ['08:30:05', 'SEATBELT'],
          ['09:52:40', 'IDLE'],
          ['10:41:12', 'OVERSPEED'],
        ],
      },
    },
  },
  {
    plate: 'RSD 4821',
    icon: 'SMALL TRUCK',
    group: 'Riyadh North',
    odometer: 148204.7,
    now: { activity: 'drive', speed: 72, at: [0, -1.4], clock: '10:42:05', hours: '05:12', km: 0 },
    diary: { '-1': ROUND_BEFORE, 0: ROUND },
    given: {
      '-1': { engine: 11.1 * 3600 },
      0: {
        alerts: [
          ['06:58:00', 'ENGINESTATUS', 'ENGINESTATUS ON'],
          ['07:05:12', 'OVERSPEED'],
          ['08:30:30', 'IDLE'],
          ['09:52:18', 'GEOFENCE OUT', 'City Centre'],
          ['10:17:44', 'HARSHBRAKING'],
        ],
      },
    },
  },
  {
    plate: 'LBA 7754',
    icon: 'CAR',
    group: 'Riyadh East',
    odometer: 87432,
    now: { activity: 'idle', at: [8.8, -5.1], clock: '10:42:01', hours: '03:58', km: 88 },
  },
  {
    plate: 'HSD 6612',
    icon: 'TRUCK',
    group: 'Riyadh East',
    odometer: 264077.5,
    now: { activity: 'stop', at: [11.943, -25.8], clock: '10:39:30', hours: '02:05', km: 64 },
  },
  {
    plate: 'BKR 9043',
    icon: 'BUS',
    group: 'Al Kharj',
    odometer: 301556.1,
    now: { activity: 'stop', at: [15.43, -38], clock: '06:15:48', hours: '00:45', km: 34, silent: true },
    given: { '-1': { powerFails: 6 } },
  },
  {
    plate: 'TND 3390',
    icon: 'SMALL TRUCK',
    group: NIGHT,
    odometer: 96315.8,
    now: { activity: 'tow', at: [10.2, -4.2], clock: '10:41:52', hours: '01:20', km: 41 },
    given: { '-1': { powerFails: 4 } },
  },
  {
    plate: 'NRK 2086',
    icon: 'CAR',
    group: 'Riyadh North',
    odometer: 73918.2,
    now: { activity: 'drive', speed: 54, at: [4.6, 3.9], clock: '10:42:06', hours: '04:31', km: 118 },
  },
  {
    plate: 'ZUL 5178',
    icon: 'SMALL TRUCK',
    group: 'Riyadh East',
    driver: 'Driver 023',
    odometer: 55690.412,
    now: { activity: 'drive', speed: 88, at: [11, 5.1], clock: '10:42:04', km: 132 },
    given: { '-1': { km: 490, engine: 10.4 * 3600 } },
    engineTotal: [4218.5, 4280],
  },
  {
    plate: 'XLD 8816',
    icon: 'TRUCK',
    group: 'Al Kharj',
    now: { activity: 'speed', speed: 127, at: [0, 10.4], clock: '10:42:03', km: 112 },
    given: { '-1': { rush: [126, 640] } },
  },
  {
    plate: 'SRB 2471',
    icon: 'TRUCK',
    group: 'Al Kharj',
    now: { activity: 'stop', at: [-4.7, -7.5], clock: '10:40:10', km: 71 },
    given: { '-1': { rush: [121, 590] } },
  },
  {
    plate: 'VTK 5902',
    icon: 'SMALL TRUCK',
    group: 'Riyadh North',
    limit: 90,
    now: { activity: 'tow', at: [3.7, -12.4], clock: '10:41:40', km: 46 },
    given: { '-1': { rush: [98, 560] } },
  },
  {
    plate: 'ANE 6006',
    icon: 'BUS',
    group: 'Al Kharj',
    now: { activity: 'stop', at: [9.7, -18.5], clock: '08:02:31', km: 28, silent: true },
  },
  {
    plate: 'NBE 8440',
    icon: 'CAR',
    group: 'Riyadh East',
    now: { activity: 'idle', at: [9.9, 1.9], clock: '10:41:58', km: 57 },
    given: { '-1': { doors: 48 } },
  },
  { plate: 'GAN 6350', icon: 'CAR', group: 'Riyadh North', given: { '-1': { rush: [143, 720] } } },
  { plate: 'KVK 8816', icon: 'TRUCK', group: 'Long haul', given: { '-1': { km: 574, engine: 14.6 * 3600 } } },
  { plate: 'BSN 6787', icon: 'TRUCK', group: 'Long haul', given: { '-1': { km: 612, engine: 13.9 * 3600 } } },
  { plate: 'RVK 5075', icon: 'TANKER', group: 'Long haul', given: { '-1': { km: 533, engine: 10.8 * 3600 } } },
  { plate: 'HGV 7321', icon: 'BUS', group: 'Riyadh East', given: { '-1': { km: 462, engine: 9.6 * 3600, doors: 44 } } },
  { plate: 'ENL 2256', icon: 'CRANE', group: '', given: { '-1': { engine: 11.8 * 3600 } } },
  {
    plate: 'NUK 2002',
    icon: 'CAR',
    group: 'Al Kharj',
    driver: 'Driver 441',
    imei: '865236178283439',
    odometer: 19556,
    given: { '-1': { engine: 12.2 * 3600 } },
  },
  { plate: 'BKZ 5122', icon: 'PICKUP', group: 'Industrial City', parked: true },
  { plate: 'SHR 2576', icon: 'CAR', group: 'Riyadh East', parked: true },
  {
    plate: 'HRV 1123',
    icon: 'CAR',
    group: 'Industrial City',
    driver: 'Driver 037',
    imei: '865235106221004',
    parked: true,
  },
  {
    plate: 'LAT 3703',
    icon: 'TANKER',
    group: 'Riyadh East',
    driver: 'Driver 122',
    imei: '865289654978294',
    odometer: 230589,
    parked: true,
  },
  { plate: 'BBZ 5721', icon: 'DUMPER', group: 'Al Kharj', parked: true },
  { plate: 'NDK 1766', icon: 'SMALL TRUCK', group: 'Industrial City', driver: 'Driver 111', odometer: 141431 },
  {
    plate: 'DRJ 5230',
    icon: 'TANKER',
    group: 'Riyadh East',
    driver: 'Driver 153',
    imei: '865299164338875',
    odometer: 28283,
  },
  {
    plate: 'RXD 8822',
    icon: 'LOADER',
    group: 'Long haul',
    driver: 'Driver 312',
    imei: '865272236143308',
    odometer: 157465,
  },
  { plate: 'GSN 6484', icon: 'SMALL TRUCK', group: 'Long haul', driver: 'Driver 420', imei: '865200812690379' },
  { plate: 'ERU 1445', icon: 'TANKER', group: 'Long haul', driver: 'Driver 412', imei: '865273471019091' },
  { plate: 'VLG 1989', icon: 'SMALL TRUCK', group: 'Al Kharj', driver: 'Driver 369', imei: '865229404840548' },
  {
    plate: 'SNK 4712',
    icon: 'CAR',
    group: 'Riyadh East',
    driver: 'Driver 338',
    imei: '865209760308172',
    odometer: 291073,
  },
  { plate: 'ANB 5606', icon: 'TANKER', group: 'Riyadh East', driver: '', imei: '865282685961364', odometer: 182944 },
  {
    plate: 'RLR 3279',
    icon: 'SMALL TRUCK',
    group: 'Industrial City',
    driver: 'Driver 019',
    imei: '865298466935427',
    odometer: 139874,
  },
  {
    plate: 'AJS 4013',
    icon: 'SMALL TRUCK',
    group: 'Long haul',
    driver: 'Driver 372',
    imei: '865264237987203',
    odometer: 182046,
  },
  {
    plate: 'JAD 9017',
    icon: 'CAR',
    group: 'Riyadh North',
    driver: 'Driver 138',
    imei: '865245202125329',
    odometer: 237165,
  },
  { plate: 'VDR 8243', icon: 'TANKER', group: 'Riyadh East', driver: '', imei: '865227412642096', odometer: 233744 },
];
