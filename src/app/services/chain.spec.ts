/*
 * Checks that `Chain` makes the calls of a save in order, stops at the first step that isn't done,
 * and resumes for the same key without repeating confirmed steps. The first tests use three steps
 * from `steps`, whose calls note their names in `sent`. The later ones take a single step and vary
 * what `look` finds, what `call` answers and which `request` is sent, since these decide whether a
 * record counts as the chain's own.
 */
import { of, throwError } from 'rxjs';
import type { Presence } from '../domain/reply';
import { Chain, type Step, type StepResult } from './chain';

describe('a chain of calls', () => {
  let sent: string[];
  /** Three steps that go well, unless they get another call here. */
  const steps = (calls: Record<string, Step['call']> = {}): Step[] =>
    ['stock', 'assign', 'create'].map(name => ({
      name,
      // Notes the name before the replacement call runs, so a step that is refused or throws
      // counts as sent too. It reads `sent` anew each time, so steps built before a test empties
      // the list still write to the new one.
      call: () => {
        sent.push(name);
        return calls[name]?.() ?? of('done');
      },
    }));
  beforeEach(() => (sent = []));

  it('makes one call after another, and tells which are done', async () => {
    const chain = new Chain();
    const seen: unknown[] = [];
    // Serves as the call of a step and so sees the chain's state in the middle of a run. A promise
    // will do, as `call` may return any `ObservableInput`.
    const look = async () => {
      seen.push([chain.running(), chain.done()]);
      return 'done' as const;
    };
    expect(await chain.run('1', steps({ stock: look, create: look }))).toEqual({ done: true });
    expect(seen).toEqual([
      [true, []],
      [true, ['stock', 'assign']],
    ]);
    expect(chain.running()).toBe(false);
  });

  it('leaves out a step that is not needed', async () => {
    const [stock, ...others] = steps();
    await new Chain().run('1', [{ ...stock, needed: false }, ...others]);
    expect(sent).toEqual(['assign', 'create']);
  });

  it('goes on where it stopped, but only for the same key', async () => {
    const chain = new Chain();
    const refused = steps({ create: () => of('refused') });
    expect(await chain.run(['ACME', '1'], refused)).toEqual({ done: false, at: 'create' });
    expect([chain.running(), chain.done()]).toEqual([false, ['stock', 'assign']]);
    // The second key has its own list of done steps, so it begins with 'stock' and stops at
    // 'create' as well. That leaves something for `forget` to clear further down.
    await chain.run(['ACME', '2'], refused);
    sent = [];
    await chain.run(['ACME', '1'], steps());
    expect(sent).toEqual(['create']);
    await chain.run(['ACME', '1'], steps());
    expect(sent).toEqual(['create', 'stock', 'assign', 'create']); // that one was over
    // Without this, the run for ['ACME', '2'] would send just 'create', since its first two steps
    // were confirmed above.
    chain.forget();
    sent = [];
    await chain.run(['ACME', '2'], steps());
    expect(sent).toEqual(['stock', 'assign', 'create']);
  });

  // The error is caught inside the chain, and the empty array is a call that completes without a
  // value. Both count as 'away', which stops the chain without a reason.
  it.each<[string, Step['call'], string | undefined]>([
    ['with the reason for a refusal', () => of({ refused: 'exists' }), 'exists'],
    ['after an error', () => throwError(() => new Error('lost')), undefined],
    ['when the session has ended', () => [], undefined],
  ])('stops %s', async (_, assign, tell) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    expect(await new Chain().run('1', steps({ assign }))).toEqual({ done: false, at: 'assign', tell });
    expect(sent).toEqual(['stock', 'assign']);
  });

  // The step has no `request`, so a record that is found counts as its own. With 'away' nothing is
  // sent, because a second call might create the record twice.
  it.each([
    ['there', { done: true }, []],
    ['missing', { done: true }, ['create']],
    ['away', { done: false, at: 'create' }, []],
  ] as const)('asks whether an earlier try has arrived: %s', async (found, ending, calls) => {
    const [, , create] = steps();
    expect(await new Chain().run('1', [{ ...create, look: () => of(found) }])).toEqual(ending);
    expect(sent).toEqual(calls);
  });

  it.each<[string, StepResult | Presence, object]>([
    ['is done if it is there', 'there', { done: true }],
    ['stops if it is not', 'missing', { done: false, at: 'create' }],
    ['stops if nobody knows', 'away', { done: false, at: 'create' }],
    [
      'stops with the reason if it can’t be used',
      { refused: 'first entries' },
      { at: 'create', tell: 'first entries' },
    ],
  ])('looks for the record at once after a lost answer, and %s', async (_, found, ending) => {
    // The first answer is for the search before the call, the second for the search after the call
    // has come back as 'away'.
    const look = vi.fn().mockReturnValueOnce(of('missing')).mockReturnValueOnce(of(found));
    const call = () => of('away' as const);
    expect(await new Chain().run('1', [{ name: 'create', look, call }])).toMatchObject(ending);
  });

  const ACME = { id: 'acme', password: 'secret' };
  const CORRECTED = { id: 'acme', password: 'corrected' };
  const EXISTS = { refused: 'exists' };
  // `found` is what the search reports during that try. `answer` matters only if the call is made:
  // when the record is recognised as the chain's own, the try ends before it.
  type Try = [request: object, found: Presence, answer: StepResult];
  /** Each try: what is sent, whether the record is in the server's list before, and the answer to the call. */
  it.each<[string, Try[], ending: 'done' | 'stopped', sent: number]>([
    [
      'is done if the answer was lost',
      [
        [ACME, 'missing', 'away'],
        [ACME, 'there', EXISTS],
      ],
      'done',
      1,
    ],
    [
      'is sent again if the request was lost',
      [
        [ACME, 'missing', 'away'],
        [ACME, 'missing', 'done'],
      ],
      'done',
      2,
    ],
    [
      'waits until the list says so',
      [
        [ACME, 'missing', 'away'],
        [ACME, 'away', EXISTS],
      ],
      'stopped',
      1,
    ],
    [
      'is somebody else’s if it was there before',
      [
        [ACME, 'there', 'away'],
        [ACME, 'there', EXISTS],
      ],
      'stopped',
      2,
    ],
    [
      'may be so if nobody knows',
      [
        [ACME, 'away', 'away'],
        [ACME, 'there', EXISTS],
      ],
      'stopped',
      2,
    ],
    [
      'is not what a refused try has sent',
      [
        [ACME, 'missing', 'refused'],
        [ACME, 'there', EXISTS],
      ],
      'stopped',
      2,
    ],
    [
      'is not what is sent now',
      [
        [ACME, 'missing', 'away'],
        [CORRECTED, 'there', EXISTS],
      ],
      'stopped',
      2,
    ],
    [
      'is done with the first entries, after others were refused',
      [
        [ACME, 'missing', 'away'],
        [CORRECTED, 'there', EXISTS],
        [ACME, 'there', EXISTS],
      ],
      'done',
      2,
    ],
    [
      'is refused once it is done, also with the same entries',
      [
        [ACME, 'missing', 'away'],
        [ACME, 'there', EXISTS],
        [ACME, 'there', EXISTS],
      ],
      'stopped',
      2,
    ],
  ])('a record that may be somebody else’s %s', async (_, tries, ending, times) => {
    // One chain serves all tries, as it remembers the request that got no answer. Take the first
    // case: 'missing' and then 'away' store ACME; the second try sends ACME again, finds 'there'
    // and is done, after one call. Had the record been there at the first try, nothing would be
    // stored, and the second try would call again and be refused.
    const chain = new Chain();
    const call = vi.fn();
    let last = {};
    for (const [request, found, answer] of tries) {
      call.mockReturnValue(of(answer));
      last = await chain.run('acme', [{ name: 'create', request, look: () => of(found), call }]);
    }
    // Only the ending of the last try counts, but the calls of all tries are added up.
    expect([last, call.mock.calls.length]).toEqual([expect.objectContaining({ done: ending === 'done' }), times]);
  });
});
