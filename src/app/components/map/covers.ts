import { DestroyRef, Directive, ElementRef, inject, Injectable, input, signal } from '@angular/core';

export type Edge = 'top' | 'end' | 'bottom' | 'start';

/** All panels that lie over maps. */
@Injectable({ providedIn: 'root' })
export class Panels {
  private readonly all = signal<readonly Covers[]>([]);

  add(panel: Covers) {
    this.all.update(all => [...all, panel]);
    return () => this.all.update(all => all.filter(each => each !== panel));
  }

  /** Those of a map: they lie on the same page, and the map is no part of them. */
  over(map: HTMLElement): readonly Covers[] {
    const page = map.closest('.ion-page');
    return this.all().filter(({ element }) => element.closest('.ion-page') === page && !element.contains(map));
  }
}

/** A panel that lies over a map, at this edge of it: `<section covers="start">`. What the map shows keeps clear of it. */
@Directive({ selector: '[covers]' })
export class Covers {
  readonly covers = input.required<Edge>();
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    inject(DestroyRef).onDestroy(inject(Panels).add(this));
  }
}
