import { HttpErrorResponse, type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, concatMap } from 'rxjs';
import { LONG_TEXT, type ToldPiece } from './cut-json';
import { JsonPieces } from './json-pieces';

/** Reads JSON as Angular's HttpClient would, but long answers in a worker, so that the page does not freeze. */
export const readJson: HttpInterceptorFn = (request, next) => {
  if (request.responseType !== 'json') return next(request);
  // as a blob, a long answer goes to the worker without being copied on the page
  return next(request.clone({ responseType: 'blob' })).pipe(
    concatMap(async event => (event instanceof HttpResponse ? event.clone({ body: await bodyOf(event) }) : event)),
    catchError(async ({ error, ...failure }: HttpErrorResponse) => {
      throw new HttpErrorResponse({ ...failure, url: failure.url ?? undefined, error: await refusal(error) });
    }),
  );
};

async function bodyOf({ body, headers, status, statusText, url }: HttpResponse<unknown>): Promise<unknown> {
  const file = body as Blob | null;
  if (!file?.size) return null;
  try {
    return file.size > LONG_TEXT ? await apart(file) : JSON.parse(await file.text());
  } catch (error) {
    const text = await file.text();
    throw new HttpErrorResponse({ error: { error, text }, headers, status, statusText, url: url ?? undefined });
  }
}

const textOf = async (text: Blob | string) => (typeof text === 'string' ? text : text.text());

/** What a server says with a refusal: a record, or else its text. */
async function refusal(error: unknown): Promise<unknown> {
  if (!(error instanceof Blob)) return error;
  const text = await error.text();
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
    return await heldIn(text.length > LONG_TEXT ? await apart(text) : JSON.parse(text));
  } catch {
    return text;
  }
}

interface Waiting {
  text: Blob | string;
  pieces: JsonPieces;
  resolve(held: unknown): void;
  reject(error: unknown): void;
}

let reader: Worker | undefined;
/** Calls whose JSON the worker still reads. It answers them in order. */
const waiting: Waiting[] = [];

/** Reads JSON in a worker, which hands it over in pieces. */
function apart(text: Blob | string): Promise<unknown> {
  return new Promise((resolve, reject) => {
    reader ??= begin();
    waiting.push({ text, pieces: new JsonPieces(), resolve, reject });
    reader.postMessage(text);
  });
}

function begin(): Worker {
  const worker = new Worker(new URL('./read-json.worker', import.meta.url), { type: 'module' });
  worker.onmessage = ({ data: [what, piece] }: MessageEvent<ToldPiece>) => {
    const { pieces } = waiting[0];
    if (what === 'piece') pieces.add(piece);
    else settle(waiting.shift()!, () => pieces.end(piece));
  };
  // the worker's file may be gone after an update of the app: then the page reads the JSON itself
  worker.onerror = () => {
    worker.terminate();
    reader = undefined;
    for (const one of waiting.splice(0)) settle(one, async () => JSON.parse(await textOf(one.text)));
  };
  return worker;
}

function settle({ resolve, reject }: Waiting, read: () => unknown) {
  try {
    resolve(read());
  } catch (error) {
    reject(error);
  }
}
