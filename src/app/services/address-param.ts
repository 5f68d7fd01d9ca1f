import { inject, Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, ActivatedRouteSnapshot, NavigationEnd, Router } from '@angular/router';
import { filter, map, startWith } from 'rxjs';

/**
 * A parameter at the end of the page's address, as a signal. It may change while the page stays open. While another
 * page is in front, it keeps its last value.
 */
export function addressParam(name: string): Signal<string> {
  const router = inject(Router);
  const own = inject(ActivatedRoute).snapshot.routeConfig;
  const read = () => {
    let at: ActivatedRouteSnapshot | null = router.routerState.snapshot.root;
    while (at && at.routeConfig !== own) at = at.firstChild;
    return at?.firstChild?.params[name] as string | undefined;
  };
  return toSignal(
    router.events.pipe(
      filter(event => event instanceof NavigationEnd),
      startWith(null),
      map(read),
      filter(value => value !== undefined),
    ),
    { initialValue: '' },
  );
}
