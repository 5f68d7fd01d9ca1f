/** How wide a text is. */
type Measure = (text: string) => number;

/** Adds up the widths of a text's signs, and asks for each sign once. */
export function measureBy(signWidth: Measure): Measure {
  const known = new Map<string, number>();
  return text => {
    let width = 0;
    for (const sign of text) {
      if (!known.has(sign)) known.set(sign, signWidth(sign));
      width += known.get(sign)!;
    }
    return width;
  };
}

/**
 * What stays together on a line: a word, a date with its time, an entry of "a@x.example,b@x.example", the Arabic half
 * of "KHB 1207 (ك ه ب 1207)" and "Omar(عمر)". The comma in "1,250" parts nothing.
 * A mark of `pdf-text.ts` may stand behind a bracket.
 */
const PARTS = new RegExp(
  [
    /\(\p{Script=Arabic}[^()]*\)\u061c?$/u,
    /\d{4}-\d\d-\d\d \d\d?:\d\d(?::\d\d)?[ ,]*/u,
    /(?:[^ ,]|,(?=\d{3}\b))(?:(?!\(\p{Script=Arabic})[^ ,]|,(?=\d{3}\b))*[ ,]*/u,
    /[ ,]+/u,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gu',
);
const partsOf = (line: string) => line.match(PARTS) ?? [];

/** Breaks a cell into lines that fit into its column, as long as their parts do. */
export function wrapped(cell: string, room: number, measure: Measure): string {
  if (measure(cell) <= room) return cell;
  const lines: string[] = [];
  for (const given of cell.split('\n')) {
    let line = '';
    for (const part of partsOf(given)) {
      if (line && measure((line + part).trimEnd()) > room) {
        lines.push(line.trimEnd());
        line = '';
      }
      line += part;
    }
    lines.push(line.trimEnd());
  }
  return lines.join('\n');
}

/**
 * Widths that fill the room: each column as wide as its longest cell, and where that is too much, only the widest
 * give way, down to their longest part. Where even these are too wide, again only the widest are cut.
 */
export function columnWidths(
  rows: readonly (readonly string[])[],
  room: number,
  measure: Measure,
  padding: number,
): number[] {
  const widest = (column: number, parts: (cell: string) => readonly string[]) =>
    padding +
    rows.reduce((width, row) => parts(row[column]).reduce((w, part) => Math.max(w, measure(part.trimEnd())), width), 0);
  const columns = rows[0].map((_, column) => ({
    cell: widest(column, cell => cell.split('\n')),
    part: widest(column, partsOf),
  }));
  const sum = (widths: number[]) => widths.reduce((total, width) => total + width, 0);
  const cut = (limit: number) => columns.map(({ part }) => Math.min(part, limit));
  const narrowed = (limit: number) => columns.map(({ cell, part }) => Math.min(cell, Math.max(part, limit)));
  const limited = sum(narrowed(0)) > room ? cut : narrowed;

  let low = 0;
  let high = room;
  for (let step = 0; step < 20; step++) {
    const middle = (low + high) / 2;
    if (sum(limited(middle)) > room) high = middle;
    else low = middle;
  }
  const widths = limited(low);
  return widths.map(width => (width * room) / sum(widths));
}
