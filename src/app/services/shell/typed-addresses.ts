import { NavigationEnd, NavigationStart, type Router } from '@angular/router';

/** Where the browser's history keeps the router's number of a page. */
const NUMBER = 'ɵrouterPageId';

/**
 * Who types an address, or follows a link, adds a page to the browser's history. The router would take it for the one
 * before, and could not lead back where such a step, or a later one, is refused.
 */
export function countTypedAddresses(router: Router) {
  let page = 0;
  router.events.subscribe(event => {
    if (event instanceof NavigationEnd) page = history.state?.[NUMBER] ?? page;
    else if (event instanceof NavigationStart && event.navigationTrigger !== 'imperative' && !history.state)
      history.replaceState({ [NUMBER]: page + 1 }, '');
  });
}
