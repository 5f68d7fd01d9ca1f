/** A table of records inside a record, or of lists of them, by their ids. */
interface Table {
  name: string;
  /** All before its first record. */
  head: string;
  /** How each record begins. */
  border: string;
}

/** The first table in a record, or in the first one of a list, whose text begins so. */
export function tableIn(text: string): Table | null {
  const found = /"([^"]*)":\{(?="[^"]*":(\[?\{"[^"]*":))/.exec(text);
  if (!found) return null;
  const [opening, name, border] = found;
  try {
    JSON.parse(`${text.slice(0, found.index)}"":0}${text[0] === '[' ? ']' : ''}`);
  } catch {
    return null; // it stands deeper
  }
  return { name, head: text.slice(0, found.index + opening.length), border };
}

/** Where a table's text can be cut: behind the last record that another one follows. */
export function cutIn(text: string, { border }: Table, end = text.length): number {
  const key = text.lastIndexOf(`":${border}`, end);
  const close = border[0] === '[' ? '}]' : '}';
  const last = text.lastIndexOf(`${close},"`, key - 1);
  const cut = last + close.length;
  return last >= 0 && text.indexOf('"', cut + 2) === key ? cut : 0;
}

/** Cuts a long record into its table's head, records that can be read by themselves, and the rest. */
export function cutRecord(text: string, length: number): string[] {
  const table = tableIn(text.slice(0, length));
  if (!table) return [text];
  const pieces = [table.head];
  let at = table.head.length;
  while (text.length - at > length) {
    const cut = cutIn(text, table, at + length);
    if (cut <= at) break;
    pieces.push(`{${text.slice(at, cut)}}`);
    at = cut + 1;
  }
  return [...pieces, text.slice(at)];
}
