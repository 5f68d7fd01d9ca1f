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
