import type Feature from 'ol/Feature';
import type Geometry from 'ol/geom/Geometry';
import LineString from 'ol/geom/LineString';
import Polygon from 'ol/geom/Polygon';
import Draw from 'ol/interaction/Draw';
import Modify from 'ol/interaction/Modify';
import { pointText } from '../../../domain/zones';
import { areaLook } from './looks';
import { type TileMap, toPosition } from './tile-map';

/** Lets the user draw a zone on a map, and drag the corners of what is on the shapes layer. */
export class ZonePen {
  private drawing?: Draw;
  private drawn?: Feature;
  /** The unfinished shape. Its last corner follows the pointer. */
  sketch?: Geometry;
  private color = '';
  private changed = () => {};
  private readonly reshaping: Modify;

  constructor(private readonly map: TileMap) {
    this.reshaping = new Modify({ source: map.shapes });
    this.reshaping.on('modifyend', () => this.changed());
    map.addInteraction(this.reshaping);
    // an unfinished shape counts as well: the user may save without the double click that ends it
    map.on('click', () => {
      if (this.sketch) this.changed();
    });
  }

  /** Lets the user draw one shape, which replaces all others. */
  draw(type: 'Polygon' | 'LineString', color: string, changed = () => {}) {
    this.stop();
    this.reshaping.setActive(true);
    this.changed = changed;
    this.color = color;
    const { shapes } = this.map;
    const drawing = new Draw({ type, source: shapes, style: () => areaLook(this.color) });
    this.drawing = drawing;
    drawing.on('drawstart', ({ feature }) => (this.sketch = feature.getGeometry()));
    drawing.once('drawend', ({ feature }) => {
      this.sketch = undefined;
      shapes.clear();
      this.drawn = feature;
      this.colour(this.color);
      // not at once: without the drawing interaction, the double click that ends the shape would also zoom the map
      queueMicrotask(() => {
        this.map.removeInteraction(drawing);
        changed();
      });
    });
    this.map.addInteraction(drawing);
  }

  /** Sets the colour of the shape that is being drawn, or was drawn. */
  colour(color: string) {
    this.color = color;
    this.drawn?.setStyle(areaLook(color));
  }

  stop() {
    if (this.drawing) this.map.removeInteraction(this.drawing);
    this.drawing = this.drawn = this.sketch = undefined;
    this.reshaping.setActive(false);
  }
}

/** The points of the line or area that is being drawn, or was added last, as texts. */
export function lastShape({ shapes }: TileMap, sketch?: Geometry): string[] {
  const shape = [...shapes.getFeatures().map(feature => feature.getGeometry()), sketch].findLast(
    geometry => geometry instanceof Polygon || geometry instanceof LineString,
  );
  const points = shape instanceof Polygon ? shape.getCoordinates()[0] : (shape?.getCoordinates() ?? []);
  return points.map(point => pointText(toPosition(point))).filter((point, i, all) => point !== all[i - 1]);
}
