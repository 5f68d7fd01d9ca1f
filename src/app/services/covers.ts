import { inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';

/** What lies over the page, by what closes it; the last one is on top. */
const covers = new Set<() => void>();

/** Until the answer is called, the browser's back button closes this cover and leaves the page below where it is. */
export function closedByBack(router: Router, close: () => void): () => void {
  covers.add(close);
  const leaving = router.events.subscribe(event => {
    if (!(event instanceof NavigationStart) || event.navigationTrigger === 'imperative') return;
    if (event.restoredState) {
      if ([...covers].at(-1) !== close) return;
      router.currentNavigation()?.abort();
    }
    close();
  });
  return () => {
    leaving.unsubscribe();
    covers.delete(close);
  };
}

/** Of what opens in a dialog, too, and lies above it: a dialog has 100. */
const ABOVE_DIALOGS = 101;

/** For what opens over the page for a moment: until the answer is called, a device's or the browser's back button closes it alone. */
export function pageCover(priority = ABOVE_DIALOGS) {
  const [platform, router] = [inject(Platform), inject(Router)];
  return (close: () => void) => {
    const button = platform.backButton.subscribeWithPriority(priority, close);
    const uncover = closedByBack(router, close);
    return () => (button.unsubscribe(), uncover());
  };
}
