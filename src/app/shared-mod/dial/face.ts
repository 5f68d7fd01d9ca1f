/** A part of the scale; its ring grows from one width to the other. */
export interface Band {
  from: number;
  to: number;
  color: string;
  widths: readonly [number, number];
}
export interface Scale {
  min: number;
  max: number;
  /** Distance between marks, between long marks and between numbers, in units of the scale. */
  minor: number;
  major: number;
  label: number;
  /** The numbers stand around the ring instead of within it. */
  outside?: boolean;
}

const CENTRE = 84;
const RADIUS = 66;
const HEIGHT = 133;
const SWEEP = 270;
const START = 225;
const GAP = 1.6;
const CORNERS = 24;

const at = (degrees: number, radius: number): [number, number] => {
  const angle = ((degrees - START) * Math.PI) / 180;
  return [CENTRE + radius * Math.cos(angle), CENTRE + radius * Math.sin(angle)];
};
const point = (degrees: number, radius: number) =>
  at(degrees, radius)
    .map(part => part.toFixed(2))
    .join(' ');

/** Steps counted, not added up: 0.1 thirty times is not 3. */
const steps = ({ min, max }: Scale, step: number) =>
  step > 0 ? Array.from({ length: Math.floor((max - min) / step + 1e-6) + 1 }, (_, i) => min + i * step) : [];

/** The needle's angle, in degrees from the start of the scale. Values beyond the scale stay at its end. */
function turn({ min, max }: Scale, value: number) {
  const share = (value - min) / (max - min);
  return Math.max(0, Math.min(1, share || 0)) * SWEEP;
}

export function band(scale: Scale, { from, to, widths }: Band): string {
  const start = turn(scale, from) + (from > scale.min ? GAP / 2 : 0);
  const end = turn(scale, to) - (to < scale.max ? GAP / 2 : 0);
  const outer: string[] = [];
  const inner: string[] = [];
  for (let corner = 0; corner <= CORNERS; corner++) {
    const part = corner / CORNERS;
    const degrees = start + (end - start) * part;
    outer.push(point(degrees, RADIUS));
    inner.unshift(point(degrees, RADIUS - widths[0] - (widths[1] - widths[0]) * part));
  }
  return `M${[...outer, ...inner].join('L')}Z`;
}

export function marks(scale: Scale, step: number, length: number): string {
  const from = RADIUS + 2.5;
  return steps(scale, step)
    .map(value => `M${point(turn(scale, value), from)}L${point(turn(scale, value), from + length)}`)
    .join('');
}

export function numbers(scale: Scale) {
  const from = RADIUS + (scale.outside ? 15.5 : -23);
  return steps(scale, scale.label).map(value => {
    const [x, y] = at(turn(scale, value), from);
    return { value, x, y: Math.min(y + 4, HEIGHT) }; // not beside the caption below
  });
}

export function needle(scale: Scale, value: number): string {
  const degrees = turn(scale, value);
  return `M${point(degrees - 90, 2.4)}L${point(degrees, RADIUS - 13)}L${point(degrees + 90, 2.4)}Z`;
}
