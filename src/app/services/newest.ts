import { effect, EnvironmentInjector, inject, signal } from '@angular/core';
import { CommonService } from './common.service';
import type { Load, Loading } from './load';
import { whileShown } from './while-shown';

/** Others may have changed a record since an answer of this age. */
const OLD_MS = 10 * 60_000;

/**
 * The newest answer, for a form that begins with one of its records: an older record would take back what was saved
 * since. While the answer is being loaded, the user waits with a spinner. It is asked for again if the last try has
 * failed or is old. The result is null if no answer has come: the user was told so, or has left the page.
 */
export function newestOf<T>(answer: Loading<T>): () => Promise<T | null> {
  const common = inject(CommonService);
  const injector = inject(EnvironmentInjector);
  const left = signal(false);
  whileShown(() => {
    left.set(false);
    return () => left.set(true);
  });

  /** The next result. A page that was left asks nothing, so the wait ends there. */
  async function result(): Promise<Load<T> | null> {
    let came!: (now: Load<T> | null) => void;
    const next = new Promise<Load<T> | null>(resolve => (came = resolve));
    const watch = effect(
      () => {
        if (left()) came(null);
        else if (answer().state !== 'loading') came(answer());
      },
      { injector },
    );
    return next.finally(() => watch.destroy());
  }

  return async () => {
    const { state, value, at } = answer();
    if (state === 'ready' && Date.now() - +at! < OLD_MS) return value!;
    if (state !== 'loading') answer.again();
    const now = await common.waitFor(result());
    if (now?.state === 'ready') return now.value!;
    if (now) void common.presentToast('The data did not load');
    return null;
  };
}
