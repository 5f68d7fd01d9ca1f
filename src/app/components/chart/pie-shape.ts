/** The pie is an ellipse seen from an angle of 45°, in a picture of 320 by 250. */
const TILT = Math.SQRT1_2;
const CENTRE = { x: 160, y: 112 };
const RADIUS = 92;
const DEPTH = 35 * TILT;
const PULLED = 10;
const FULL = 2 * Math.PI;

export interface PieSlice {
  name: string;
  value: number;
  color: string;
}
interface PiePart extends PieSlice {
  /** The place of this slice in the list. */
  index: number;
  /** The share in per cent. */
  share: number;
  top: string;
  /** The visible parts of the slice's edge and cuts. */
  sides: readonly string[];
  /** Where the line to the label begins. */
  label: { x: number; y: number; anchor: 'start' | 'middle' | 'end' };
}

const write = (...numbers: number[]) => numbers.map(number => Number(number.toFixed(1))).join(' ');

/**
 * The slices of a solid pie, beginning with those at the back. Slices without a value are left out. The slice `pulled`
 * is moved outwards.
 */
export function pie(slices: readonly PieSlice[], pulled?: number): PiePart[] {
  const total = slices.reduce((sum, { value }) => sum + value, 0);
  let end = -FULL / 4;
  const parts = slices.map((slice, index) => {
    const begin = end;
    end += (slice.value / total) * FULL;
    return { ...slice, index, begin, end };
  });
  return parts
    .filter(({ value }) => value > 0)
    .map(({ begin, end, ...part }) => {
      const middle = (begin + end) / 2;
      const whole = part.value === total;
      const away = part.index === pulled && !whole ? PULLED : 0;
      const at = (angle: number, radius = RADIUS) => ({
        x: CENTRE.x + away * Math.cos(middle) + radius * Math.cos(angle),
        y: CENTRE.y + TILT * (away * Math.sin(middle) + radius * Math.sin(angle)),
      });
      const to = (angle: number, sweep: 0 | 1, from: number, low = 0) => {
        const { x, y } = at(angle);
        return `A${write(RADIUS, RADIUS * TILT)} 0 ${Math.abs(angle - from) > Math.PI ? 1 : 0} ${sweep} ${write(x, y + low)}`;
      };
      const point = (angle: number, radius = RADIUS, low = 0) => write(at(angle, radius).x, at(angle, radius).y + low);
      const half = begin + (end - begin) / 2;
      const rim = `${to(half, 1, begin)}${to(end, 1, half)}`;

      // the outer edge, as far as it can be seen from the front, and the two cuts if they face the front
      const from = Math.max(begin, 0);
      const until = Math.min(end, Math.PI);
      const edge =
        until > from
          ? [`M${point(from)}${to(until, 1, from)}L${point(until, RADIUS, DEPTH)}${to(from, 0, until, DEPTH)}Z`]
          : [];
      const cut = (angle: number) =>
        `M${point(0, 0)}L${point(angle)}L${point(angle, RADIUS, DEPTH)}L${point(0, 0, DEPTH)}Z`;
      const cuts = whole
        ? []
        : [...(Math.cos(begin) < 0 ? [cut(begin)] : []), ...(Math.cos(end) > 0 ? [cut(end)] : [])];

      const { x, y } = at(middle, RADIUS + 4);
      const side = Math.cos(middle);
      const front = Math.sin(middle);
      let drop = -23; // above the pie: a label has two lines
      if (front > 0.3) drop = DEPTH + 16;
      else if (front > -0.3) drop = -3;
      let anchor: 'start' | 'middle' | 'end' = side > 0 ? 'start' : 'end';
      if (Math.abs(side) < 0.3) anchor = 'middle';
      return {
        ...part,
        depth: front,
        share: (part.value / total) * 100,
        top: whole ? `M${point(begin)}${rim}Z` : `M${point(0, 0)}L${point(begin)}${rim}Z`,
        sides: [...cuts, ...edge],
        label: { x, y: y + drop, anchor },
      };
    })
    .sort((a, b) => a.depth - b.depth);
}
