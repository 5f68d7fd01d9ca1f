import type { OpenMap } from '../../components/map/map-view';
import type { Position } from '../../domain/place';
import { readCircle, readPoint } from '../../domain/zones';
import { type DrawingStep, LAYER, ZONE_PIN } from '../../services/map/map-adapter';
import { isDrawn, type ZoneDraft } from './draft';

/** With this marker id, the map service does not move the view. */
const PIN = 'addGeoZone';

/** Shows a zone's draft on the map, and reads the corners that the user draws. */
export class ZoneCanvas {
  /** The corners of another outline that the user has begun to draw. Empty until they are enough for one. */
  other: readonly string[] = [];

  constructor(
    private readonly open: OpenMap,
    private readonly drawn: (corners: readonly string[], finished: boolean) => void,
    private readonly told: (step: DrawingStep) => void,
  ) {}

  /** Begins with a draft, and fits it into the view. */
  begin(draft: ZoneDraft) {
    const { service, map } = this.open;
    this.show(draft);
    const points = isDrawn(draft.shape) ? [draft.place].flat().flatMap(text => readPoint(text) ?? []) : [];
    if (points.length) {
      const outline = draft.shape === 'Freeform' ? [...points, points[0]] : points;
      service.setRoadLineString(
        map,
        outline.map(({ lat, lng }) => ({ latitude: lat, longitude: lng })),
      );
    } else if (draft.shape === 'Landmark') service.setCenter(map, readPoint(draft.place));
    else service.fitBounds(map, LAYER.shapes);
  }

  /** Shows a circle or a landmark in its place. For an area or a road, clears the map and lets the user draw. */
  show({ shape, place, type, range }: ZoneDraft) {
    const { service, map } = this.open;
    this.other = [];
    service.clearLayers(map, [LAYER.points, LAYER.shapes]);
    service.polyLineClear(map);
    if (isDrawn(shape)) {
      const geometry = shape === 'Freeform' ? 'Polygon' : 'LineString';
      const changed = (finished: boolean) => this.drawn(this.read(geometry), finished);
      const told = (step: DrawingStep) => {
        this.other = step === 'finished' ? [] : enough(geometry, service.getSketch(map));
        this.told(step);
      };
      service.setToPolygon(map, geometry, type, changed, told);
      return;
    }
    const centre = shape === 'Circle' ? readCircle(place)?.centre : readPoint(place);
    if (!centre) return;
    this.pin(centre);
    if (shape === 'Circle') service.createCircle(map, centre, range, type);
  }

  /** Marks a place that was found by a search. */
  pin = (at: Position) => this.open.service.addMarker(this.open.map, at, PIN, ZONE_PIN);
  unpin = () => this.open.service.clearLayers(this.open.map, [LAYER.points]);
  look = (at: Position) => this.open.service.setCenter(this.open.map, at);
  resize = (metres: number) => this.open.service.setCircleRadius(metres);
  colour = (type: ZoneDraft['type']) => this.open.service.setZoneType(this.open.map, type);

  private read(geometry: 'Polygon' | 'LineString'): readonly string[] {
    const { service, map } = this.open;
    return enough(
      geometry,
      geometry === 'Polygon' ? service.getPolygonCoordinates(map) : service.getRoadFromCoordinate(map),
    );
  }
}

/** The corners, if they are enough for a shape. */
const enough = (geometry: 'Polygon' | 'LineString', corners: readonly string[] = []) =>
  corners.length >= (geometry === 'Polygon' ? 3 : 2) ? corners : [];
