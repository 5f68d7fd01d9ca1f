import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, NavigationEnd, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { passCovers } from '../covers';
import { HISTORY_NUMBER } from '../history-number';

/** In `history.state`: the number of the entry with which the page was opened. A page may change its address later. */
const FIRST = 'firstOfPage';

/** Finds the way back from a page through the browser's history, also after a reload. */
@Injectable({ providedIn: 'root' })
export class PageTrail {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private number = 0;
  private first = 0;
  private page: unknown;

  constructor() {
    this.router.events.subscribe(event => {
      if (event instanceof NavigationEnd) this.arrive();
      else if (event instanceof NavigationStart && event.navigationTrigger !== 'imperative' && !history.state)
        this.countTyped();
    });
  }

  /** Goes back to the address from which this page was opened, or to `home` if the user began with this page. */
  leave(home: string) {
    if (!this.first) return void this.nav.navigateBack(home, { replaceUrl: true });
    // 'forward': if Ionic no longer keeps the page before, a step 'back' would destroy all others
    this.nav.setDirection('forward', true, 'back');
    passCovers(this.router);
    history.go(this.first - 1 - this.number);
  }

  /**
   * Numbers the history entry of a typed address or a link. Without a number, the router takes it for the entry before,
   * and can't restore the address if the user decides to stay on the page.
   */
  private countTyped() {
    history.replaceState({ [HISTORY_NUMBER]: this.number + 1 }, '');
  }

  private arrive() {
    const page = pageOf(this.router.routerState.snapshot.root);
    const state: Record<string, number | undefined> = history.state ?? {};
    this.number = state[HISTORY_NUMBER] ?? this.number;
    const first = page === this.page ? this.first : this.number;
    this.first = state[FIRST] ?? first;
    this.page = page;
    history.replaceState({ ...history.state, [FIRST]: this.first }, '');
  }
}

/** The route of the page's component, which is the same for all addresses of the page. */
function pageOf(root: ActivatedRouteSnapshot): unknown {
  let page = root;
  for (let at = root.firstChild; at; at = at.firstChild) if (at.component) page = at;
  return page.routeConfig;
}
