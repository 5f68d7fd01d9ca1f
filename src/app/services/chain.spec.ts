import { of, throwError } from 'rxjs';
import { Chain, type Step } from './chain';

describe('a chain of calls', () => {
  let sent: string[];
  /** Steps named after their answers so far: what a name lacks goes well. */
  const steps = (answers: Record<string, Step['call']> = {}, optional = ''): Step[] =>
    ['stock', 'assign', 'create'].map(name => ({
      name,
      call: () => {
        sent.push(name);
        return answers[name]?.() ?? of(true);
      },
      refusal: `no ${name}`,
      optional: name === optional,
    }));
  beforeEach(() => (sent = []));

  it('makes one call after another and tells how far it is', async () => {
    const chain = new Chain();
    const seen: unknown[] = [];
    const look = async () => {
      seen.push([chain.running(), chain.progress(), chain.done()]);
      return true;
    };
    expect(await chain.run('1', steps({ stock: look, create: look }))).toEqual({ missed: [] });
    expect(seen).toEqual([
      [true, 0, []],
      [true, 2 / 3, ['stock', 'assign']],
    ]);
    expect([chain.running(), chain.progress()]).toEqual([false, 1]);
  });

  it('goes on where it stopped, for the same key alone', async () => {
    const chain = new Chain();
    const refused = steps({ create: () => of(false) });
    expect(await chain.run(['ACME', '1'], refused)).toEqual({ at: 'create', tell: 'no create', missed: [] });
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
    expect(await new Chain().run('1', steps({ assign }))).toEqual({ at: 'assign', tell, missed: [] });
    expect(sent).toEqual(['stock', 'assign']);
  });

  it('goes on without an optional step, names it, and tries it again with the next try', async () => {
    const chain = new Chain();
    const both = { assign: () => of('busy'), create: () => of(false) };
    expect(await chain.run('1', steps(both, 'assign'))).toMatchObject({ at: 'create', missed: ['assign'] });
    expect(await chain.run('1', steps({}, 'assign'))).toEqual({ missed: [] });
    expect(sent).toEqual(['stock', 'assign', 'create', 'assign', 'create']);
  });

  it('asks in another way after a lost answer, not after a refusal', async () => {
    const chain = new Chain();
    const assign = vi.fn<Step['call']>().mockReturnValueOnce(of('busy')).mockReturnValue(of(false));
    const again = () => of(true);
    const all = steps({ assign }).map(step => (step.name === 'assign' ? { ...step, again } : step));
    for (const ending of [{ tell: 'busy' }, { tell: 'no assign' }, { missed: [] }])
      expect(await chain.run('1', all)).toMatchObject(ending);
    expect(assign).toHaveBeenCalledTimes(2);
  });

  it('does nothing at a second press', async () => {
    const chain = new Chain();
    const [first, second] = await Promise.all([chain.run('1', steps()), chain.run('2', steps())]);
    expect([first, second]).toEqual([{ missed: [] }, null]);
    expect(sent).toHaveLength(3);
  });
});
