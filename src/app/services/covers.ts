import { inject } from '@angular/core';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationSkipped,
  NavigationStart,
  Router,
} from '@angular/router';
import { Platform } from '@ionic/angular/platform';

/** What lies over the page, by what closes it; the last one is on top. */
const covers = new Set<() => void>();

const isOnTop = (close: () => void) => [...covers].at(-1) === close;

/** Until the answer is called, the browser's back button closes this cover and leaves the page below where it is. */
export function closedByBack(router: Router, close: () => void): () => void {
  covers.add(close);
  let overtaken = false;
  const leaving = router.events.subscribe(event => {
    if (event instanceof NavigationCancel)
      overtaken = event.code === NavigationCancellationCode.SupersededByNewNavigation;
    // a typed address is still being asked about, and Back leads from it to the page that is shown
    if (event instanceof NavigationSkipped && overtaken && isOnTop(close)) close();
    if (!(event instanceof NavigationStart) || event.navigationTrigger === 'imperative') return;
    if (event.restoredState) {
      if (!isOnTop(close)) return;
      router.currentNavigation()?.abort();
    }
    close();
  });
  return () => {
    leaving.unsubscribe();
    covers.delete(close);
  };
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
  return (close: () => void) => {
    const button = platform.backButton.subscribeWithPriority(BEFORE_DIALOGS, next =>
      isOnTop(close) ? close() : next(),
    );
    const uncover = closedByBack(router, close);
    return () => {
      button.unsubscribe();
      uncover();
    };
  };
}
