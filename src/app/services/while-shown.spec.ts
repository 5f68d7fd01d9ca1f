/*
 * Checks when the helpers for visible pages start, stop and repeat their work. Small host
 * components call a helper in their constructor, and the tests then leave, enter and destroy the
 * page while a log or a mock records what ran. Time is faked where a test depends on it, and the
 * real timers come back at the end.
 */
import { afterRenderEffect, ChangeDetectionStrategy, Component, effect, signal } from '@angular/core';
import { openPage } from './testing/kept-page';
import { Sight } from './testing/sight';
import { lastingEffect, whenBack, whenDayTurns, whileShown } from './while-shown';

test('work starts when its component becomes visible, and ends when that is hidden or destroyed', async () => {
  const log: string[] = [];
  @Component({ selector: 'app-host', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
  class Host {
    constructor() {
      whileShown(() => {
        log.push('start');
        return () => log.push('end');
      });
    }
  }
  const page = await openPage(Host);
  // Hidden and visible again in one batch: only the last entry counts, so the work neither ends
  // nor starts a second time here.
  Sight.change(page.element, false, true);
  await page.leave();
  await page.enter();
  page.destroy();
  expect(log).toEqual(['start', 'end', 'start', 'end']);
});

test('the new day is loaded once, at midnight or when the user comes back later', async () => {
  // Two minutes before midnight, as month 9 is October. Other timers stay real.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], now: new Date(2026, 9, 20, 23, 58) });
  const turned = vi.fn();
  @Component({ selector: 'app-host', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
  class Host {
    constructor() {
      whenDayTurns(turned);
    }
  }
  const page = await openPage(Host);
  // The look at 23:59 finds the same day, the one at midnight a new one, and the later ones
  // nothing new.
  vi.advanceTimersByTime(5 * 60_000);
  expect(turned).toHaveBeenCalledTimes(1);
  await page.leave();
  // The interval is cleared while the page is left, so this day passes unnoticed until entering
  // looks at the date.
  vi.advanceTimersByTime(24 * 3_600_000);
  expect(turned).toHaveBeenCalledTimes(1);
  await page.enter();
  expect(turned).toHaveBeenCalledTimes(2);
  page.destroy();
  vi.useRealTimers();
});

test('after a minute away from the app, a page loads again, or once it is entered', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const visible = vi.spyOn(document, 'visibilityState', 'get');
  const turn = (state: DocumentVisibilityState) => {
    // The state changes before the event, so that a listener already reads the new one.
    visible.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  const hideFor = (ms: number) => {
    turn('hidden');
    vi.setSystemTime(Date.now() + ms);
    turn('visible');
  };
  const back = vi.fn();
  @Component({ selector: 'app-host', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
  class Host {
    constructor() {
      whenBack(back);
    }
  }
  const page = await openPage(Host);
  hideFor(59_000);
  expect(back).toHaveBeenCalledTimes(0);
  hideFor(60_000);
  expect(back).toHaveBeenCalledTimes(1);
  await page.leave();
  // Two pauses pass while nobody listens. On entering, the count differs from the known one, which
  // is a single reason to run.
  hideFor(60_000);
  hideFor(60_000);
  expect(back).toHaveBeenCalledTimes(1);
  await page.enter();
  expect(back).toHaveBeenCalledTimes(2);
  page.destroy();
  visible.mockRestore();
  vi.useRealTimers();
});

test('after a page was left, only lasting effects and those after rendering still react to changes', async () => {
  const log: string[] = [];
  const vehicle = signal('A');
  const follow = (name: string) => (onCleanup: (end: () => void) => void) => {
    // Reading the signal makes the effect depend on it. The constant keeps the old value, so the
    // log tells which value was cleaned up.
    const followed = vehicle();
    onCleanup(() => log.push(`${name} ${followed}`));
  };
  @Component({ selector: 'app-host', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
  class Host {
    constructor() {
      lastingEffect(follow('lasting'));
      afterRenderEffect(follow('rendered'));
      effect(follow('resting'));
    }
  }
  const page = await openPage(Host);
  await page.leave();
  vehicle.set('B');
  await page.settle();
  expect(log).toEqual(['lasting A', 'rendered A']);
  page.destroy();
  // The plain effect never saw B, so it cleans up A. The order of the three does not matter, hence
  // the sorting.
  expect(log.slice(2).sort()).toEqual(['lasting B', 'rendered B', 'resting A']);
  vehicle.set('C');
  await page.settle();
  expect(log).toHaveLength(5);
});
