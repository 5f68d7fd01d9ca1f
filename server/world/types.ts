import type { ProductMode } from '../../src/app/interfaces/login';
import type { Activity, Life } from './fleet/life';

export type CompanyMode = Extract<ProductMode, 'RIR' | 'VAV' | 'DRAVO' | 'ZOV'>;

export interface Company {
  id: string;
  mode: CompanyMode;
  vehicles: readonly Asset[];
}

/** Whatever carries a device: a vehicle, a worker, a generator, a cash machine. */
export interface Asset {
  vin: string;
  /** "KHB 1207@,@ك هـ ب 1207" */
  plateNo: string;
  icon: string;
  /** Group names, outer first, joined by ","; empty for none. */
  group: string;
  /** Of the device, as `model` and `imeiNo`. */
  make: string;
  model: string;
  imeiNo: string;
  operatorName: string;
  /** Its earlier drivers, each with his id and the moment when he left it. */
  formerly?: readonly { driver: string; name: string; until: Date }[];
  /** Until when its device's service is paid, where somebody has decided that. */
  expires?: string;
  /** Its number in the company, from 0. */
  index: number;
  company: string;
  mode: CompanyMode;
  /** A worker's trade. */
  vehicleModel?: string;
  /** A worker's zones: "61#North Park", joined by ",". */
  workZone?: string;
  /** A generator's kVA. */
  capacity?: number;
  /** What only the simulation needs to know. */
  life: Life;
}

/** What an asset did for a while. */
export interface DaySegment {
  doing: Activity;
  /** Seconds of the day, 0 to 86400. */
  from: number;
  to: number;
  metres: number;
  /** Address of its start. */
  place: string;
}

export interface AssetDay {
  /** "2026-10-20" */
  date: string;
  segments: readonly DaySegment[];
}

export type Top5Mode = 'overSpeed' | 'unUsedAsset' | 'engineHrs' | 'odometer' | 'powerFail' | 'doorCount';
export type DistributionMode = 'odometerSummary' | 'speedometerSummary' | 'unUsedAssetSummary';
