import { type Position, samePlace } from '../../domain/place';

/** A longer line is continued by a new one: each new piece draws the whole line again, which would take ever longer. */
const LONGEST = 50;

/** A vehicle's trail, which grows piece by piece. */
export class Trail<Line> {
  private line?: Line;
  /** The line's corners up to the start of the newest piece. */
  private settled: Position[] = [];
  private piece: readonly Position[] = [];

  constructor(
    private readonly begin: (corners: Position[]) => Line,
    private readonly redraw: (line: Line, corners: Position[]) => void,
  ) {}

  /** A piece that starts where the last one started replaces it; one that starts at its end lengthens the line. */
  add(piece: readonly Position[]) {
    if (piece.length < 2) return;
    const longer = samePlace(piece[0], this.piece.at(-1));
    if (!samePlace(piece[0], this.piece[0])) {
      if (longer) this.settled.push(...this.piece.slice(0, -1));
      if (!longer || this.settled.length > LONGEST) this.forget();
    }
    this.piece = piece;
    const corners = [...this.settled, ...piece];
    if (this.line) this.redraw(this.line, corners);
    else this.line = this.begin(corners);
  }

  /** The next piece begins a new line. */
  forget() {
    this.line = undefined;
    this.settled = [];
    this.piece = [];
  }
}
