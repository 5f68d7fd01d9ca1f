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

/** Closes a cover. Returns false, or a promise of it, if the user keeps it open. */
type Close = () => unknown;

/** What lies over the page, the topmost last: how to close it, and whether it is beside its page in the document. */
const covers = new Map<Close, boolean>();

const top = () => [...covers.keys()].at(-1);

const ENDS = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];
let passed = false;

/** Call it before a step back that is to leave the page: it would otherwise only close what is open in it. */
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

/** Makes the browser's back button close this cover, not leave the page, until the returned function is called. */
export function closedByBack(router: Router, close: Close, hangs = false): () => void {
  covers.set(close, hangs);
  keepFirstAddress(router);
  let overtaken = false;
  const leaving = router.events.subscribe(event => {
    if (event instanceof NavigationCancel)
      overtaken = event.code === NavigationCancellationCode.SupersededByNewNavigation;
    // the user typed an address, is still asked about leaving, and presses Back: the router skips this step, because it
    // leads to the page that is shown already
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
 * Closes covers before the page is left, and resolves to false if the user keeps one open. A typed address closes all
 * of them. A button that leads away closes those that stand beside the page: Ionic stops change detection in a page
 * that was left, and they would stay over the next one.
 */
export async function uncoverPage() {
  const injector = inject(Injector);
  const typed = inject(Router).currentNavigation()?.trigger !== 'imperative' && !history.state?.navigationId;
  const closing = [...covers].filter(([, hangs]) => hangs || typed).reverse();
  for (const [close] of closing) if ((await close()) === false) return false;
  if (closing.length) await new Promise<void>(drawn => afterNextRender({ read: () => drawn() }, { injector }));
  return true;
}

/** A phone's back button asks covers before Ionic's dialogs, which have 100. A cover below a dialog passes it on. */
const BEFORE_DIALOGS = 101;

/**
 * For a list or panel that opens over a page or in a dialog. Call the result when it opens: the back button of a phone
 * or browser then closes this alone, until the function that you get is called.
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
