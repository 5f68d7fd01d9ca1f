import type Feature from 'ol/Feature';
import type Geometry from 'ol/geom/Geometry';
import LineString from 'ol/geom/LineString';
import Polygon from 'ol/geom/Polygon';
import Draw from 'ol/interaction/Draw';
import Modify from 'ol/interaction/Modify';
import { pointText } from '../../../domain/zones';
import type { DrawingStep } from '../map-adapter';
import { areaLook } from './looks';
import { type TileMap, toPosition } from './tile-map';

/** Lets the user draw a zone on a map, and drag the corners of what is on the shapes layer. */
export class ZonePen {
  private drawing?: Draw;
  private drawn?: Feature;
  /** The unfinished shape. Its last corner follows the pointer. */
  sketch?: Shape;
  private color = '';
  private changed = (_finished: boolean) => {};
  private told = (_step: DrawingStep) => {};
  private readonly reshaping: Modify;

  constructor(private readonly map: TileMap) {
    this.reshaping = new Modify({ source: map.shapes });
    this.reshaping.on('modifyend', () => this.changed(true));
    map.addInteraction(this.reshaping);
    // an unfinished shape counts as well: the user may save without the double click that ends it
    map.on('click', () => {
      if (!this.sketch) return;
      this.told(cornersOf(this.sketch).length);
      if (!finished(map)) this.changed(false);
    });
  }

  /** Lets the user draw one shape, which replaces all others. */
  draw(
    type: 'Polygon' | 'LineString',
    color: string,
    changed = (_finished: boolean) => {},
    told = (_step: DrawingStep) => {},
  ) {
    this.stop();
    this.reshaping.setActive(true);
    this.changed = changed;
    this.told = told;
    this.color = color;
    const { shapes } = this.map;
    // several taps on one place are no shape
    const finishCondition = () => cornersOf(this.sketch).length >= (type === 'Polygon' ? 3 : 2);
    const drawing = new Draw({ type, source: shapes, style: () => areaLook(this.color), finishCondition });
    this.drawing = drawing;
    drawing.on('drawstart', ({ feature }) => (this.sketch = feature.getGeometry() as Shape));
    drawing.once('drawend', ({ feature }) => {
      this.sketch = undefined;
      shapes.clear();
      this.drawn = feature;
      this.colour(this.color);
      // not at once: without the drawing interaction, the double click that ends the shape would also zoom the map
      queueMicrotask(() => {
        this.map.removeInteraction(drawing);
        changed(true);
        told('finished');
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

type Shape = Polygon | LineString;
const isShape = (geometry?: Geometry): geometry is Shape =>
  geometry instanceof Polygon || geometry instanceof LineString;

/** The line or area on the map that was added last. */
const finished = ({ shapes }: TileMap) =>
  shapes
    .getFeatures()
    .map(feature => feature.getGeometry())
    .findLast(isShape);

/** The points of a shape, as texts. */
function pointsOf(shape?: Shape): string[] {
  const points = shape instanceof Polygon ? shape.getCoordinates()[0] : (shape?.getCoordinates() ?? []);
  return points.map(point => pointText(toPosition(point))).filter((point, i, all) => point !== all[i - 1]);
}

/** The different points of a shape: an area ends where it has begun. */
const cornersOf = (shape?: Shape) => [...new Set(pointsOf(shape))];

/** The points of an unfinished shape. An area is closed on the map, so its first point comes again at the end. */
export const sketched = (sketch?: Shape) =>
  sketch instanceof Polygon ? pointsOf(sketch).slice(0, -1) : pointsOf(sketch);

/**
 * The points of the line or area on the map. An unfinished one only counts while there is no other: a tap must not
 * replace the shape of a saved zone.
 */
export const lastShape = (map: TileMap, sketch?: Shape) => pointsOf(finished(map) ?? sketch);
