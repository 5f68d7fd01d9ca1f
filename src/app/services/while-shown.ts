import {
  DestroyRef,
  effect,
  type EffectCleanupRegisterFn,
  ElementRef,
  EnvironmentInjector,
  inject,
} from '@angular/core';
import { localDay } from '../domain/time';
import { Pauses } from './pauses';

/**
 * Runs `start` whenever the host comes into view, and what it returned when the host goes out of view: that is where
 * everything ends that must not outlast a look at the page.
 */
export function whileShown(start: () => () => void) {
  let stop: (() => void) | undefined;
  const end = () => {
    stop?.();
    stop = undefined;
  };
  const seen = new IntersectionObserver(entries => {
    if (entries.at(-1)!.isIntersecting) stop ??= start();
    else end();
  });
  seen.observe(inject(ElementRef).nativeElement);
  inject(DestroyRef).onDestroy(() => {
    seen.disconnect();
    end();
  });
}

/** Does something whenever the host comes into view. */
export function whenShown(run: () => void) {
  whileShown(() => {
    run();
    return () => undefined;
  });
}

/** Does something whenever the host comes into view again: others may have changed what it shows. */
export function whenShownAgain(run: () => void) {
  let seen = false;
  whenShown(() => {
    if (seen) run();
    seen = true;
  });
}

const MINUTE_MS = 60_000;
const today = () => localDay(new Date());

/** Does something when the user's day turns while the host is in view, or has turned when it comes into view again. */
export function whenDayTurns(run: () => void) {
  let day = today();
  const look = () => {
    if (day === today()) return;
    day = today();
    run();
  };
  whileShown(() => {
    look();
    const timer = setInterval(look, MINUTE_MS);
    return () => clearInterval(timer);
  });
}

/**
 * Does something when the user is back after a pause while the host is in view, or when the host comes into view after
 * one: the app was hidden for a minute, or the live connection was silent for three. After a long pause it may run
 * twice, since the network often wakes later than the screen.
 */
export function whenBack(run: () => void) {
  const { ended } = inject(Pauses);
  let known = ended.value;
  whileShown(() => {
    const listening = ended.subscribe(count => {
      if (count === known) return;
      known = count;
      run();
    });
    return () => listening.unsubscribe();
  });
}

/**
 * An effect that also works, and cleans up, while its page is left but kept: Ionic detaches such a page, and its
 * own effects rest until the user comes back. What reads the host's own elements is an `afterRenderEffect`, which
 * cleans up in time as well.
 */
export function lastingEffect(run: (onCleanup: EffectCleanupRegisterFn) => void) {
  const running = effect(run, { injector: inject(EnvironmentInjector) });
  inject(DestroyRef).onDestroy(() => running.destroy());
}
