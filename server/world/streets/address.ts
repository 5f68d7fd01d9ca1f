import { spotNear, stretches, type RoadSpot } from './network';
import { DISTRICTS, toGrid, LANDMARKS, type Uv } from './plan';

const districts = DISTRICTS.map(([name, lat, lng]) => ({ name, at: toGrid(lat, lng) }));
const NEAR_KM = 0.35;
const OUTSKIRTS_KM = 6;

/** The squared distance on the grid. The real one would take longer, and this runs for each report. */
const apart = (a: Uv, b: Uv) => (a[0] - b[0]) ** 2 + (a[1] - b[1]) ** 2;

/** The road and the district as text. Outside of the city, the road and the distance from the city. */
function words(road: string, at: Uv): string {
  for (const [name, place] of LANDMARKS) if (apart(place, at) < NEAR_KM ** 2) return name;
  let nearest = districts[0];
  let least = Infinity;
  for (const district of districts) {
    const away = apart(district.at, at);
    if (away < least) [least, nearest] = [away, district];
  }
  return least < OUTSKIRTS_KM ** 2 ? `${road}, ${nearest.name}` : `${road}, km ${Math.round(Math.hypot(...at))}`;
}

export const streetAddress = ({ stretch }: RoadSpot, at: Uv): string => words(stretches[stretch].road.name, at);

export function addressAt(lat: number, lng: number): string {
  const at = toGrid(lat, lng);
  return streetAddress(spotNear(at), at);
}
