import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FleetStore } from '../fleet-store';
import { whileShown } from '../while-shown';

/** Alerts come in bursts, and a list of them may be long. */
const EVERY_MS = 30_000;

/** Does something when vehicles have sent alerts while the host is in view; what answers false is done later. */
export function whenAlerted(run: () => unknown) {
  let news = false;
  inject(FleetStore)
    .frames.pipe(takeUntilDestroyed())
    .subscribe(({ alerts }) => (news ||= !!alerts?.length));
  whileShown(() => {
    const turns = setInterval(() => {
      if (news) news = run() === false;
    }, EVERY_MS);
    return () => clearInterval(turns);
  });
}
