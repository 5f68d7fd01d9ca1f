import { TestBed } from '@angular/core/testing';
import { CommonService } from '../common.service';
import { Errors } from './errors';

/** What a worker tells whose file is gone. */
function lostWorker() {
  class Worker extends EventTarget {}
  vi.stubGlobal('Worker', Worker);
  const error = new Event('error');
  new Worker().dispatchEvent(error);
  return error;
}

test.each([
  ['screen', () => new TypeError('Failed to fetch dynamically imported module: http://localhost/chunk.js')],
  ['worker', lostWorker],
])('a %s whose file is gone says so, once; other errors stay in the log', (_, lose) => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const ask = vi.fn(() => new Promise(() => undefined));
  TestBed.configureTestingModule({ providers: [Errors, { provide: CommonService, useValue: { ask } }] });
  const errors = TestBed.inject(Errors);
  void errors.handleError(new TypeError('x is undefined'));
  expect(ask).not.toHaveBeenCalled();
  const gone = lose();
  void errors.handleError(gone);
  void errors.handleError(gone);
  expect(ask).toHaveBeenCalledTimes(1);
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});
