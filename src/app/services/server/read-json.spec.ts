import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { cutRecord } from './cut-json';
import { heldIn, heldInPieces, inParts, readJson } from './read-json';

const bytes = (text: string) => new TextEncoder().encode(text);

test.each<[string, unknown]>([
  ['records', Array.from({ length: 20 }, (_, id) => ({ id, name: `ن د ك ${id}` }))],
  ['a record that holds records of its kind', Array.from({ length: 9 }, (_, id) => ({ id, inner: [{ id }, { id }] }))],
  ['a text that looks like a border', [{ id: '},{"id":' }, { id: '"},{"id":"' }, { id: 3 }]],
  ['records of other kinds', [{ a: 1 }, { b: [1, 2] }, 3, null, 'x', []]],
  ['a record', { rows: [{ id: 1 }, { id: 2 }] }],
  [
    'a table in a record',
    { n: { a: 1 }, all: { x: { id: 1 }, '},': { id: '},"y":{"id":' }, y: { id: 3 } }, last: [1] },
  ],
  ['a table in a list', [{ n: 1, all: { x: { id: 1 }, y: { id: 2 }, z: { id: 3 } }, m: {} }, { all: { x: 1 } }]],
  [
    'a table of lists',
    [
      {
        n: 1,
        all: { x: [{ id: 1 }, { id: 2 }], y: [], z: [{ id: '}],"a":[{"id":' }], a: [{ id: 3 }, 4], b: [{ id: 5 }] },
      },
      {},
    ],
  ],
  ['a table with tables', { all: { x: { id: { x: { id: 1 }, y: { id: 2 } } }, y: { id: 3 }, z: { id: 4 } }, last: 1 }],
  ['lists in a record', { name: '[1]', all: [{ id: 1 }, { id: 2 }], few: [], in: { it: [3, 'ن'], on: [{ a: [4] }] } }],
])('%s are the same however they are cut', async (_, value) => {
  for (let part = 1; part < 90; part++) expect(await inParts(bytes(JSON.stringify(value)), part)).toEqual(value);
  for (const text of [JSON.stringify(value), JSON.stringify(JSON.stringify(value))])
    for (let part = 1; part < 90; part++) expect(await heldIn(text, part)).toEqual(value);
  const text = JSON.stringify(value);
  for (let part = 1; part < 90; part++) {
    const pieces = cutRecord(text, part);
    const held = pieces.length > 1 ? await heldInPieces(pieces) : text;
    expect(typeof held === 'string' ? JSON.parse(held) : held).toEqual(value);
  }
});

test('an answer is JSON, nothing, or a failure that tells what came', async () => {
  TestBed.configureTestingModule({
    providers: [provideHttpClient(withInterceptors([readJson])), provideHttpClientTesting()],
  });
  const server = TestBed.inject(HttpTestingController);
  const asked = async (text: string, status = 200) => {
    const answer = firstValueFrom(TestBed.inject(HttpClient).get('/rows')).catch(failure => failure);
    server.expectOne('/rows').flush(Uint8Array.from(bytes(text)).buffer, { status, statusText: 'Said' });
    return answer;
  };
  expect(await asked('{"ok":true}')).toEqual({ ok: true });
  expect(await asked('')).toBeNull();
  expect(await asked('success')).toMatchObject({ status: 200, url: '/rows', error: { text: 'success' } });
  expect(await asked('{"error":"Unauthorized"}', 401)).toMatchObject({ status: 401, error: { error: 'Unauthorized' } });
  expect(await asked('Busy', 503)).toMatchObject({ status: 503, statusText: 'Said', error: 'Busy' });
});
