import { columnOf } from '../../components/report-grid/columns';
import type { Position } from '../../domain/place';
import { durationText, positionIn } from '../../domain/reports/cells';
import type { ReportRow } from '../../domain/reports/definition';
import { hasWord, isFigure } from '../../shared-mod/data-grid/columns';
import type { Where } from '../row-map/row-map';

/** How a report's rows stand on cards. */
export interface CardLook {
  /** The report's key. Its table names the fields. */
  key: string;
  /** The field that is the heading of a card: a plate or a name. */
  title: string;
  /** The fields below the heading, in their order. */
  fields: readonly string[];
  /** Fields that hold durations, which are written in words. */
  durations?: readonly string[];
  /** What a tap on the card shows on the list's map; null if the row has no position. */
  where?: (row: ReportRow) => Where | null;
  /** Whether a tap opens the public map instead of the list's own. */
  outside?: boolean;
}

/** A field as a card shows it. */
export interface CardField {
  field: string;
  head: string;
  /** Null if the field is empty. */
  text: string | null;
  kind: 'text' | 'word' | 'figure' | 'duration';
  /** The position, if the text is one: the card offers to look up its address. */
  at: Position | null;
}

export function cardField(
  row: ReportRow,
  field: string,
  { durations = [] }: CardLook,
  heads: ReadonlyMap<string, string>,
) {
  const column = columnOf([heads.get(field) ?? field, field]);
  const { value, number, head } = column;
  const text = value(row);
  const fact: CardField = { field, head, text, kind: 'text', at: positionIn(text) };
  if (durations.includes(field)) return { ...fact, text: durationText(text), kind: 'duration' } satisfies CardField;
  if (hasWord(row, column)) return { ...fact, kind: 'word' } satisfies CardField;
  const figure = number && text !== null && !isNaN(Number(text)) ? Number(text) : text;
  return isFigure(figure) ? ({ ...fact, kind: 'figure' } satisfies CardField) : fact;
}
