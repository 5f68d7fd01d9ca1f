import { NavigationStart, type Router } from '@angular/router';

/** What lies over the page, by what closes it; the last one is on top. */
const covers: (() => void)[] = [];

/** Until the answer is called, the browser's back button closes this cover and leaves the page below where it is. */
export function closedByBack(router: Router, close: () => void): () => void {
  covers.push(close);
  const leaving = router.events.subscribe(event => {
    if (!(event instanceof NavigationStart) || event.navigationTrigger === 'imperative') return;
    if (event.restoredState) {
      if (covers.at(-1) !== close) return;
      router.currentNavigation()?.abort();
    }
    close();
  });
  return () => {
    leaving.unsubscribe();
    covers.splice(covers.indexOf(close), 1);
  };
}
