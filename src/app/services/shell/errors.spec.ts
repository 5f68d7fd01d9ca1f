/*
 * Feeds errors straight into the handler and counts how often it asks the user to load the page
 * again. The question is a mock, so no dialog opens and nothing reloads.
 */
import { TestBed } from '@angular/core/testing';
import { CommonService } from '../common.service';
import { Errors } from './errors';

const lostScreen = () => new TypeError('Failed to fetch dynamically imported module: http://localhost/chunk.js');

/** What a worker tells whose file is gone. */
function lostWorker() {
  // The handler tests `instanceof Worker`, so the stub must still be in place when the error
  // arrives there. Dispatching the event is what sets its `target`.
  class Worker extends EventTarget {}
  vi.stubGlobal('Worker', Worker);
  const error = new Event('error');
  new Worker().dispatchEvent(error);
  return error;
}

function setUp() {
  // The promise never settles, so the question stays open, and a second error must not ask again.
  const ask = vi.fn(() => new Promise(() => undefined));
  TestBed.configureTestingModule({ providers: [Errors, { provide: CommonService, useValue: { ask } }] });
  return { ask, errors: TestBed.inject(Errors) };
}

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => undefined));
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test.each([
  ['screen', lostScreen],
  ['part of a screen', () => new Error('NG0750')],
  ['worker', lostWorker],
])('a %s whose file is gone says so, once; other errors stay in the log', (_, lose) => {
  const { ask, errors } = setUp();
  void errors.handleError(new TypeError('x is undefined'));
  expect(ask).not.toHaveBeenCalled();
  const gone = lose();
  void errors.handleError(gone);
  void errors.handleError(gone);
  expect(ask).toHaveBeenCalledTimes(1);
});

test('no error is shown if the user leaves the page while a screen is loading', () => {
  const { ask, errors } = setUp();
  // The handler compares this event's time with the current one, and far less than its second
  // passes here.
  dispatchEvent(new Event('beforeunload'));
  void errors.handleError(lostScreen());
  expect(ask).not.toHaveBeenCalled();
});
