import { TestBed } from '@angular/core/testing';
import { CommonService } from '../common.service';
import { Errors } from './errors';

test('a screen whose file is gone says so, once; other errors stay in the log', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const ask = vi.fn(() => new Promise(() => undefined));
  TestBed.configureTestingModule({ providers: [Errors, { provide: CommonService, useValue: { ask } }] });
  const errors = TestBed.inject(Errors);
  void errors.handleError(new TypeError('x is undefined'));
  expect(ask).not.toHaveBeenCalled();
  const gone = new TypeError('Failed to fetch dynamically imported module: http://localhost/chunk.js');
  void errors.handleError(gone);
  void errors.handleError(gone);
  expect(ask).toHaveBeenCalledTimes(1);
  vi.restoreAllMocks();
});
