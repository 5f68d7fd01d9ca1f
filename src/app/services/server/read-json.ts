import { HttpErrorResponse, type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, concatMap } from 'rxjs';
import { isRecord } from '../../domain/reply';
import { hiddenTask } from '../tasks';
import { cutIn, tableIn } from './cut-json';

/** A text of so many signs fits into memory that the browser has at hand, also in Arabic: a longer one takes twice as long. */
const PART = 50_000;
/** A task reads for so long. */
const TURN_MS = 10;

/** Answers as the client's own reading of JSON would, but long lists are read in several tasks: the page stays quick. */
export const readJson: HttpInterceptorFn = (request, next) => {
  if (request.responseType !== 'json') return next(request);
  return next(request.clone({ responseType: 'arraybuffer' })).pipe(
    concatMap(async event => (event instanceof HttpResponse ? event.clone({ body: await bodyOf(event) }) : event)),
    catchError(({ error, ...failure }: HttpErrorResponse) => {
      throw new HttpErrorResponse({ ...failure, url: failure.url ?? undefined, error: refusal(error) });
    }),
  );
};

async function bodyOf({ body, headers, status, statusText, url }: HttpResponse<unknown>): Promise<unknown> {
  const bytes = new Uint8Array((body as ArrayBuffer | null) ?? []);
  /** To take a long answer over, to read it and to use it are three tasks. */
  const pause = () => bytes.length > PART && hiddenTask();
  try {
    await pause();
    const held = bytes.length ? await inParts(bytes) : null;
    await pause();
    return held;
  } catch (error) {
    const text = new TextDecoder().decode(bytes);
    throw new HttpErrorResponse({ error: { error, text }, headers, status, statusText, url: url ?? undefined });
  }
}

/** What a server says with a refusal: a record, or else its text. */
function refusal(error: unknown): unknown {
  if (!(error instanceof ArrayBuffer)) return error;
  const text = new TextDecoder().decode(error);
  try {
    return text ? JSON.parse(text) : null;
  } catch {
    return text;
  }
}

const [BRACE, OPEN, CLOSE] = [...'{[]'].map(sign => sign.charCodeAt(0));

export function inParts(bytes: Uint8Array, part = PART): Promise<unknown> {
  if (bytes.length > part && bytes[0] === BRACE) return recordInParts(bytes, part);
  const start = new TextDecoder().decode(bytes.subarray(0, part));
  return (cutOf(start) ? listInParts : tableInParts)(decoded(bytes, part));
}

/** What a text holds that is JSON, or JSON inside a JSON text; itself, if it is neither. */
export async function heldIn(text: unknown, part = PART): Promise<unknown> {
  if (typeof text !== 'string') return text;
  try {
    if (text[0] === '{') return await tableInParts(pieces(text, part));
    return await listInParts(text[0] === '"' ? unquoted(text, part) : pieces(text, part));
  } catch {
    return text;
  }
}

/** What a long record holds that came as `cutRecord` cuts it; its text, if it can't be read so. */
export async function heldInPieces([head, ...rows]: readonly string[]): Promise<unknown> {
  const end = rows.pop();
  const rest = turns();
  const table = {};
  try {
    for (const row of rows) {
      Object.assign(table, JSON.parse(row));
      await rest();
    }
    return whole(JSON.parse(head + end) as Held, /([^"]*)":\{$/.exec(head)![1], table);
  } catch {
    return [head, ...rows.map(row => `${row.slice(1, -1)},`), end].join(''); // a record holds others of its kind
  }
}

function* decoded(bytes: Uint8Array, part: number) {
  const decoder = new TextDecoder();
  for (let at = 0; at < bytes.length; at += part)
    yield decoder.decode(bytes.subarray(at, at + part), { stream: at + part < bytes.length });
}
function* pieces(text: string, part: number) {
  for (let at = 0; at < text.length; at += part) yield text.slice(at, at + part);
}
/** It is cut behind a comma, which no escaped sign has. */
function* unquoted(text: string, part: number) {
  const last = text.length - 1;
  for (let at = 1, end; at < last; at = end) {
    end = at + part < last ? text.lastIndexOf(',', at + part) + 1 : last;
    if (end <= at) end = last;
    yield JSON.parse(`"${text.slice(at, end)}"`) as string;
  }
}

/** Stands in a record for a list that is read apart, with the list's number. */
const APART = 'list read apart';

/** A record's long lists are read one after the other, and then the record itself. */
async function recordInParts(bytes: Uint8Array, part: number): Promise<unknown> {
  const decoder = new TextDecoder();
  const lists: unknown[] = [];
  let frame = '';
  let at = 0;
  try {
    for (let open = bytes.indexOf(OPEN); open >= 0;) {
      const end = bytes.indexOf(CLOSE, open) + 1 || bytes.length;
      if (end - open > part) {
        frame += decoder.decode(bytes.subarray(at, open)) + JSON.stringify({ [APART]: lists.length });
        await hiddenTask();
        lists.push(await listInParts(decoded(bytes.subarray(open, end), part)));
        at = end;
      }
      open = bytes.indexOf(OPEN, end);
    }
    if (!lists.length) return await tableInParts(decoded(bytes, part));
    frame += decoder.decode(bytes.subarray(at));
    const inPlace = (_: string, value: unknown) =>
      isRecord(value) && APART in value ? lists[value[APART] as number] : value;
    return JSON.parse(frame, inPlace) as unknown;
  } catch {
    return JSON.parse(decoder.decode(bytes)) as unknown; // the records of a list hold lists, or brackets
  }
}

/** A pause whenever a task has read for long enough. */
function turns() {
  let turn = performance.now();
  return async () => {
    if (performance.now() - turn < TURN_MS) return;
    await hiddenTask();
    turn = performance.now();
  };
}

type Held = Record<string, object> | Record<string, object>[];

/** Puts the records that were read apart before the rest of their table. */
function whole(held: Held, table: string, rows: object): Held {
  const record = Array.isArray(held) ? held[0] : held;
  record[table] = Object.assign(rows, record[table]);
  return held;
}

/** A record's table of records, such as a fleet's, is cut as a list is. The record may be the first of a list. */
async function tableInParts(parts: Iterable<string>): Promise<unknown> {
  const rows: Record<string, unknown> = {};
  const rest = turns();
  let text = '';
  let table: ReturnType<typeof tableIn> | undefined;
  let isCut = true;
  const takeRows = () => {
    if (table === undefined) text = text.slice((table = tableIn(text))?.head.length);
    const cut = table && isCut && cutIn(text, table);
    if (!cut) return;
    try {
      Object.assign(rows, JSON.parse(`{${text.slice(0, cut)}}`));
      text = text.slice(cut + 1);
    } catch {
      isCut = false; // a record holds others of its kind
    }
  };
  for (const part of parts) {
    if (text) takeRows();
    text += part;
    await rest();
  }
  const held = JSON.parse((table?.head ?? '') + text) as Held;
  return table ? whole(held, table.name, rows) : held;
}

const firstOf = (text: string) => /^\[(\{"[^"]*":)/.exec(text)?.[1] ?? '';
/** Where a list can be cut: before its last record that begins like the first. Nowhere while there is but one. */
const cutOf = (text: string, border = firstOf(text)) => (border ? Math.max(0, text.lastIndexOf(`},${border}`)) : 0);

/** A list is cut where a record follows that begins like the first. Cut elsewhere, it would not be JSON. */
async function listInParts(parts: Iterable<string>): Promise<unknown> {
  const rows: unknown[] = [];
  let text = '';
  let border: string | undefined;
  const rest = turns();
  const takeRows = () => {
    border ??= firstOf(text);
    const cut = cutOf(text, border);
    if (!cut) return;
    try {
      rows.push(...(JSON.parse(`${text.slice(0, cut + 1)}]`) as unknown[]));
      text = `[${text.slice(cut + 2)}`;
    } catch {
      border = ''; // a record holds others of its kind
    }
  };
  for (const part of parts) {
    if (text) takeRows();
    text += part;
    await rest();
  }
  const last: unknown = JSON.parse(text);
  return rows.length ? rows.concat(last) : last;
}
