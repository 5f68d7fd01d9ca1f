import type { HttpInterceptorFn } from '@angular/common/http';
import { from, switchMap } from 'rxjs';
import { inParts } from '../tasks';

/** So many rows are written in a few milliseconds. */
const PART = 250;

/** A long list goes out as a file of JSON, written a part in a task: the page stays quick. */
export const writeJson: HttpInterceptorFn = (request, next) => {
  const { body } = request;
  if (!Array.isArray(body) || body.length <= PART) return next(request);
  return from(fileOf(body)).pipe(switchMap(file => next(request.clone({ body: file }))));
};

async function fileOf(rows: readonly unknown[]): Promise<Blob> {
  // the browser takes in a text with its part, and not all texts at the end
  const parts = await inParts(rows, PART, part => new Blob([JSON.stringify(part).slice(1, -1)]));
  return new Blob(['[', ...parts.flatMap((part, i) => (i ? [',', part] : [part])), ']'], { type: 'application/json' });
}
