/**
 * Widths that fill the room: each column as wide as its longest cell, and where that is too much, only the widest
 * give way, down to their longest word.
 */
export function columnWidths(
  rows: readonly (readonly string[])[],
  room: number,
  signWidth: (sign: string) => number,
  padding: number,
): number[] {
  const known = new Map<string, number>();
  const measure = (text: string) => {
    let width = 0;
    for (const sign of text) {
      if (!known.has(sign)) known.set(sign, signWidth(sign));
      width += known.get(sign)!;
    }
    return width;
  };
  const widest = (column: number, parts: (cell: string) => string[]) =>
    padding + rows.reduce((width, row) => parts(row[column]).reduce((w, part) => Math.max(w, measure(part)), width), 0);

  const columns = rows[0].map((_, column) => ({
    cell: widest(column, cell => [cell]),
    word: widest(column, cell => cell.split(' ')),
  }));
  const sum = (widths: number[]) => widths.reduce((total, width) => total + width, 0);
  const limited = (limit: number) => columns.map(({ cell, word }) => Math.min(cell, Math.max(word, limit)));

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
