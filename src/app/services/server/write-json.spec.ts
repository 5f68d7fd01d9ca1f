/*
 * Sends bodies through the interceptor and compares what reaches the testing backend with plain
 * `JSON.stringify`, or with the very object that was posted.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { writeJson } from './write-json';

const textOf = (file: Blob) =>
  new Promise(resolve => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result);
    reader.readAsText(file);
  });
/**
 * The `undefined` member must vanish as it does in ordinary JSON, and the non-Latin names must
 * survive being written in parts.
 */
const list = (length: number) => Array.from({ length }, (_, id) => ({ id, name: `ن د ك ${id}`, none: undefined }));

test('a long list goes out whole, as JSON; others go out as they are', async () => {
  TestBed.configureTestingModule({
    providers: [provideHttpClient(withInterceptors([writeJson])), provideHttpClientTesting()],
  });
  const server = TestBed.inject(HttpTestingController);
  const sent = (body: unknown) => {
    TestBed.inject(HttpClient).post('/rows', body).subscribe();
    // A long list is written over several tasks, so its request reaches the backend later than the
    // call.
    return vi.waitFor(() => server.expectOne('/rows').request.body);
  };
  // With parts of 250 rows, 501 leaves a last part of one row, 1000 fills four exactly, and 1234
  // ends with 234.
  for (const length of [501, 1000, 1234]) {
    const file: Blob = await sent(list(length));
    expect([file.type, await textOf(file)]).toEqual(['application/json', JSON.stringify(list(length))]);
  }
  for (const body of [list(2), { rows: list(1000) }, 'text', null]) expect(await sent(body)).toBe(body);
});
