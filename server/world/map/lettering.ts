/* Names as outlines: a picture tile can use no web font, and the names must fit their streets to the pixel. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import opentype from 'opentype.js';

const FILE = '@fontsource/ibm-plex-sans-arabic/files/ibm-plex-sans-arabic-latin-500-normal.woff';
const SIZE = 1000; // the font's own units: whole numbers
/** Height of a capital letter as a share of the type size. */
export const CAPITALS = 0.698;

let font: opentype.Font | undefined;
function plex(): opentype.Font {
  if (!font) {
    const bytes = readFileSync(createRequire(import.meta.url).resolve(FILE));
    font = opentype.parse(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.byteLength));
  }
  return font;
}

interface Lettering {
  /** Its width at size 1. */
  width: number;
  /** Path data at size 1000, starting at the left end of the base line. */
  outline: string;
}
const known = new Map<string, Lettering>();

export function lettering(text: string): Lettering {
  let found = known.get(text);
  if (!found) {
    const path = plex().getPath(text, 0, 0, SIZE);
    found = { width: plex().getAdvanceWidth(text, SIZE) / SIZE, outline: path.toPathData(1) };
    known.set(text, found);
  }
  return found;
}
