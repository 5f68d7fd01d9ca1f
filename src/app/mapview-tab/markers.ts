import { NO_FIX } from '../domain/place';
import type { LiveVehicleRecord } from '../interfaces/live';

/** Whether the vehicle can be shown on the map. */
export const isDrawable = ({ status, latitude }: LiveVehicleRecord) =>
  !!status && status !== 'Yet_to_transmit' && !!latitude && !NO_FIX.includes(latitude);
