/* Map tiles, drawn from the same streets that the vehicles drive on. */
import { areaShapes, roadShapes, valley, type AreaKind, type MapShape } from './ground';
import { houses, sand } from './texture';
import { labelsAt, TILE, type Label } from './labels';
import { CAPITALS, lettering } from './lettering';
import type { RoadKind } from '../streets/plan';
import { FINEST_ZOOM, ROAD_LOOK, SATELLITE_LOOK, widths, type TileLook } from './tile-look';

interface Tile {
  type: string;
  body: Buffer;
}
type TileKind = 'road' | 'satellite';

/**
 * At most this many encoded tiles stay in memory, for both kinds together.
 */
const KEPT = 400;
/**
 * A Map iterates in the order of insertion, so its first key is the tile drawn longest ago. A hit
 * does not move its key, so even a popular tile is dropped when its turn comes.
 */
const drawnTiles = new Map<string, Buffer>();

/** One map tile with its content type. */
export function tile(kind: TileKind, z: number, x: number, y: number): Tile {
  const key = `${kind}/${z}/${x}/${y}`;
  let body = drawnTiles.get(key);
  if (!body) {
    // Dropping one before adding one keeps the size from passing KEPT.
    if (drawnTiles.size >= KEPT) drawnTiles.delete(drawnTiles.keys().next().value!);
    body = Buffer.from(new Sheet(kind, z, x, y).draw());
    drawnTiles.set(key, body);
  }
  return { type: 'image/svg+xml', body };
}

/** A tile while it is drawn. */
class Sheet {
  private readonly look: TileLook;
  /**
   * Pixels for the full width of the map at this zoom. Shapes hold fractions of that width: at
   * zoom 3, 0.625 is 5 tiles from the left, the left edge of tile x = 5.
   */
  private readonly scale: number;

  constructor(
    private readonly kind: TileKind,
    private readonly zoom: number,
    private readonly x: number,
    private readonly y: number,
  ) {
    this.look = kind === 'road' ? ROAD_LOOK : SATELLITE_LOOK;
    this.scale = TILE * 2 ** zoom;
  }

  draw(): string {
    const land = `<path fill="${this.look.land}" d="M0 0h${TILE}v${TILE}H0z"/>`;
    // anybody may ask for any number: only what a map can show is worth drawing
    const parts = this.zoom < 0 || this.zoom > FINEST_ZOOM ? [land] : [land, ...this.contents()];
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE}" height="${TILE}" viewBox="0 0 ${TILE} ${TILE}">${parts.join('')}</svg>`;
  }

  /**
   * Later parts are painted over earlier ones, so the order of the pushes is the order of the
   * layers, from ground to names.
   */
  private contents(): string[] {
    const { look, zoom } = this;
    const parts: string[] = [];
    if (this.kind === 'satellite') parts.push(sand(zoom, this.x, this.y));
    parts.push(this.areas('town'), this.valley(), this.areas('block'), this.areas('park'));
    if (zoom >= 16 || (this.kind === 'satellite' && zoom >= 14))
      parts.push(houses(this.corner(), this.scale, look.houses));
    // From small to large, so that a larger road runs unbroken over the smaller ones it meets.
    for (const kind of ['local', 'collector', 'main', 'motor'] as const) parts.push(this.roads(kind));
    const names = labelsAt(zoom).filter(label => this.shows(label));
    return [...parts, ...names.map(label => this.letter(label))];
  }

  /**
   * The tile's top left corner in pixels of the whole map. Subtracting it turns map pixels into
   * tile pixels.
   */
  private corner(): readonly [number, number] {
    return [this.x * TILE, this.y * TILE];
  }

  /** Whether a shape, drawn with a pen of this width, touches the tile. */
  private touches({ box }: MapShape<unknown>, pen = 0): boolean {
    const [left, top] = this.corner();
    const { scale } = this;
    // The box holds left, top, right and bottom as fractions. The pen widens the tile on all
    // sides, so that a line just outside still paints its rim here and is not cut at the border.
    return (
      box[2] * scale >= left - pen &&
      box[0] * scale <= left + TILE + pen &&
      box[3] * scale >= top - pen &&
      box[1] * scale <= top + TILE + pen
    );
  }

  private path(shapes: readonly MapShape<unknown>[], end = ''): string {
    const [left, top] = this.corner();
    // Tenths of a pixel keep the text short.
    const at = (value: number) => String(Math.round(value * 10) / 10);
    return shapes
      .map(
        ({ points }) =>
          `M${points.map(([x, y]) => `${at(x * this.scale - left)} ${at(y * this.scale - top)}`).join('L')}${end}`,
      )
      .join('');
  }

  private areas(kind: AreaKind): string {
    // Two pixels as a fraction of the map: narrower areas are left out.
    const speck = 2 / this.scale;
    const shown = areaShapes().filter(
      area => area.kind === kind && area.box[2] - area.box[0] > speck && this.touches(area),
    );
    return shown.length ? `<path fill="${this.look.areas[kind]}" d="${this.path(shown, 'z')}"/>` : '';
  }

  private valley(): string {
    // Never thinner than 1.5 pixels, and the water inside takes a fifth of that.
    const wide = Math.max(1.5, 0.0000105 * this.scale * 0.9);
    return this.touches(valley(), wide)
      ? this.line([valley()], this.look.valley, wide) + this.line([valley()], this.look.water, wide / 5)
      : '';
  }

  private line(shapes: readonly MapShape<unknown>[], color: string, width: number): string {
    return `<path fill="none" stroke="${color}" stroke-width="${Math.round(width * 10) / 10}" stroke-linecap="round" stroke-linejoin="round" d="${this.path(shapes)}"/>`;
  }

  private roads(kind: RoadKind): string {
    const { edge, fill } = widths(kind, this.zoom);
    // Width 0 means that this kind is not drawn yet: local streets begin at zoom 13.
    if (!fill) return '';
    const shown = roadShapes()[kind].filter(road => this.touches(road, edge || fill));
    if (!shown.length) return '';
    const { look } = this;
    const drawn = this.line(shown, look.road, fill);
    // The wider edge goes below the fill and shows on both sides. A motorway at zoom 14 has 14 and
    // 11.8 pixels, which leaves 1.1 on each side. As one kind shares one path, edges do not cut
    // through its own crossings.
    const edged = edge ? this.line(shown, kind === 'motor' ? look.motorEdge : look.edge, edge) + drawn : drawn;
    return kind === 'motor' && this.zoom >= 14 ? edged + this.line(shown, look.middle, this.zoom / 10) : edged;
  }

  /**
   * A name across a border passes this test in both tiles, and each draws its part. The 3 pixels
   * leave room for the halo.
   */
  private shows({ x, y, reachX, reachY }: Label): boolean {
    const [left, top] = this.corner();
    return x + reachX > left - 3 && x - reachX < left + TILE + 3 && y + reachY > top - 3 && y - reachY < top + TILE + 3;
  }

  private letter({ text, size, x, y, turn, road }: Label): string {
    const [left, top] = this.corner();
    const { outline, width } = lettering(text);
    const { look } = this;
    const move = `translate(${(x - left).toFixed(1)} ${(y - top).toFixed(1)}) rotate(${((turn * 180) / Math.PI).toFixed(1)})`;
    // Transforms work from right to left: the outline is scaled, then centred on the origin, and
    // only then turned and moved, so it turns about its own middle.
    const start = `translate(${((-width * size) / 2).toFixed(1)} ${((size * CAPITALS) / 2).toFixed(1)}) scale(${size / 1000})`;
    const halo = road && this.kind === 'road' ? look.road : look.halo;
    // The pen is scaled along with the outline, so dividing by the size gives about 3 pixels for
    // any text: at size 12, 250 * 0.012 = 3. Painting the stroke first keeps it from eating into
    // the letters.
    const pen = `stroke="${halo}" stroke-width="${Math.round(3000 / size)}" stroke-linejoin="round" paint-order="stroke"`;
    return `<path transform="${move} ${start}" fill="${road ? look.roadName : look.name}" ${pen} d="${outline}"/>`;
  }
}
