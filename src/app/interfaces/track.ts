/** One point of a vehicle's track, as the server sends it. */
export interface TrackPoint {
  /** Latitude and longitude are 0 where the device had no position. */
  latitude: number;
  longitude: number;
  /** "2026-10-20 04:01:18 AM" */
  timeStamp: string;
  speed: number;
  /** Metres since the point before. */
  odometer: number;
  vehicleStatus: string;
}

export interface TrackReply {
  /** Oldest first. */
  routeGeometry: TrackPoint[];
}
