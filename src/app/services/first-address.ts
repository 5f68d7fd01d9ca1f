import type { Router } from '@angular/router';

/** What the browser's history keeps about a step: there is one below it in the app, or it is that one. */
const ABOVE = 'aboveStart';
const START = 'start';

/**
 * From its first address, the browser's Back would leave the app with all that is open there. Called while something
 * opens, this puts a step below that address, where `whenLeaving` can answer. Browsers pass by steps that a page makes
 * without being touched.
 */
export function keepFirstAddress(router: Router) {
  if (router.currentNavigation()) return; // the history may be at another page already, of which one is still asked
  const { [START]: _, ...state } = history.state ?? {};
  if (state[ABOVE] || state['ɵrouterPageId'] > 0) return;
  history.replaceState({ ...state, [START]: true }, '');
  history.pushState({ ...state, [ABOVE]: true }, '');
}

/** Asks whether the app may be left when the browser's Back leads out of it, and leads on or back again. */
export function whenLeaving(router: Router, mayLeave: () => Promise<boolean>) {
  addEventListener('popstate', async ({ state }) => {
    if (!state?.[START] || location.hash !== `#${router.url}`) return; // from another page, it leads to the first one
    if (await mayLeave()) history.back();
    else history.forward();
  });
}
