import type { HttpInterceptorFn } from '@angular/common/http';
import { from, switchMap } from 'rxjs';
import { hiddenTask } from '../tasks';

/** So many rows are written in a few milliseconds. */
const PART = 250;

/** A long list goes out as a file of JSON, written a part in a task: the page stays quick. */
export const writeJson: HttpInterceptorFn = (request, next) => {
  const { body } = request;
  if (!Array.isArray(body) || body.length <= PART) return next(request);
  return from(fileOf(body)).pipe(switchMap(file => next(request.clone({ body: file }))));
};

async function fileOf(rows: readonly unknown[]): Promise<Blob> {
  const parts: (Blob | string)[] = [];
  for (let at = 0; at < rows.length; at += PART) {
    if (at) await hiddenTask();
    // the browser takes in a text with its part, and not all texts at the end
    parts.push(at ? ',' : '[', new Blob([JSON.stringify(rows.slice(at, at + PART)).slice(1, -1)]));
  }
  return new Blob([...parts, ']'], { type: 'application/json' });
}
