type Held = Record<string, unknown> | unknown[];

/** Puts together what `cutJson` has cut, piece by piece. */
export class JsonPieces {
  /** Undefined until the first piece comes: JSON knows no such value. */
  private whole: unknown;

  add(piece: string) {
    const held: unknown = JSON.parse(piece);
    if (this.whole === undefined) {
      this.whole = held;
      return;
    }
    const [path, rows] = held as [string[], Held];
    const place = path.reduce<unknown>((at, key) => (at as Record<string, unknown>)[key], this.whole);
    if (Array.isArray(place)) place.push(...(rows as unknown[]));
    else Object.assign(place as object, rows);
  }

  /** Takes the last piece, and returns the complete value. */
  end(piece: string): unknown {
    this.add(piece);
    const { whole } = this;
    this.whole = undefined;
    return whole;
  }
}
