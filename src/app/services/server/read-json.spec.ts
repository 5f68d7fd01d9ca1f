/*
 * Tests the way of long JSON from `cutJson` through a worker to `JsonPieces`, and what `heldIn`
 * and the interceptor `readJson` make of it. `Reader` takes the worker's place and calls
 * `onmessage` in the test's own thread. One test replaces it with a worker that fails; the last
 * runs the interceptor against Angular's fake server.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Blob } from 'node:buffer';
import { firstValueFrom } from 'rxjs';
import { cutJson, LONG_TEXT } from './cut-json';
import { JsonPieces } from './json-pieces';
import { heldIn, readJson } from './read-json';

/** Reads as the worker does. */
class Reader {
  onmessage?: (event: { data: unknown }) => void;
  async postMessage(text: string | Blob) {
    // Limits of 10 letters and 2 entries cut even small values, so that pieces come before the
    // final message.
    const pieces = cutJson(typeof text === 'string' ? text : await text.text(), 10, 2);
    const last = pieces.pop();
    for (const piece of pieces) this.onmessage?.({ data: ['piece', piece] });
    this.onmessage?.({ data: ['message', last] });
  }
}
beforeEach(() => {
  vi.stubGlobal('Worker', Reader);
  vi.stubGlobal('Blob', Blob); // one that can tell its text
});
afterEach(() => vi.unstubAllGlobals());

test.each<[string, unknown]>([
  ['a list', [{ id: 1 }, 2, null, 'ن', []]],
  ['a table of lists in a list', [{ n: 1, all: { x: [{ id: 1 }, 2, 3], y: [], z: [4] }, m: {} }, { all: { x: 1 } }]],
  ['lists in a record', { name: '[1]', all: [{ id: 1 }, { id: [2, 3, 4] }, 5], few: [], in: { it: [3, 'ن', 4] } }],
  ['a text', '[1,2]'],
])('%s is the same however it is cut', (_, value) => {
  // `many` runs through 1 to 4: `long` 3 gives 4, and `long` 4 gives 1, with which even a list of
  // one entry is cut out.
  for (let long = 1; long < 30; long++) {
    const pieces = cutJson(JSON.stringify(value), long, 1 + (long % 4));
    const whole = new JsonPieces();
    const last = pieces.pop()!;
    for (const piece of pieces) whole.add(piece);
    expect(JSON.stringify(whole.end(last))).toBe(JSON.stringify(value));
  }
});

test('JSON is found in a text, also if it is inside another text', async () => {
  const rows = Array.from({ length: LONG_TEXT / 10 }, (_, id) => ({ id }));
  const text = JSON.stringify(rows);
  // The 5,000 rows make some 59,000 letters, more than `LONG_TEXT`, so both texts go to the
  // worker. The doubly encoded one comes back as a string, which `heldIn` then reads once more.
  for (const held of [rows, text, JSON.stringify(text)]) expect(await heldIn(held)).toEqual(rows);
  for (const other of ['success', '<p>'.repeat(LONG_TEXT)]) expect(await heldIn(other)).toBe(other);
});

test('without its worker, a long text is read all the same', async () => {
  class Gone {
    onerror?: () => void;
    /**
     * Both calls below are already waiting when the first of these microtasks runs, so one failure
     * must settle the two.
     */
    postMessage = () => queueMicrotask(() => this.onerror?.());
    terminate() {}
  }
  vi.stubGlobal('Worker', Gone);
  // `read-json` keeps its worker in a module variable, so only a fresh import is sure to start a
  // `Gone`.
  vi.resetModules();
  const alone = await import('./read-json');
  const rows = Array.from({ length: LONG_TEXT }, (_, id) => id);
  expect(await Promise.all([alone.heldIn(JSON.stringify(rows)), alone.heldIn('<p>'.repeat(LONG_TEXT))])).toEqual([
    rows,
    '<p>'.repeat(LONG_TEXT),
  ]);
});

test('a reply becomes JSON or null; any other text is a failure that contains the text', async () => {
  TestBed.configureTestingModule({
    providers: [provideHttpClient(withInterceptors([readJson])), provideHttpClientTesting()],
  });
  const server = TestBed.inject(HttpTestingController);
  const asked = async (text: string, status = 200) => {
    const answer = firstValueFrom(TestBed.inject(HttpClient).get('/rows')).catch(failure => failure);
    // The interceptor asks for a blob, so the fake server has to answer with one.
    server.expectOne('/rows').flush(new Blob([text]), { status, statusText: 'Said' });
    return answer;
  };
  expect(await asked('{"ok":true}')).toEqual({ ok: true });
  expect(await asked(JSON.stringify({ ok: ' '.repeat(LONG_TEXT) }))).toEqual({ ok: ' '.repeat(LONG_TEXT) });
  expect(await asked('')).toBeNull();
  expect(await asked('success')).toMatchObject({ status: 200, url: '/rows', error: { text: 'success' } });
  expect(await asked('<p>'.repeat(LONG_TEXT))).toMatchObject({ status: 200, url: '/rows' });
  expect(await asked('{"error":"Unauthorized"}', 401)).toMatchObject({ status: 401, error: { error: 'Unauthorized' } });
  expect(await asked('Busy', 503)).toMatchObject({ status: 503, statusText: 'Said', error: 'Busy' });
});
