/** A text with more letters would hold up the page. */
export const LONG_TEXT = 50_000;
/** Lists and tables with fewer entries may hold a long one. */
const MANY = 50;

/**
 * Cuts a long JSON text: its long lists and tables come behind the rest, some rows in a piece, each with the path to its
 * place. What is no JSON stays as it is.
 */
export function cutJson(text: string, long = LONG_TEXT, many = MANY): string[] {
  if (text.length <= long) return [text];
  const pieces: string[] = [];
  const frameOf = (held: unknown, path: readonly string[]): unknown => {
    if (typeof held !== 'object' || !held) return held;
    const rows = Object.entries(held);
    const madeOf = (some: typeof rows) =>
      Array.isArray(held) ? some.map(([, value]) => value) : Object.fromEntries(some);
    if (rows.length < many) return madeOf(rows.map(([key, value]) => [key, frameOf(value, [...path, key])]));
    const few = Math.ceil((rows.length * long) / JSON.stringify(held).length);
    for (let at = 0; at < rows.length; at += few) pieces.push(JSON.stringify([path, madeOf(rows.slice(at, at + few))]));
    return madeOf([]);
  };
  try {
    return [JSON.stringify(frameOf(JSON.parse(text), [])), ...pieces];
  } catch {
    return [text];
  }
}

/** A piece of a text, or the last one. */
export type ToldPiece = ['piece' | 'message', string];

/** Hands a text over to the page, where each piece is a task of its own. */
export function tellJson(text: string, tell: (piece: ToldPiece) => void) {
  const pieces = cutJson(text);
  pieces.forEach((piece, i) => tell([i < pieces.length - 1 ? 'piece' : 'message', piece]));
}
