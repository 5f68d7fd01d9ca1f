import { HttpErrorResponse, type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, concatMap } from 'rxjs';
import { LONG, type ToldPiece } from './cut-json';
import { JsonPieces } from './json-pieces';

/** Answers as the client's own reading of JSON would, but long ones are read apart from the page, which stays quick. */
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
  const bytes = (body as ArrayBuffer | null) ?? new ArrayBuffer();
  const text = bytes.byteLength > LONG ? '' : new TextDecoder().decode(bytes);
  try {
    if (bytes.byteLength > LONG) return await apart(bytes, [bytes]);
    return text ? JSON.parse(text) : null;
  } catch (error) {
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

/** What a text holds that is JSON, or JSON inside a JSON text; itself, if it is neither. */
export async function heldIn(text: unknown): Promise<unknown> {
  if (typeof text !== 'string') return text;
  try {
    return await heldIn(text.length > LONG ? await apart(text) : JSON.parse(text));
  } catch {
    return text;
  }
}

interface Waiting {
  pieces: JsonPieces;
  resolve(held: unknown): void;
  reject(error: unknown): void;
}

let reader: Worker | undefined;
/** It answers one after the other. */
const waiting: Waiting[] = [];

/** Reads JSON in a thread of its own, from where it comes in pieces. */
function apart(text: ArrayBuffer | string, owned: ArrayBuffer[] = []): Promise<unknown> {
  return new Promise((resolve, reject) => {
    reader ??= begin();
    waiting.push({ pieces: new JsonPieces(), resolve, reject });
    reader.postMessage(text, owned);
  });
}

function begin(): Worker {
  const worker = new Worker(new URL('./read-json.worker', import.meta.url), { type: 'module' });
  worker.onmessage = ({ data: [what, piece] }: MessageEvent<ToldPiece>) => {
    const { pieces, resolve, reject } = waiting[0];
    if (what === 'piece') return pieces.add(piece);
    waiting.shift();
    try {
      resolve(pieces.end(piece));
    } catch (error) {
      reject(error);
    }
  };
  worker.onerror = () => {
    reader = undefined;
    for (const { reject } of waiting.splice(0)) reject(new Error('No worker'));
  };
  return worker;
}
