import { NO_FIX, type Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ClusterMarkerData } from '../map/map-adapter';

export const positionOf = ({ latitude = 0, longitude = 0 }: LiveVehicleRecord): Position => ({
  lat: latitude,
  lng: NO_FIX.includes(longitude) ? 0 : longitude,
});

/** A vehicle for a map's groups. Its picture is made only when the map shows it as a single marker. */
export class VehicleMarker implements ClusterMarkerData {
  readonly vin: string;
  readonly lat: number;
  readonly lng: number;

  constructor(
    readonly data: LiveVehicleRecord,
    private readonly picture: (vehicle: LiveVehicleRecord) => string,
    readonly alone = false,
  ) {
    this.vin = data.vin;
    ({ lat: this.lat, lng: this.lng } = positionOf(data));
  }

  get img() {
    return this.picture(this.data);
  }
  get plateNo() {
    return this.data.plateNo;
  }
  get status() {
    return this.data.status;
  }
  get timeStamp() {
    return this.data.timeStamp;
  }
}
