import { isFailure, isLogin, parsed, says } from './reply';

const failure = (status: number, error: unknown) => ({
  status,
  statusText: status === 200 ? 'OK' : '',
  error,
  url: '',
});

test('success is the literal text, however it arrives', () => {
  expect(says('persisted', 'persisted')).toBe(true);
  expect(says(failure(200, { error: new SyntaxError(), text: 'persisted\n' }), 'persisted')).toBe(true);
  expect(says({ message: 'Added Successfully' }, 'Added Successfully', 'Done')).toBe(true);

  expect(says(failure(500, { text: 'persisted' }), 'persisted')).toBe(false);
  expect(says(failure(500, 'persisted'), 'persisted')).toBe(false);
  expect(says('not persisted', 'persisted')).toBe(false);
  for (const nothing of [null, undefined, '', {}, [], 0]) expect(says(nothing, 'persisted')).toBe(false);
});

test('a failure is told from data', () => {
  for (const reply of [null, undefined, failure(0, null), failure(200, { text: '<html>' })])
    expect(isFailure(reply)).toBe(true);
  for (const reply of ['', {}, [], { status: 'active' }]) expect(isFailure(reply)).toBe(false);
  expect(isLogin([{}, { token: 't' }])).toBe(true);
  expect(isLogin([{ error: 'refused' }])).toBe(false);
});

test('a JSON text of another kind reads as missing', () => {
  expect(parsed('["Dashboard"]', [] as string[])).toEqual(['Dashboard']);
  for (const text of [undefined, null, '', 'undefined', 'null', '{"a":', '{"a":1}', '3'])
    expect(parsed(text, ['none'])).toEqual(['none']);
});
