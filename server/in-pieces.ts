import { setImmediate } from 'node:timers/promises';

const PIECE_MS = 20;

/** Goes through a long list in several tasks, so that other requests are answered meanwhile. */
export async function inPieces<T, R>(items: readonly T[], work: (item: T) => readonly R[]): Promise<R[]> {
  const found: R[] = [];
  let begun = performance.now();
  for (const item of items) {
    found.push(...work(item));
    if (performance.now() - begun < PIECE_MS) continue;
    await setImmediate();
    begun = performance.now();
  }
  return found;
}
