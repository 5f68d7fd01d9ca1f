import Icon from 'ol/style/Icon';
import Style from 'ol/style/Style';
import { holeOf, tipOf } from '../../../domain/marker/marker';
import { task } from '../../tasks';

/** Pixels of a picture for each pixel of the page: 2 at most, which is sharp everywhere and saves a phone's memory. */
export const DENSITY = Math.min(globalThis.devicePixelRatio || 1, 2);
const KEPT = 500;

/**
 * Draws a picture on a canvas once: the browser would render an SVG again for each frame. Hundreds may be needed at the
 * same time, so each step is a task of its own, and the map keeps moving.
 */
export async function drawn(address: string, crossOrigin: string | null = null) {
  await task();
  const image = new Image();
  image.crossOrigin = crossOrigin;
  image.src = address;
  await image.decode();
  await task();
  const canvas = document.createElement('canvas');
  canvas.width = Math.ceil(image.naturalWidth * DENSITY);
  canvas.height = Math.ceil(image.naturalHeight * DENSITY);
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas;
}

/** Fills the hole in a marker's picture with white. */
function ground(picture: HTMLCanvasElement, hole: ReturnType<typeof holeOf>) {
  if (!hole) return;
  const context = picture.getContext('2d')!;
  context.globalCompositeOperation = 'destination-over';
  context.fillStyle = '#fff';
  context.arc(hole.x * DENSITY, hole.y * DENSITY, hole.radius * DENSITY, 0, 2 * Math.PI);
  context.fill();
}

/** Around the chosen marker, from the picture outwards: ink marks what is chosen, and white keeps it off a dark plate. */
const EDGE_PX = { white: 2, ink: 4 };
const INK = '#101a24';
const AROUND = Array.from({ length: 16 }, (_, i) => (i * Math.PI) / 8);

/** A picture with an edge that follows its outline. */
function edged(picture: HTMLCanvasElement) {
  const room = EDGE_PX.ink * DENSITY;
  const canvas = document.createElement('canvas');
  canvas.width = picture.width + 2 * room;
  canvas.height = picture.height + 2 * room;
  const context = canvas.getContext('2d')!;
  const outline = (color: string, width: number) => {
    context.shadowColor = color;
    for (const angle of AROUND) {
      // only the shadow falls onto the canvas: it is the picture in one colour
      context.shadowOffsetX = canvas.width + Math.cos(angle) * width * DENSITY;
      context.shadowOffsetY = Math.sin(angle) * width * DENSITY;
      context.drawImage(picture, room - canvas.width, room);
    }
  };
  outline(INK, EDGE_PX.ink);
  outline('#fff', EDGE_PX.white);
  context.shadowColor = 'transparent';
  context.drawImage(picture, room, room);
  return canvas;
}

/** Stands before the address of a picture that has an edge. */
const CHOSEN = 'chosen ';

/** Marker pictures, drawn when first shown. Markers with the same picture share it. */
export class Pictures {
  private now = new Map<string, Style | undefined>();
  private before = new Map<string, Style | undefined>();
  /** The address of each marker's last picture. */
  private readonly last = new WeakMap<object, string>();

  /** @param arrived called when another picture has loaded, to draw the map again */
  constructor(private readonly arrived: () => void) {}

  /** A marker's style. While a new picture loads, the marker keeps its old one. */
  look(marker: object, picture: string, chosen = false): Style | undefined {
    let address = chosen ? CHOSEN + picture : picture;
    const style = this.find(address);
    if (style) this.last.set(marker, address);
    else address = this.last.get(marker) ?? '';
    return style ?? this.now.get(address) ?? this.before.get(address);
  }

  /** Call it before each drawing of the map: forgets pictures that have not been drawn for long, if there are many. */
  sweep() {
    if (this.now.size < KEPT) return;
    this.before = this.now;
    this.now = new Map();
  }

  private find(address: string) {
    if (this.now.has(address)) return this.now.get(address);
    const known = this.before.get(address);
    this.now.set(address, known);
    if (!known) void this.fetch(address);
    return known;
  }

  private async fetch(address: string) {
    const chosen = address.startsWith(CHOSEN);
    const picture = await drawn(chosen ? address.slice(CHOSEN.length) : address, 'anonymous').catch(() => null);
    if (!picture) return;
    ground(picture, holeOf(address));
    const { x, y } = tipOf(address) ?? { x: picture.width / DENSITY / 2, y: picture.height / DENSITY };
    const room = chosen ? EDGE_PX.ink : 0;
    const units = { anchorXUnits: 'pixels', anchorYUnits: 'pixels' } as const;
    const anchor = [(x + room) * DENSITY, (y + room) * DENSITY];
    const image = new Icon({ img: chosen ? edged(picture) : picture, scale: 1 / DENSITY, anchor, ...units });
    this.now.set(address, new Style({ image }));
    this.arrived();
  }
}
