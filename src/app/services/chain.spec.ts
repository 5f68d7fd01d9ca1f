import { of, throwError } from 'rxjs';
import { Chain, type Step } from './chain';

describe('a chain of calls', () => {
  let sent: string[];
  /** Steps named after their answers so far: what a name lacks goes well. */
  const steps = (answers: Record<string, Step['call']> = {}): Step[] =>
    ['stock', 'assign', 'create'].map(name => ({
      name,
      call: () => {
        sent.push(name);
        return answers[name]?.() ?? of(true);
      },
      refusal: `no ${name}`,
    }));
  beforeEach(() => (sent = []));

  it('makes one call after another and tells how far it is', async () => {
    const chain = new Chain();
    const seen: unknown[] = [];
    const look = async () => {
      seen.push([chain.running(), chain.progress(), chain.done()]);
      return true;
    };
    expect(await chain.run('1', steps({ stock: look, create: look }))).toEqual({});
    expect(seen).toEqual([
      [true, 0, []],
      [true, 2 / 3, ['stock', 'assign']],
    ]);
    expect([chain.running(), chain.progress()]).toEqual([false, 1]);
  });

  it('goes on where it stopped, but only for the same key', async () => {
    const chain = new Chain();
    const refused = steps({ create: () => of(false) });
    expect(await chain.run(['ACME', '1'], refused)).toEqual({ at: 'create', tell: 'no create' });
    expect(chain.progress()).toBe(2 / 3);
    await chain.run(['ACME', '2'], refused);
    sent = [];
    await chain.run(['ACME', '1'], steps());
    expect(sent).toEqual(['create']);
    await chain.run(['ACME', '1'], steps());
    expect(sent).toEqual(['create', 'stock', 'assign', 'create']); // that one was over
  });

  it.each<[string, Step['call'], string]>([
    ['the words of the answer', () => of('exists'), 'exists'],
    ['its own words after a lost call', () => throwError(() => new Error('lost')), 'no assign'],
    ['its own words when the session has ended', () => [], 'no assign'],
  ])('stops with %s', async (_, assign, tell) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    expect(await new Chain().run('1', steps({ assign }))).toEqual({ at: 'assign', tell });
    expect(sent).toEqual(['stock', 'assign']);
  });

  it('does nothing at a second press', async () => {
    const chain = new Chain();
    const [first, second] = await Promise.all([chain.run('1', steps()), chain.run('2', steps())]);
    expect([first, second]).toEqual([{}, null]);
    expect(sent).toHaveLength(3);
  });
});
