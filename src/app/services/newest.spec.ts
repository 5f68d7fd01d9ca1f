/*
 * Tests `newestOf` on a small host page whose loads are answered by hand. Each load adds a Subject
 * to `calls`, and `reply` sends a value through the latest one, so the number of Subjects tells
 * how often the data was asked for. The tests start `newest()` without awaiting it, then settle
 * the page, reply or leave, and only then await the result.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { CommonService } from './common.service';
import { load } from './load';
import { newestOf } from './newest';
import { FakeCommon } from './testing/fake-common';
import { openPage } from './testing/kept-page';

@Component({ selector: 'app-host', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Host {
  readonly calls: Subject<string | null>[] = [];
  readonly answer = load(() => {
    this.calls.push(new Subject());
    return this.calls.at(-1)!;
  });
  readonly newest = newestOf(this.answer);
}

describe('the newest answer', () => {
  async function page(first?: string | null) {
    const common = new FakeCommon();
    TestBed.overrideProvider(CommonService, { useValue: common });
    const host = await openPage(Host);
    const reply = (value: string | null) => {
      host.screen.calls.at(-1)!.next(value);
      return host.settle();
    };
    // Null is a reply too, and stands for a failed load. Only undefined leaves the first load on
    // its way.
    if (first !== undefined) await reply(first);
    return { ...host, common, reply };
  }
  const MINUTE = 60_000;

  test.each([
    ['is there at once', 'old', 9 * MINUTE, 1, 'old'],
    ['is awaited if it is on its way', undefined, 0, 1, 'new'],
    ['is asked for again after a failure', null, 0, 2, 'new'],
    ['is asked for again after ten minutes', 'old', 11 * MINUTE, 2, 'new'],
  ])('%s', async (_, first, age, calls, value) => {
    // Only the date is faked, so real timers still run while the page settles.
    vi.useFakeTimers({ toFake: ['Date'] });
    const { screen, common, settle, reply } = await page(first);
    vi.advanceTimersByTime(age);
    // Awaiting here would hang in the rows that end in 'new', as their reply is sent further down.
    const newest = screen.newest();
    await settle();
    const waits = common.isLoading;
    if (value === 'new') await reply('new');
    // At 9 minutes, 540,000 ms are below the limit of 600,000, so 'old' comes back after one load.
    // At 11 minutes, 660,000 ms cause a second load.
    expect([await newest, screen.calls.length, waits]).toEqual([value, calls, value === 'new']);
    expect(common.isLoading).toBe(false);
    vi.useRealTimers();
  });

  test('is awaited right after it was asked for again', async () => {
    const { screen, settle, reply } = await page('old');
    // The old answer is fresh enough to be returned, so only the loading state makes `newest` wait
    // for the next one.
    screen.answer.again();
    const newest = screen.newest();
    await settle();
    await reply('new');
    expect(await newest).toBe('new');
  });

  test('is null, and the user is told, if it does not come', async () => {
    const { screen, common, reply } = await page();
    const newest = screen.newest();
    await reply(null);
    expect(await newest).toBeNull();
    expect(common.presentToast).toHaveBeenCalledWith('The data did not load');
  });

  test('is not awaited on a page that was left', async () => {
    const { screen, common, leave } = await page(null);
    const newest = screen.newest();
    // Leaving ends the wait with null instead of a failed load, and so no toast appears.
    await leave();
    expect(await newest).toBeNull();
    expect(common.presentToast).not.toHaveBeenCalled();
  });
});
