import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FleetStore } from '../fleet-store';
import { whenBack, whileShown } from '../while-shown';

/** Not for each alert: they come in bursts, and loading a long list takes time. */
const EVERY_MS = 30_000;

/**
 * Calls `run` after new alerts, while the host is in view, and after a pause, which may have had some. It returns whether
 * it has taken them up; if not, it is called again later.
 */
export function whenAlerted(run: () => boolean) {
  let news = false;
  inject(FleetStore)
    .frames.pipe(takeUntilDestroyed())
    .subscribe(({ alerts }) => (news ||= !!alerts?.length));
  whenBack(() => (news = !run()));
  whileShown(() => {
    const turns = setInterval(() => {
      if (news) news = !run();
    }, EVERY_MS);
    return () => clearInterval(turns);
  });
}
