import { getLiveTrackIcon } from '../../../domain/marker/marker';
import type { Position } from '../../../domain/place';
import { statusLook } from '../../../domain/status';
import { readPoint } from '../../../domain/zones';
import type { BusStopRecord } from '../../../interfaces/school';
import type { ClusterMarkerData } from '../../../services/map/map-adapter';

/** Each stop as a bus below its name. One without a position has no pin. */
export const pinsOf = (stops: readonly BusStopRecord[]): ClusterMarkerData[] =>
  stops.flatMap(({ stopPointId, stopName, arrivalTime, latlng }) => {
    const at = readPoint(latlng);
    if (!at) return [];
    const img = getLiveTrackIcon(statusLook('Running').color, 'BUS', { label: stopName });
    const told = { plateNo: stopName, status: 'stop', timeStamp: '', data: `${stopName}\n${arrivalTime}` };
    return [{ ...at, ...told, img, vin: String(stopPointId) }];
  });

/** The lines from each stop to the next. Where one has no position, the way has a gap. */
export const linesOf = (stops: readonly BusStopRecord[]): [Position, Position][] =>
  stops.slice(1).flatMap((stop, i) => {
    const from = readPoint(stops[i].latlng);
    const to = readPoint(stop.latlng);
    return from && to ? [[from, to]] : [];
  });
