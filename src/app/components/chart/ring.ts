export interface Slice {
  name: string;
  value: number;
  color: string;
}
interface Arc extends Slice {
  body: string;
  rim: string;
}

const CENTRE = 100;
const TURN = 2 * Math.PI;
/** Even the smallest share is drawn at least this wide, so that it can be seen and clicked. */
const LEAST = TURN / 120;
const GAP = 1.2;
/** Each slice gets an outline in its own colour, which makes its corners round. This is half the width of the line. */
export const ROUND = 1.5;

const at = (angle: number, radius: number) =>
  `${(CENTRE + radius * Math.sin(angle)).toFixed(2)} ${(CENTRE - radius * Math.cos(angle)).toFixed(2)}`;

/**
 * A piece of a ring. It is smaller by `margin` on all sides, so that the gap between two pieces has the same width
 * everywhere.
 */
function piece(from: number, to: number, inner: number, outer: number, margin: number) {
  const middle = (from + to) / 2;
  const [near, far] = [inner, outer].map(radius => {
    const inset = Math.min(margin / radius, (to - from) / 2 - 0.001);
    return [from + inset, to - inset];
  });
  const arc = (angle: number, radius: number, sweep: 0 | 1) => `A${radius} ${radius} 0 0 ${sweep} ${at(angle, radius)}`;
  return (
    `M${at(far[0], outer)}${arc(middle, outer, 1)}${arc(far[1], outer, 1)}` +
    `L${at(near[1], inner)}${arc(middle, inner, 0)}${arc(near[0], inner, 0)}Z`
  );
}

/** The slices as pieces of a ring in a box of 200, clockwise from the top. Slices without a value are left out. */
export function ring(slices: readonly Slice[], hole: number): Arc[] {
  const shown = slices.filter(slice => slice.value > 0);
  const sum = shown.reduce((all, slice) => all + slice.value, 0);
  const small = shown.filter(slice => (slice.value / sum) * TURN < LEAST);
  const rest = TURN - small.length * LEAST;
  const restSum = sum - small.reduce((all, slice) => all + slice.value, 0);
  const gap = shown.length > 1 ? GAP : 0;
  let from = 0;
  return shown.map(slice => {
    const to = from + (small.includes(slice) ? LEAST : (slice.value / restSum) * rest);
    const arc = {
      ...slice,
      body: piece(from, to, hole * CENTRE, 88, gap / 2),
      rim: piece(from, to, 89 + ROUND, CENTRE - ROUND, gap && gap + ROUND),
    };
    from = to;
    return arc;
  });
}
