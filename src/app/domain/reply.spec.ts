/*
 * Checks how replies of uncertain shape are read: as a success text, a failure, a login, rows,
 * parsed JSON or a list of texts. Replies come as plain values or wrapped in an error object, even
 * with status 200 if the body was no JSON. The cases keep an empty answer apart from a failed one.
 */
import { isFailure, loginOf, parsed, rowsOf, says, textsOf, typedLoginOf } from './reply';

const failure = (status: number, error: unknown) => ({
  status,
  statusText: status === 200 ? 'OK' : '',
  error,
  url: '',
});

test('success is the literal text, however it arrives', () => {
  expect(says('persisted', 'persisted')).toBe(true);
  // A plain text that could not be parsed arrives as an error with status 200 or 201. It still
  // counts, and a line break at its end does no harm.
  expect(says(failure(200, { error: new SyntaxError(), text: 'persisted\n' }), 'persisted')).toBe(true);
  expect(says(failure(201, { error: new SyntaxError(), text: 'persisted' }), 'persisted')).toBe(true);
  expect(says({ message: 'Added Successfully' }, 'Added Successfully', 'Done')).toBe(true);

  expect(says(failure(500, { text: 'persisted' }), 'persisted')).toBe(false);
  expect(says(failure(500, 'persisted'), 'persisted')).toBe(false);
  // The whole text must match: finding the word inside a longer one would turn a refusal into a
  // success.
  expect(says('not persisted', 'persisted')).toBe(false);
  for (const nothing of [null, undefined, '', {}, [], 0]) expect(says(nothing, 'persisted')).toBe(false);
});

test('a missing reply or an HTTP error is a failure, an empty reply is not', () => {
  for (const reply of [null, undefined, failure(0, null), failure(200, { text: '<html>' })])
    expect(isFailure(reply)).toBe(true);
  for (const reply of ['', {}, [], { status: 'active' }]) expect(isFailure(reply)).toBe(false);
});

/**
 * The token stands in the second entry; the same list without it is no login but "away".
 */
const welcome = [{ Total: 3 }, { token: 't' }];
const text = (words: string) => failure(200, { error: new SyntaxError(), text: words });

// "refused" needs a clear no from the server: an error entry, plain words or status 401. Pages,
// overload and lost connections are "away", as they say nothing about the password.
test.each([
  ['a login', welcome, welcome],
  ["the server's refusal", [{ error: 'Invalid' }], 'refused'],
  ['its refusal in plain words', text('Invalid user'), 'refused'],
  ['status 401', failure(401, { error: 'Unauthorized' }), 'refused'],
  ['status 404', failure(404, '<html>'), 'away'],
  ['status 429', failure(429, null), 'away'],
  ['no connection', failure(0, null), 'away'],
  ["somebody else's page", text('<!doctype html>'), 'away'],
  ['a login without a token', [{ Total: 3 }, {}], 'away'],
])('the answer to a login is a login, a refusal or no decision: %s', (_what, reply, outcome) =>
  expect(loginOf(reply)).toEqual(outcome),
);

// A 403 with an error record or a list of one is the server's own answer; an HTML page may come
// from something in between.
test('status 403 refuses a typed password, unless it comes with a page', () => {
  const answers = [{ error: 'Invalid credential' }, [{ error: 'Invalid credential' }], '<html>'];
  expect(answers.map(error => typedLoginOf(failure(403, error)))).toEqual(['refused', 'refused', 'away']);
});

// An empty list means that there are no rows, null that the reply can't be used. Entries that are
// no records are dropped, and a list with an error entry gives null as a whole.
test.each([
  [
    [{ id: 1 }, null, 'row', { id: 2 }],
    [{ id: 1 }, { id: 2 }],
  ],
  ['[{"id":1},null]', [{ id: 1 }]],
  ['', []],
  [{}, []],
  [{ error: 'no such list' }, null],
  ['<html>', null],
  ['3', null],
  [null, null],
  [failure(500, null), null],
])('the rows of %j', (reply, rows) => expect(rowsOf(reply as [])).toEqual(rows));

test('a JSON text of another kind reads as missing', () => {
  expect(parsed('["Dashboard"]', [] as string[])).toEqual(['Dashboard']);
  // The fallback is a list, so valid JSON of another kind, such as an object or 3, gives the
  // fallback too.
  for (const text of [undefined, null, '', 'undefined', 'null', '{"a":', '{"a":1}', '3'])
    expect(parsed(text, ['none'])).toEqual(['none']);
});

// Numbers become texts. In a record, className is taken before id and value before label.
test.each([
  [
    ['KG 1', 2],
    ['KG 1', '2'],
  ],
  ['["KG 1"]', ['KG 1']],
  [[{ classId: 'KG 1' }], ['KG 1']],
  [[{ id: 7, className: 'KG 1' }], ['KG 1']],
  [[{ label: 'Morning', value: 'M' }], ['M']],
  [{}, []],
  ['', []],
  ['busy', null],
  [{ status: 'busy' }, null],
])('the choices in %j', (reply, texts) => expect(textsOf(reply)).toEqual(texts));
