import { NavigationEnd, type Router } from '@angular/router';
import { HISTORY_NUMBER } from './history-number';

/** Marks in `history.state`: the entry that `keepFirstAddress` has left below, and those above it. */
const ABOVE = 'aboveStart';
const START = 'start';

/** The number of the page that is shown. */
let shown = 0;

/**
 * On the first address, the browser's Back would leave the app at once, even with a dialog or a filled form open. This
 * adds an entry to the history, so that Back first leads to the one below, where `whenLeaving` can ask. Call it after a
 * click or a key, when something opens: browsers skip entries that a page adds by itself.
 */
export function keepFirstAddress(router: Router) {
  if (router.currentNavigation()) return; // `history.state` may belong to the next page already
  // after Back over a filled form, the browser is at the page before, until the router's step forward has arrived
  if (shown > 0) return;
  const { [START]: _, ...state } = history.state ?? {};
  if (state[ABOVE] || state[HISTORY_NUMBER] > 0) return;
  history.replaceState({ ...state, [START]: true }, '');
  history.pushState({ ...state, [ABOVE]: true }, '');
}

/** When the browser's Back is about to leave the app, asks whether it may, and goes on or comes back. */
export function whenLeaving(router: Router, mayLeave: () => Promise<boolean>) {
  router.events.subscribe(event => {
    if (event instanceof NavigationEnd) shown = history.state?.[HISTORY_NUMBER] ?? shown;
  });
  addEventListener('popstate', async ({ state }) => {
    // Back from another page to the first one stays in the app
    if (!state?.[START] || location.hash !== `#${router.url}`) return;
    if (await mayLeave()) history.back();
    else history.forward();
  });
}
