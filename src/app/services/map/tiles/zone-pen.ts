import LineString from 'ol/geom/LineString';
import Polygon from 'ol/geom/Polygon';
import Draw from 'ol/interaction/Draw';
import Modify from 'ol/interaction/Modify';
import { pointText } from '../../../domain/zones';
import { areaLook } from './looks';
import { type TileMap, toPosition } from './tile-map';

/** Lets the user draw a zone, reshape what the shapes layer holds, and reads it back. */
export class ZonePen {
  private drawing?: Draw;
  private readonly reshaping: Modify;

  constructor(private readonly map: TileMap) {
    this.reshaping = new Modify({ source: map.shapes });
    map.addInteraction(this.reshaping);
  }

  /** Draws one shape, then lays itself down. */
  draw(type: 'Polygon' | 'LineString', color: string) {
    const drawing = new Draw({ type, source: this.map.shapes, style: areaLook(color) });
    this.drawing = drawing;
    // The double click that ends a shape must not reach the map, which would zoom.
    drawing.once('drawend', () => queueMicrotask(() => this.map.removeInteraction(drawing)));
    this.map.addInteraction(drawing);
  }

  stop() {
    if (this.drawing) this.map.removeInteraction(this.drawing);
    this.drawing = undefined;
  }
}

/** The points of the line or area that was added last, as texts. */
export function lastShape({ shapes }: TileMap): string[] {
  const shape = shapes
    .getFeatures()
    .map(feature => feature.getGeometry())
    .findLast(geometry => geometry instanceof Polygon || geometry instanceof LineString);
  const points = shape instanceof Polygon ? shape.getCoordinates()[0] : (shape?.getCoordinates() ?? []);
  return points.map(point => pointText(toPosition(point)));
}
