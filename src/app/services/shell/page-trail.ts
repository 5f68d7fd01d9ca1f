import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, NavigationEnd, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { passCovers } from '../covers';

/** Where the browser's history keeps the router's number of an address. */
const NUMBER = 'ɵrouterPageId';
/** The same for the first address of the page that it belongs to: a page may have changed its own. */
const FIRST = 'firstOfPage';

/** How the browser's history leads back through the pages. It outlasts a reload. */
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

  /** Leads to the address from which this page was opened, or to `home` where the app began with it. */
  leave(home: string) {
    if (!this.first) return void this.nav.navigateBack(home, { replaceUrl: true });
    this.nav.setDirection('forward', true, 'back'); // as a step back, it would end all pages where that one is no longer kept
    passCovers(this.router);
    history.go(this.first - 1 - this.number);
  }

  /**
   * Who types an address, or follows a link, adds a step to the browser's history. The router would take it for the one
   * before, and could not lead back where such a step, or a later one, is refused.
   */
  private countTyped() {
    history.replaceState({ [NUMBER]: this.number + 1 }, '');
  }

  private arrive() {
    const page = pageOf(this.router.routerState.snapshot.root);
    const { [NUMBER]: number = this.number, [FIRST]: first = page === this.page ? this.first : number } =
      history.state ?? {};
    Object.assign(this, { page, number, first });
    history.replaceState({ ...history.state, [FIRST]: first }, '');
  }
}

/** All addresses of one page share its route: what changes stands in a child without a component. */
function pageOf(root: ActivatedRouteSnapshot): unknown {
  let page = root;
  for (let at = root.firstChild; at; at = at.firstChild) if (at.component) page = at;
  return page.routeConfig;
}
