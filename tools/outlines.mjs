// Writes the side views of all asset types, each as one SVG path in a box of 256. The paths have relative whole
// numbers, so that src/app/domain/marker/outlines.ts can scale them with a factor. Some are icons of Phosphor (MIT).
import { readFileSync, writeFileSync } from 'node:fs';
import { drawings, same } from './drawings.mjs';

const root = new URL('../', import.meta.url);

const phosphor = name => {
  const svg = readFileSync(new URL(`node_modules/@phosphor-icons/core/assets/fill/${name}-fill.svg`, root), 'utf8');
  return [...svg.matchAll(/ d="([^"]+)"/g)].map(match => match[1]).join('');
};

const LENGTHS = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, a: 7, z: 0 };

/** A path as a list of [command, ...absolute points], with lines and curves only. */
function steps(path) {
  const tokens = path.match(/[a-z]|[-+]?(?:\d+\.?\d*|\.\d+)/gi);
  const out = [];
  let at = [0, 0],
    start = at,
    bend = at,
    command = '';
  for (let i = 0; i < tokens.length;) {
    if (/[a-z]/i.test(tokens[i])) command = tokens[i++];
    const kind = command.toLowerCase(),
      n = tokens.slice(i, (i += LENGTHS[kind])).map(Number),
      [x, y] = command === kind ? at : [0, 0];
    const points = [];
    if (kind === 'h') points.push([x + n[0], at[1]]);
    else if (kind === 'v') points.push([at[0], y + n[0]]);
    else if (kind === 'a') points.push([x + n[5], y + n[6]]);
    else for (let j = 0; j < n.length; j += 2) points.push([x + n[j], y + n[j + 1]]);

    if (kind === 'm') {
      out.push(['m', (start = points[0])]);
      command = command === 'm' ? 'l' : 'L';
    } else if (kind === 'z') {
      out.push(['z']);
      points.push(start);
    } else if (kind === 'a') {
      out.push(...arc(at, points[0], n));
    } else if (kind === 'q') {
      const toward = (from, to) => from.map((value, axis) => value + (2 / 3) * (to[axis] - value));
      out.push(['c', toward(at, points[0]), toward(points[1], points[0]), points[1]]);
    } else if (kind === 's') {
      const mirrored = out.at(-1)[0] === 'c' ? at.map((value, axis) => 2 * value - bend[axis]) : at;
      out.push(['c', mirrored, ...points]);
    } else out.push([kind === 'c' ? 'c' : 'l', ...points]);
    at = points.at(-1);
    bend = out.at(-1).at(-2);
  }
  return out;
}

/** A part of a circle as curves, each of at most a quarter. */
function arc([x0, y0], [x1, y1], [r, , , large, sweep]) {
  const dx = x1 - x0,
    dy = y1 - y0,
    far = Math.hypot(dx, dy),
    radius = Math.max(r, far / 2),
    off = (Math.sqrt(radius ** 2 - (far / 2) ** 2) / far) * (large === sweep ? -1 : 1),
    cx = (x0 + x1) / 2 - dy * off,
    cy = (y0 + y1) / 2 + dx * off,
    from = Math.atan2(y0 - cy, x0 - cx);
  let turn = Math.atan2(y1 - cy, x1 - cx) - from;
  if (sweep && turn < 0) turn += 2 * Math.PI;
  if (!sweep && turn > 0) turn -= 2 * Math.PI;
  const count = Math.ceil(Math.abs(turn) / (Math.PI / 2) - 1e-6),
    part = turn / count,
    reach = (4 / 3) * Math.tan(part / 4);
  const point = (angle, lean) => [
    cx + radius * (Math.cos(angle) - lean * Math.sin(angle)),
    cy + radius * (Math.sin(angle) + lean * Math.cos(angle)),
  ];
  return Array.from({ length: count }, (_, i) => {
    const a = from + i * part;
    return ['c', point(a, reach), point(a + part, -reach), i === count - 1 ? [x1, y1] : point(a + part, 0)];
  });
}

/**
 * Centres a path in the height of its box, and writes it in short form. Rounds the points and not the distances between
 * them, so that errors don't add up.
 */
function compact(path) {
  const drawn = steps(path),
    heights = drawn.filter(step => step.length > 1).map(step => step.at(-1)[1]),
    lift = Math.round(128 - (Math.min(...heights) + Math.max(...heights)) / 2);
  let at = [0, 0],
    start = at,
    last = '',
    text = '';
  for (const [kind, ...points] of drawn) {
    if (kind === 'z') {
      text += last = 'z';
      at = start;
      continue;
    }
    const places = points.map(([x, y]) => [Math.round(x), Math.round(y) + lift]),
      moves = places.map(([x, y]) => [x - at[0], y - at[1]]),
      end = moves.at(-1);
    at = places.at(-1);
    if (kind === 'm') start = at;
    if (kind !== 'm' && moves.flat().every(value => !value)) continue;
    let name = kind,
      numbers = moves.flat();
    // a horizontal or vertical line needs only one number
    if (kind === 'l' && !end[1]) [name, numbers] = ['h', [end[0]]];
    else if (kind === 'l' && !end[0]) [name, numbers] = ['v', [end[1]]];
    const list = numbers.join(' ').replaceAll(' -', '-');
    // a command that is the same as the last one needs no letter, and a minus needs no blank before it
    const blank = list.startsWith('-') ? '' : ' ';
    text += (name === last ? blank : name) + list;
    last = name;
  }
  return text;
}

const outlines = Object.fromEntries(
  Object.entries(drawings).map(([name, drawing]) => [
    name,
    compact(drawing.phosphor ? phosphor(drawing.phosphor) : drawing),
  ]),
);
writeFileSync(
  new URL('src/app/domain/marker/outlines.gen.ts', root),
  `// written by tools/outlines.mjs
export const OUTLINES: Record<string, string> = ${JSON.stringify(outlines, null, 1)};
/** Asset types that have the drawing of another type. */
export const SAME: Record<string, string> = ${JSON.stringify(same, null, 1)};
`,
);
