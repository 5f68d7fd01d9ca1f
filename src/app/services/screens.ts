import { inject, Injectable, InjectionToken, Type } from '@angular/core';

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
  /** Opens without a login. */
  free?: boolean;
}

export const SCREENS = new InjectionToken<readonly Screen[]>('screens');

@Injectable({ providedIn: 'root' })
export class Screens {
  private readonly all = new Map(inject(SCREENS, { optional: true })?.map(screen => [screen.name, screen]));

  has = (name: string) => this.all.has(name);
  get = (name: string) => this.all.get(name);
}
