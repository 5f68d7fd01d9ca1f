import type { LiveVehicleRecord } from '../../interfaces/live';

/** A vehicle's live record: a car that drives through Riyadh, unless a test says otherwise. */
export const vehicle = (vin: string, more: Partial<LiveVehicleRecord> = {}): LiveVehicleRecord => ({
  vin,
  plateNo: `ABC ${vin}`,
  icon: 'CAR',
  status: 'Running',
  speed: 40,
  latitude: 24.7,
  longitude: 46.7,
  location: 'Depot',
  timeStamp: '2026-10-20 10:42:05',
  ...more,
});
