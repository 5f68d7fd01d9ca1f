export interface NearbyPlace {
  geometry: { location: { lat: number; lng: number } };
  name: string;
  place_id: string;
  vicinity: string;
  opening_hours?: { open_now?: boolean } | null;
}

export interface NearbyPlaceReply {
  status: string;
  results: NearbyPlace[];
}

export interface PlaceDetailsReply {
  status: string;
  result?: { formatted_phone_number?: string };
}

/** For each kind of place, the last ones that were found around a vehicle, and the vehicle's position then. */
export type NearbyPlaceCache = Record<string, [FoundPlaces]>;

interface FoundPlaces {
  /** "24.7114,46.6744" */
  prevLatlng: string;
  status: string | null;
  results: NearbyPlace[] | null;
  /** Whether the search was answered. */
  updater: boolean;
}
