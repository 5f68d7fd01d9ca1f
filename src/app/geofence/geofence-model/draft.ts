import { lookUp } from '../../domain/look-up';
import { isRecord, parsed } from '../../domain/reply';
import { circleText, eastOf, readCircle, readPoint } from '../../domain/zones';
import type { Position } from '../../domain/place';
import { type GeofenceZone, type ZoneGroup, type ZoneKind, zoneId } from '../../interfaces/zones';

export const SHAPES: readonly ZoneGroup[] = ['Circle', 'Freeform', 'Road', 'Landmark'];
export type Shape = ZoneGroup;
export const ZONE_TYPES = ['Preferred', 'Restricted'] as const;

/** A zone while it is edited. Its limits are texts, as they were typed. */
export interface ZoneDraft {
  name: string;
  type: (typeof ZONE_TYPES)[number];
  shape: Shape;
  /** The radius of a circle, in metres. */
  range: number;
  /**
   * The shape as the server expects it: a text for circles and landmarks, a list of points for areas and roads. Empty
   * while nothing is drawn.
   */
  place: string | readonly string[];
  speed: string;
  height: string;
  start: string;
  end: string;
}

const USUAL_RANGE = 500;
export const isDrawn = (shape: Shape) => shape === 'Freeform' || shape === 'Road';
export const nothingOf = (shape: Shape) => (isDrawn(shape) ? [] : '');
export const circleAt = (centre: Position, metres: number) => circleText(centre, eastOf(centre, metres));

const KINDS: Record<ZoneKind, Shape> = { geoFence: 'Circle', freeForm: 'Freeform', road: 'Road', landMark: 'Landmark' };
/** The shape of a saved zone; undefined if its type is not known. */
export const shapeOf = ({ type }: Pick<GeofenceZone, 'type'>) => lookUp(KINDS, type);

export const newDraft = (shape: Shape, centre: Position): ZoneDraft => ({
  name: '',
  type: 'Preferred',
  shape,
  range: USUAL_RANGE,
  place: shape === 'Circle' ? circleAt(centre, USUAL_RANGE) : nothingOf(shape),
  speed: '',
  height: '',
  start: '',
  end: '',
});

/** The draft of a saved zone. */
export function draftOf(zone: GeofenceZone): ZoneDraft {
  const known = shapeOf(zone);
  const shape = known ?? 'Circle';
  return {
    name: zone.zone,
    type: zone.area === 'Restricted' ? 'Restricted' : 'Preferred',
    shape,
    range: (shape === 'Circle' && readCircle(zone.latlng)?.radius) || USUAL_RANGE,
    place: known ? placeOf(known, zone) : '',
    ...limitsOf(zone.status),
  };
}

/** The geometry of a saved zone, or nothing if it can't be read: the map is then empty. */
function placeOf(shape: Shape, zone: GeofenceZone) {
  if (isDrawn(shape)) return corners(zone);
  const found = shape === 'Circle' ? readCircle(zone.latlng) : readPoint(zone.latlng);
  return found ? zone.latlng! : '';
}

/** The corners of an area. Some servers repeat the first corner at the end, or add an empty one. */
function corners({ type, latlngs }: GeofenceZone): readonly string[] {
  const points = (Array.isArray(latlngs) ? latlngs : []).filter(readPoint);
  return type === 'freeForm' && points.length > 3 && points[0] === points.at(-1) ? points.slice(0, -1) : points;
}

type Limits = Pick<ZoneDraft, 'speed' | 'height' | 'start' | 'end'>;

function limitsOf(status: string | null | undefined): Limits {
  const limits = parsed<unknown>(status, null);
  const read = (name: string) => String((isRecord(limits) && limits[name]) || '');
  const [start = '', end = ''] = read('timePeriod').split('-');
  return { speed: read('speed'), height: read('height'), start, end };
}

/**
 * The limits as a JSON text. If the user has not changed them, they are sent back as they came, even if they can't be
 * read.
 */
export function limitsText({ speed, height, start, end }: Limits, before?: string | null): string {
  const limits = { speed, height, start, end };
  const old = before && limitsOf(before);
  if (old && JSON.stringify(old) === JSON.stringify(limits)) return before;
  const timePeriod = start && end && `${start}-${end}`;
  return JSON.stringify({ ...(speed && { speed }), ...(height && { height }), ...(timePeriod && { timePeriod }) });
}

/**
 * The server's words for each shape when a zone is added. For a changed area, one of them is spelt with another letter.
 */
const WIRE: Record<Shape, { zoneType: string; shape: string; changed?: string }> = {
  Circle: { zoneType: 'geoZone', shape: 'Circle' },
  Freeform: { zoneType: 'freeform', shape: 'freeForm', changed: 'freeform' },
  Road: { zoneType: 'road', shape: 'road' },
  Landmark: { zoneType: 'landMark', shape: 'landMark' },
};

const WHO = ['userID', 'companyID', 'branchID'];
const ADDED = ['type', 'latLng', 'zoneType', 'shape', 'name', ...WHO, 'status'];
const CHANGED = ['type', 'latLng', 'id', 'name', ...WHO, 'status', 'macIp', 'zoneType', 'shape'];
/** The fields of each request, in the order in which the server writes them into its log. */
const FIELDS: Record<Shape, { add: string[]; edit: string[] }> = {
  Circle: {
    add: ADDED,
    edit: ['type', 'latLng', 'shape', 'zoneType', 'status', 'name', 'userID', 'id', 'companyID', 'branchID', 'macIp'],
  },
  Freeform: { add: ADDED, edit: CHANGED },
  Road: { add: ADDED, edit: CHANGED },
  Landmark: {
    add: ['type', 'zoneType', 'shape', 'name', ...WHO, 'status', 'description', 'latLng'],
    edit: ['type', 'latLng', 'zoneType', 'shape', 'name', 'id', ...WHO, 'status', 'description', 'macIp'],
  },
};

/** The request that saves a new zone or, with `zone`, a change of that one. */
export function zoneRequest(draft: ZoneDraft, who: { user: string; company: string }, zone?: GeofenceZone) {
  const { shape, changed = shape, zoneType } = WIRE[draft.shape];
  const values: Record<string, string> = {
    type: draft.type,
    name: draft.name.trim(),
    zoneType,
    shape: zone ? changed : shape,
    latLng: typeof draft.place === 'string' ? draft.place : JSON.stringify(draft.place),
    status: limitsText(draft, zone?.status),
    userID: who.user,
    companyID: who.company,
    branchID: who.company,
    id: zone ? zoneId(zone) : '',
    description: '',
    macIp: '',
  };
  return Object.fromEntries(FIELDS[draft.shape][zone ? 'edit' : 'add'].map(field => [field, values[field]]));
}

/** Whether only one end of the hours was entered. */
export const hoursFault = ({ start, end }: Limits) => !start !== !end;
