import { BETWEEN_NAMES } from '../text';
import { iconPin, person, platePin } from './outlines';

interface MarkerForm {
  /** The text above the pin. Without it, the pin is small. An employee's two names take two lines. */
  label?: string | null;
  /** Draws a person, whatever the type is. */
  workforce?: boolean;
}

/**
 * The number of pictures that are kept. It is larger than the largest fleet, so that no picture of a current vehicle is
 * dropped.
 */
const MOST_KEPT = 10_000;
const kept = new Map<string, string>();

/** A marker as a data address: the type of asset in a pin with the colour of its status. */
export function getLiveTrackIcon(color: string, type: string | null | undefined, form: MarkerForm = {}): string {
  const key = `${color}|${type}|${form.workforce}|${form.label}`;
  let picture = kept.get(key);
  if (!picture) {
    picture = 'data:image/svg+xml;charset=utf-8,' + encodeURIComponent(draw(safe(color), type, form));
    if (kept.size >= MOST_KEPT) kept.delete(kept.keys().next().value!);
    kept.set(key, picture);
  }
  return picture;
}

const PIN_WIDTH = '8.4666mm';
const PLATE_WIDTH = '24.714mm';
const WORKER_WIDTH = '1in';
/**
 * For each size of marker, in pixels from its top left corner: the tip, which stands on the place, and the hole in
 * which the asset is drawn.
 */
const FORMS = [
  { width: PIN_WIDTH, hole: { x: 16, y: 11.8, radius: 10.8 } },
  { width: PLATE_WIDTH, tip: { x: 38.3, y: 52.7 }, hole: { x: 38.3, y: 33.6, radius: 10.9 } },
  { width: WORKER_WIDTH, tip: { x: 37.9, y: 61.2 } },
];
const formOf = (picture: string) => FORMS.find(({ width }) => picture.includes(encodeURIComponent(`width='${width}'`)));

/** The tip of a marker with a label. Undefined for all other pictures, whose lowest point is in the middle. */
export const tipOf = (picture: string) => formOf(picture)?.tip;
/** The hole in a marker. On dark maps, a white ground is drawn there, so that the asset can be seen. */
export const holeOf = (picture: string) => formOf(picture)?.hole;

function draw(color: string, type: string | null | undefined, { label, workforce }: MarkerForm): string {
  const shape = (path: string) => `<path fill='${color}' d='${path}'/>`;
  if (typeof label !== 'string')
    return workforce
      ? svg('0.6in', '0.6in', '453.33 453.33', shape(person(140, 13, 426.5)))
      : svg(PIN_WIDTH, PIN_WIDTH, '846.66 846.66', shape(iconPin(type)));

  const [name, second = ''] = label.split(BETWEEN_NAMES);
  if (workforce) {
    const band = `<rect x='-19' y='12' width='900' height='110' fill='${color}'/>`;
    const lines = text(0, 58.42, 51.44, name) + text(640, 113, 51.44, second, 'end');
    return svg(WORKER_WIDTH, '1in', '600 700', shape(person(160, 119, 328.5)) + band + lines);
  }
  const plate = `<rect width='2471.4' height='614.7' rx='47.8' ry='60.8' fill='${color}'/>`;
  return svg(PLATE_WIDTH, '15.481mm', '2471.4 1548.1', shape(platePin(type)) + plate + plateText(name));
}

const ONE_LINE = 13; // letters
/** A long name, such as that of a bus stop, takes two lines. If it still does not fit, the letters get smaller. */
function plateText(name: string): string {
  const middle = name.length / 2;
  const blanks = name.length > ONE_LINE ? [...name.matchAll(/ /g)].map(({ index }) => index) : [];
  const [cut] = blanks.sort((a, b) => Math.abs(a - middle) - Math.abs(b - middle));
  const lines = cut ? [name.slice(0, cut), name.slice(cut + 1)] : [name];
  const [most, ...baselines] = cut ? [230, 275, 510] : [300, 391.45];
  const size = Math.min(most, (300 * ONE_LINE) / Math.max(...lines.map(({ length }) => length)));
  return lines.map((line, i) => text(142.54, baselines[i], size, line)).join('');
}

// in a data address, apostrophes can stay as they are, but quotation marks can't
const svg = (width: string, height: string, box: string, content: string) =>
  `<svg xmlns='http://www.w3.org/2000/svg' width='${width}' height='${height}' viewBox='0 0 ${box}' style='shape-rendering:geometricPrecision;text-rendering:geometricPrecision'>${content}</svg>`;

/**
 * A line of text. If it is too long, its end is cut off. In Arabic that is the left one, so the line is aligned at its
 * right edge.
 */
const text = (x: number, y: number, size: number, content: string, edge = 'start') =>
  `<text x='${x}' y='${y}' text-anchor='${edge}' font-family='Arial' font-weight='bold' font-size='${size}' fill='white'>${safe(content)}</text>`;

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', "'": '&#39;' };
/** Escapes a text for SVG. Characters that are not allowed there become blanks. */
const safe = (content: string) => content.replace(/[&<>']|\p{Cc}|\p{Cs}/gu, character => ENTITIES[character] ?? ' ');
