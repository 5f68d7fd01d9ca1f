import { tipOf } from '../../../domain/marker/marker';

/** Google Maps puts the middle of a picture's lower edge on the place. If its tip is elsewhere, it needs an anchor. */
export function iconOf(url: string): string | google.maps.Icon {
  const tip = tipOf(url);
  return tip ? { url, anchor: new google.maps.Point(tip.x, tip.y) } : url;
}
