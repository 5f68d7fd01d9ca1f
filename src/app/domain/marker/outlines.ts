import { lookUp } from '../look-up';
import { OUTLINES, SAME } from './outlines.gen';

type AssetType = string | null | undefined;

const drawing = (type: AssetType) => lookUp(OUTLINES, lookUp(SAME, type) ?? type) ?? OUTLINES['CAR'];

/** Moves a drawing to x and y, and scales it. All its steps are relative, so each number can be multiplied. */
const place = (path: string, factor: number, x: number, y: number) =>
  `M${Math.round(x)} ${Math.round(y)}${path.replace(/-?\d+/g, n => String(Math.round(+n * factor)))}`;

/** A pin with a ring as its head. The asset is drawn inside of it. */
function pin(shape: string, factor: number, x: number, y: number) {
  const made = new Map<string, string>();
  return (type: AssetType) => {
    const asset = drawing(type);
    if (!made.has(asset)) made.set(asset, shape + place(asset, factor, x - 128 * factor, y - 128 * factor));
    return made.get(asset)!;
  };
}

/** The side view of an asset type, in a box of 846.66. Types without a drawing are shown as a car. */
export const getModel = (type: AssetType) => place(drawing(type), 846.66 / 256, 0, 0);

/** The small pin, in the same box. */
export const iconPin = pin(
  'M423 847C373 741 111 630 111 312a312 312 0 1 1 624 0C735 630 473 741 423 847zM166 312a257 257 0 1 0 514 0 257 257 0 1 0-514 0z',
  1.65,
  423,
  312,
);

/** The pin below a label, in a box of 2471.4 by 1548.1. */
export const platePin = pin(
  'M1013 1394C963 1287 698 1210 698 889a315 315 0 1 1 630 0C1328 1210 1063 1287 1013 1394zM754 889a259 259 0 1 0 518 0 259 259 0 1 0-518 0z',
  1.66,
  1013,
  889,
);

/** An employee, who stands on the tip of the marker. */
export const person = (left: number, top: number, height: number) =>
  place(OUTLINES['PERSON'], height / 256, left - (76 * height) / 256, top);
