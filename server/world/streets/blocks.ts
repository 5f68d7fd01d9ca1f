/* What fills the squares between the main streets: collectors that cross a square, small streets, parks, yards. */
import { ACROSS, ALONG, PARKS, type Rectangle, rectangle, type Road, type Uv, YARDS } from './plan';
import { chance, dice, pick } from '../random';

/**
 * Names are drawn with repetition, so several blocks can have a street of the same name.
 */
const NAMES = [
  'Al Amir St',
  'Dabab St',
  'Musa Ibn Nusair St',
  'Al Urubah St',
  'Al Maather St',
  'Jarir St',
  'Al Ahsa St',
  'Siteen St',
  'Hassan Ibn Thabit St',
  'Al Jamiah St',
  'Ibn Sina St',
  'Al Farazdaq St',
  'Al Yamamah St',
  'Tariq Ibn Ziyad St',
  'Al Bukhari St',
  'Ibn Khaldun St',
  'Al Kindi St',
  'Hittin St',
  'Al Nakheel St',
  'Al Wadi St',
  'Abi Tammam St',
  'Al Razi St',
  'Ibn Battuta St',
  'Al Idrisi St',
  'Al Waha St',
  'Al Mutanabbi St',
  'Zaid Ibn Thabit St',
];

interface Patch {
  kind: 'park' | 'block';
  outline: readonly Uv[];
}
interface Block {
  /** Both cross in the middle of the block. */
  collectors: readonly Road[];
  /**
   * These have no name and stay out of the road network, which takes only the collectors.
   */
  small: readonly Road[];
  patches: readonly Patch[];
  /** The built squares between the small streets: u, v, width and height. */
  squares: readonly Square[];
}
/**
 * Starts at the low corner. Unlike in a Rectangle, the last two numbers are sizes and not the far
 * corner.
 */
export type Square = readonly [u: number, v: number, width: number, height: number];

/** Whether there are small streets between two main streets: not outside of the town, and not in two of its parts. */
function isBuilt(u: number, toU: number, v: number): boolean {
  // An ellipse around (3, -0.5), tested only with the block's low corner. The block at u = 13.4
  // and v = 8.3 gives 0.91 and is built; the next one up, at v = 11.2, gives 1.01 and is not.
  const isInTown = Math.hypot((u - 3) / 14, (v + 0.5) / 17) <= 0.93;
  // The limits lie slightly outside the streets at -5.6 and -1.9, so exactly four whole blocks
  // match.
  const isUniversity = u >= -5.7 && toU <= -1.8 && v >= 1.4 && v < 5;
  const isDiplomaticQuarter = u < -7.5 && v < 1.4 && v > -3;
  return isInTown && !isUniversity && !isDiplomaticQuarter;
}

/**
 * ALONG runs from high v to low v, so entry j + 1 is the lower side, while ACROSS rises with i.
 */
function block(i: number, j: number): Block | undefined {
  const u = ACROSS[i][0];
  const toU = ACROSS[i + 1][0];
  const v = ALONG[j + 1][0];
  const toV = ALONG[j][0];
  if (!isBuilt(u, toU, v)) return undefined;
  // Each block has its own seed, so it looks the same after each start. All its parts take their
  // throws from this one sequence: an added or removed throw changes what follows in this block,
  // but no other block.
  const throwDice = dice(i * 97 + j);
  // The collectors cross between 42 and 58 percent of each side. For u from -1.9 to 0 that is from
  // -1.102 to -0.798.
  const midU = u + (toU - u) * (0.42 + throwDice() * 0.16);
  const midV = v + (toV - v) * (0.42 + throwDice() * 0.16);
  const small: Road[] = [];
  const patches: Patch[] = [];
  const squares: Square[] = [];
  for (const [a, b, c, d] of [
    [u, midU, v, midV],
    [midU, toU, v, midV],
    [u, midU, midV, toV],
    [midU, toU, midV, toV],
  ]) {
    quarter(a, b, c, d, throwDice, small, patches, squares);
  }
  // Names do not use the dice, so they stay the same when the layout takes more or fewer throws.
  const name = (n: number) => pick(NAMES, chance(i, j, n));
  return {
    collectors: [
      {
        name: name(1),
        kind: 'collector',
        line: [
          [midU, v],
          [midU, toV],
        ],
      },
      {
        name: name(2),
        kind: 'collector',
        line: [
          [u, midV],
          [toU, midV],
        ],
      },
    ],
    small,
    patches,
    squares,
  };
}

const OPEN_GROUND = [...PARKS, ...YARDS];
/**
 * Touching an edge does not count as overlapping.
 */
const isOpen = ([u, v, width, height]: Square) =>
  OPEN_GROUND.some(([from, low, to, high]) => u + width > from && u < to && v + height > low && v < high);

const street = (...line: [Uv, Uv]): Road => ({ name: '', kind: 'local', line });

/** The pieces of a small street that lie outside parks and yards. `axis` is 0 for a street at one u, 1 for one at one v. */
function gaps(at: number, from: number, to: number, axis: 0 | 1): [number, number][] {
  // Puts the sides across the street first and those along it last, so that one test serves both
  // directions.
  const bounds = (area: Rectangle) =>
    axis ? [area[1], area[3], area[0], area[2]] : [area[0], area[2], area[1], area[3]];
  const crossed = OPEN_GROUND.map(bounds).find(
    ([low, high, start, end]) => at > low && at < high && to > start && from < end,
  );
  // A street at u = 5 from v = -8.9 to -7.7 ends inside the park that spans -8.1 to -6.6. The
  // first piece is 0.8 long; the second would run from -6.6 back to -7.7, and the filter drops it
  // for its negative length.
  const pieces: [number, number][] = crossed
    ? [
        [from, crossed[2]],
        [crossed[3], to],
      ]
    : [[from, to]];
  return pieces.filter(([start, end]) => end - start > 0.25);
}

/** Rows of small streets; some end before the edge, and one square between them may be a park or a yard. */
function quarter(
  u: number,
  toU: number,
  v: number,
  toV: number,
  throwDice: () => number,
  small: Road[],
  patches: Patch[],
  squares: Square[],
): void {
  // Decides which side of the squares is the long one. Either way, columns and rows take one throw
  // each.
  const lengthwise = throwDice() > 0.5;
  const between = (low: number, spread: number) => low + throwDice() * spread;
  // Rounding to a whole number makes the squares fill the quarter exactly: 0.95 km at 0.125 gives
  // 8 columns of about 0.119.
  const columns = Math.max(2, Math.round((toU - u) / (lengthwise ? between(0.11, 0.03) : between(0.24, 0.1))));
  const rows = Math.max(2, Math.round((toV - v) / (lengthwise ? between(0.26, 0.1) : between(0.1, 0.03))));
  const width = (toU - u) / columns;
  const height = (toV - v) / rows;
  // Prefers an inner square: with 8 columns, 1 to 6. With only 2 columns it is 1, the last.
  const column = 1 + Math.floor(throwDice() * (columns - 2));
  const row = 1 + Math.floor(throwDice() * Math.max(1, rows - 2));
  const open = throwDice() > 0.35;
  for (let i = 0; i < columns; i++) {
    for (let j = 0; j < rows; j++) {
      const square: Square = [u + i * width, v + j * height, width, height];
      if ((!open || i !== column || j !== row) && !isOpen(square)) squares.push(square);
    }
  }
  if (open) {
    const left = u + column * width;
    const low = v + row * height;
    const gap = 0.012;
    const outline = rectangle(left + gap, low + gap, left + width - gap, low + height - gap);
    patches.push({ kind: throwDice() > 0.55 ? 'park' : 'block', outline });
  }
  // Shortens by whole squares, so that a street still ends at a cross street. If the cuts from
  // both ends overlap, the length is negative and `gaps` returns nothing.
  const cut = (share: number, step: number, count: number) =>
    throwDice() < share ? step * Math.floor(throwDice() * count) : 0;
  // Starts at 1 because the outer sides already have a main street or a collector.
  for (let k = 1; k < columns; k++) {
    const from = v + cut(0.2, height, rows);
    const to = toV - cut(0.2, height, rows);
    for (const [start, end] of gaps(u + k * width, from, to, 0))
      small.push(street([u + k * width, start], [u + k * width, end]));
  }
  for (let k = 1; k < rows; k++) {
    const from = u + cut(0.25, width, columns);
    const to = toU - cut(0.25, width, columns);
    for (const [start, end] of gaps(v + k * height, from, to, 1))
      small.push(street([start, v + k * height], [end, v + k * height]));
  }
}

/**
 * Blocks that are not built come back undefined, and the empty list removes them.
 */
export const BLOCKS: readonly Block[] = ACROSS.slice(1).flatMap((_, i) =>
  ALONG.slice(1).flatMap((_, j) => block(i, j) ?? []),
);
