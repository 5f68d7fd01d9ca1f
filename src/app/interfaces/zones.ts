/** The shape of a zone: circle, area, road or landmark. */
export type ZoneKind = 'geoFence' | 'freeForm' | 'road' | 'landMark';

/** The groups of the zone catalogue, each with its shape. */
export const ZONE_KINDS = { Circle: 'geoFence', Freeform: 'freeForm', Road: 'road', Landmark: 'landMark' } as const;
export type ZoneGroup = keyof typeof ZONE_KINDS;

export interface ZoneRecord {
  name: string;
  /**
   * Points are "latitude,longitude". A circle has its centre and a point on its eastern edge, joined by "|"; a landmark
   * has one point. Areas and roads are lists of points. An area does not repeat its first point at the end.
   */
  latlng: string | string[];
  /** "Restricted", or any other value for a preferred zone. */
  Area?: string;
}

/** Keys are the zone's number, "-" and its `ZoneKind`: "12-freeForm". */
export type GeozoneCatalogue = Partial<Record<ZoneGroup, Record<string, ZoneRecord>>>;

/** A row of the zone list. A zone with several vehicles may have several. */
export interface GeofenceZone {
  id: number | string;
  zone: string;
  /** A `ZoneKind`. */
  type?: string;
  /** "Restricted", or any other value for a preferred zone. */
  area?: string;
  /** The geometry of circles and landmarks, as in `ZoneRecord`. */
  latlng?: string | null;
  /** The points of areas and roads. */
  latlngs?: string[] | null;
  /** Its limits as JSON text: speed, height and hours. */
  status?: string | null;
  /** Ids of its vehicles, joined by ","; "---" for none. */
  vins?: string | null;
  /** One of its vehicles; "---" for none. */
  Vin?: string | null;
  /** The number by which links refer to this zone. */
  Status?: number | string;
  vin?: string | null;
}

/** The number of a zone, whatever a row writes behind it: "12-Circle" is zone 12. */
export const zoneId = ({ id }: { id: number | string }) => String(id).split('-')[0];

/**
 * The alerts for a vehicle in a zone: for what, to whom and when. Switches are "true" or "false"; "" stands for what is
 * not set.
 */
export interface ZoneAlerts {
  status: string;
  onEnter: string;
  onLeave: string;
  /** A mask of week days. */
  alertDay: number | string;
  /** "06:01_23:59" or "0:00_23:59" */
  alertTime: string;
  validFor: string;
  /** The date on which its alerts end. */
  validityExp: string;
  mobileNumber: string;
  mobileNumber1: string;
  smsThrough: string;
  smsThrough1: string;
  emailAddress: string;
  emailAddress1: string;
  throughEmail: string;
  throughEmail1: string;
}

/** A vehicle's link to a zone. */
export interface ZoneAssociationRow extends Partial<ZoneAlerts> {
  /** The zone's number, "-" and its group: "12-Freeform". */
  id: string;
  /** The group: "Freeform". */
  type: string;
  vin: string;
}

export interface ZoneAssociationRequest {
  vin: string;
  /** The `Status` of each zone. */
  geoIds: readonly (number | string)[];
  operation: 'association' | 'disassociation';
}
