import { tipOf } from '../../../domain/marker/marker';

/** The platform stands a picture on the middle of its foot; one that points elsewhere has to say so. */
export function iconOf(url: string): string | google.maps.Icon {
  const tip = tipOf(url);
  return tip ? { url, anchor: new google.maps.Point(tip.x, tip.y) } : url;
}
