import { getLiveTrackIcon } from '../../../domain/marker/marker';
import type { Position } from '../../../domain/place';
import { statusLook } from '../../../domain/status';
import { readPoint } from '../../../domain/zones';
import type { BusStopRecord } from '../../../interfaces/school';
import type { ClusterMarkerData } from '../../../services/map/map-adapter';

/** A marker for each stop, with its name. Stops without a position have none. */
export const pinsOf = (stops: readonly BusStopRecord[]): ClusterMarkerData[] =>
  stops.flatMap(({ stopPointId, stopName, arrivalTime, latlng }) => {
    const at = readPoint(latlng);
    if (!at) return [];
    const img = getLiveTrackIcon(statusLook('Running').color, 'BUS', { label: stopName });
    const told = { plateNo: stopName, status: 'stop', timeStamp: '', data: `${stopName}\n${arrivalTime}` };
    return [{ ...at, ...told, img, vin: String(stopPointId) }];
  });

/** The lines from each stop to the next one. There is no line to or from a stop without a position. */
export const linesOf = (stops: readonly BusStopRecord[]): [Position, Position][] =>
  stops.slice(1).flatMap((stop, i) => {
    const from = readPoint(stops[i].latlng);
    const to = readPoint(stop.latlng);
    return from && to ? [[from, to]] : [];
  });
