import { DestroyRef, inject } from '@angular/core';

/**
 * Tells when nobody sees the app any more: a phone sent it to the background, or the page was closed. `wake` is called
 * when it may be seen again, and when the network is back.
 */
export function onAppRest(sleep: () => void, wake: () => void) {
  const gone = new AbortController();
  inject(DestroyRef).onDestroy(() => gone.abort());
  document.addEventListener('pause', sleep, gone);
  addEventListener('pagehide', sleep, gone);
  for (const event of ['resume', 'visibilitychange']) document.addEventListener(event, wake, gone);
  addEventListener('online', wake, gone);
  const show = ({ persisted }: PageTransitionEvent) => {
    if (persisted) wake();
  };
  addEventListener('pageshow', show, gone);
}
