import { computed, inject, Injectable, InjectionToken, Type } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter, map } from 'rxjs';
import type { SessionKind } from './sessions/kinds';

type Load = () => Promise<{ default: Type<unknown> }>;

/** A screen that exists. Menus, cards and buttons offer only what is in the list, so nothing is ever dead. */
export interface Screen {
  /** How others ask for it, for example "trackhistory". */
  name: string;
  /** Its address without parameters; a pane or a dialog has none. */
  path?: string;
  /** What follows the address, such as ":type". It may change while the page stays. */
  params?: string;
  load: Load;
  /** The same for the vehicle chosen in the grid, beside the list on a desktop. It has the input `gridLiveChange`. */
  pane?: Load;
  /** Whose session opens it; a fleet's without it. */
  serves?: Exclude<SessionKind, 'fleet'>;
  /** Opens without a login: always, or as long as this holds. */
  free?: true | (() => boolean);
  /** Opens only for a login whose menu list holds this key. */
  key?: string;
}

export const SCREENS = new InjectionToken<readonly Screen[]>('screens');

@Injectable({ providedIn: 'root' })
export class Screens {
  private readonly router = inject(Router);
  private readonly all = new Map(inject(SCREENS, { optional: true })?.map(screen => [screen.name, screen]));

  has = (name: string) => this.all.has(name);
  get = (name: string) => this.all.get(name);

  /** The screen at this address, for example "/tabs/gridview/All". */
  at = (address: string) => [...this.all.values()].find(({ path }) => path && `${address}/`.startsWith(`/${path}/`));
  /** Whether there is a screen at this address. */
  leads = (address: string) => !!this.at(address);

  /** The address of the screen in front. */
  readonly here = toSignal(
    this.router.events.pipe(
      filter(event => event instanceof NavigationEnd),
      map(event => event.urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );
  /** The address that the user has last gone to. Its screen may still be loading. */
  readonly wanted = computed(() => {
    const way = this.router.currentNavigation();
    return way ? this.router.serializeUrl(way.finalUrl ?? way.extractedUrl) : this.here();
  });
}
