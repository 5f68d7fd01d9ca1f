import { afterNextRender, inject, Injector } from '@angular/core';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  NavigationStart,
  Router,
} from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { filter, take } from 'rxjs';
import { keepFirstAddress } from './first-address';

/** Answers false, perhaps later, where the user wants to keep it open. */
type Close = () => unknown;

/** What lies over the page, by what closes it, and whether it hangs in the document beside its page. The last is on top. */
const covers = new Map<Close, boolean>();

const top = () => [...covers.keys()].at(-1);

const ENDS = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];
let passed = false;

/** The next step back is meant for the page, and not for what is open in it. */
export function passCovers(router: Router) {
  passed = true;
  const settled = router.events.pipe(
    filter(event => ENDS.some(end => event instanceof end)),
    take(1),
  );
  settled.subscribe(() => (passed = false));
}

/** Closes what lies on top, and tells whether anything did. */
export function closeTopCover() {
  const close = top();
  close?.();
  return !!close;
}

/** Until the answer is called, the browser's back button closes this cover and leaves the page below where it is. */
export function closedByBack(router: Router, close: Close, hangs = false): () => void {
  covers.set(close, hangs);
  keepFirstAddress(router);
  let overtaken = false;
  const leaving = router.events.subscribe(event => {
    if (event instanceof NavigationCancel)
      overtaken = event.code === NavigationCancellationCode.SupersededByNewNavigation;
    // a typed address is still being asked about, and Back leads from it to the page that is shown
    if (event instanceof NavigationSkipped && overtaken && top() === close) close();
    if (!(event instanceof NavigationStart) || !event.restoredState || passed || top() !== close) return;
    router.currentNavigation()?.abort();
    close();
  });
  return () => {
    leaving.unsubscribe();
    covers.delete(close);
  };
}

/**
 * Closes what lies over a page before the page is left, and answers whether it may be left. A typed address closes
 * everything. Where a button leads away, what hangs beside its page must be gone before: Ionic rests the page that was
 * left, and nobody could take it away any more.
 */
export async function uncoverPage() {
  const injector = inject(Injector);
  const typed = inject(Router).currentNavigation()?.trigger !== 'imperative' && !history.state?.navigationId;
  const closing = [...covers].filter(([, hangs]) => hangs || typed).reverse();
  for (const [close] of closing) if ((await close()) === false) return false;
  if (closing.length) await new Promise<void>(drawn => afterNextRender({ read: () => drawn() }, { injector }));
  return true;
}

/** Ionic's dialogs have 100. They are asked next where one lies above the cover. */
const BEFORE_DIALOGS = 101;

/**
 * For what opens for a moment, over a page or in a dialog: until the answer is called, a device's or the browser's back
 * button closes it alone.
 */
export function pageCover() {
  const platform = inject(Platform);
  const router = inject(Router);
  return (close: Close, hangs = true) => {
    const button = platform.backButton.subscribeWithPriority(BEFORE_DIALOGS, next => {
      if (top() === close) close();
      else next();
    });
    const uncover = closedByBack(router, close, hangs);
    return () => {
      button.unsubscribe();
      uncover();
    };
  };
}
