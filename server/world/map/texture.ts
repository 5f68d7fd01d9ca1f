/* Small things that give the near map and the satellite picture a grain; the same from tile to tile. */
import { BLOCKS, type Square } from '../streets/blocks';
import { madeOnce, toPlane } from './ground';
import { TILE } from './labels';
import { chance, dice } from '../random';

/**
 * The box takes the smallest and largest of all four corners because the grid is bent on the map
 * and y grows downwards there, so no single corner is sure to be the extreme one.
 */
const squares = madeOnce(() =>
  BLOCKS.flatMap(block => block.squares).map(square => {
    const [u, v, width, height] = square;
    const corners = [toPlane(u, v), toPlane(u + width, v), toPlane(u + width, v + height), toPlane(u, v + height)];
    const xs = corners.map(([x]) => x);
    const ys = corners.map(([, y]) => y);
    return { square, box: [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] };
  }),
);

/** Seen from afar, several houses are one. */
const plotKm = (scale: number) => (scale < TILE * 2 ** 15.5 ? 0.06 : 0.026);
const STREET_KM = 0.011;

/** Houses in two rows between the small streets. */
export function houses([left, top]: readonly [number, number], scale: number, colors: readonly string[]): string {
  const outlines = colors.map(() => '');
  // A square that crosses the edge of a tile is kept for both tiles, and each draws it whole; the
  // parts outside are cut off by the picture.
  const shown = squares().filter(
    ({ box }) =>
      box[2] * scale > left && box[0] * scale < left + TILE && box[3] * scale > top && box[1] * scale < top + TILE,
  );
  for (const { square } of shown) {
    // The seed comes from the square and not from the tile, so neighbouring tiles throw the same
    // dice. For that, every plot must be walked in the same order, even one outside the tile:
    // skipping it would shift the throws of all later houses.
    const throwDice = dice(Math.round(square[0] * 7919 + square[1] * 104_729));
    for (const plot of plots(square, plotKm(scale))) {
      const color = Math.floor(throwDice() * colors.length);
      const inset = 0.0015 + 0.002 * throwDice();
      if (throwDice() < 0.08) continue;
      const [u, v, width, height] = plot;
      const corners = [
        [u + inset, v + inset],
        [u + width - inset, v + inset],
        [u + width - inset, v + height - inset],
        [u + inset, v + height - inset],
      ];
      const points = corners.map(([cornerU, cornerV]) => {
        const [x, y] = toPlane(cornerU, cornerV);
        return `${(x * scale - left).toFixed(1)} ${(y * scale - top).toFixed(1)}`;
      });
      outlines[color] += `M${points.join('L')}z`;
    }
  }
  return outlines.map((outline, i) => (outline ? `<path fill="${colors[i]}" d="${outline}"/>` : '')).join('');
}

/**
 * The shorter side is always split in two. A square of 0.1 by 0.222 leaves 0.078 by 0.2 inside its
 * streets; at size 0.026 that makes 2 columns and 8 rows. Both sides must be longer than two
 * street widths.
 */
function* plots([u, v, width, height]: Square, size: number): Generator<Square> {
  const fromU = u + STREET_KM;
  const fromV = v + STREET_KM;
  const wide = width - 2 * STREET_KM;
  const high = height - 2 * STREET_KM;
  const [columns, rows] =
    wide < high ? [2, Math.max(1, Math.round(high / size))] : [Math.max(1, Math.round(wide / size)), 2];
  for (let i = 0; i < columns; i++) {
    for (let j = 0; j < rows; j++)
      yield [fromU + (i * wide) / columns, fromV + (j * high) / rows, wide / columns, high / rows];
  }
}

const GRAIN = 32;
const TONES = ['#7d6c52', '#b7a688', '#8a7a5f', '#c2b193'];

/** Ridges of lighter and darker sand, as the wind leaves them. */
export function sand(zoom: number, x: number, y: number): string {
  const patches: string[] = [];
  const fromX = (x * TILE) / GRAIN;
  const fromY = (y * TILE) / GRAIN;
  // Cells are counted over the whole map, so tiles agree on a shared ridge; this needs a GRAIN
  // that divides TILE. Two extra cells on each side are enough: a ridge reaches at most 1.9 * 32 =
  // 60.8 pixels from its centre, less than the 64 they cover.
  for (let i = fromX - 2; i < fromX + TILE / GRAIN + 2; i++) {
    for (let j = fromY - 2; j < fromY + TILE / GRAIN + 2; j++) {
      const luck = (n: number) => chance(zoom, i, j, n);
      const cx = (i - fromX + luck(1)) * GRAIN;
      const cy = (j - fromY + luck(2)) * GRAIN;
      const rx = GRAIN * (0.5 + 1.4 * luck(3));
      const ry = GRAIN * (0.04 + 0.12 * luck(4));
      const tone = TONES[Math.floor(luck(5) * TONES.length)];
      const turn = `rotate(${Math.round(25 + 24 * luck(6))} ${Math.round(cx)} ${Math.round(cy)})`;
      patches.push(
        `<ellipse cx="${Math.round(cx)}" cy="${Math.round(cy)}" rx="${Math.round(rx)}" ry="${Math.round(ry)}" fill="${tone}" transform="${turn}"/>`,
      );
    }
  }
  // The opacity is set on the group, so overlapping ridges don't add up to darker spots.
  return `<g opacity=".2">${patches.join('')}</g>`;
}
