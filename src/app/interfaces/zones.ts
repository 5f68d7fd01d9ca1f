export type ZoneKind = 'geoFence' | 'freeForm' | 'road' | 'landMark';

export interface ZoneRecord {
  name: string;
  /**
   * Points are "latitude,longitude". A circle is its centre and the point east of it, joined by "|"; a landmark is one
   * point; areas and roads are lists, an area without its closing point.
   */
  latlng: string | string[];
  /** "Restricted", or any other value for a preferred zone. */
  Area?: string;
}

/** Keys are the zone's number, "-" and its `ZoneKind`: "12-freeForm". */
export type GeozoneCatalogue = Partial<Record<'Circle' | 'Freeform' | 'Road' | 'Landmark', Record<string, ZoneRecord>>>;

export interface ZoneAssociationRow {
  /** The zone's number, "-" and its group: "12-Freeform". */
  id: string;
  /** The group: "Freeform". */
  type: string;
  vin: string;
}

/** A work zone as the dashboard asks for it. */
export interface GeofenceZone {
  id: number | string;
  zone: string;
}
