import { DestroyRef, Directive, ElementRef, inject, Injectable, input, signal } from '@angular/core';

export type Edge = 'top' | 'end' | 'bottom' | 'start';

/** All panels that lie over maps. */
@Injectable({ providedIn: 'root' })
export class MapPanels {
  private readonly all = signal<readonly MapPanel[]>([]);

  add(panel: MapPanel) {
    this.all.update(all => [...all, panel]);
    return () => this.all.update(all => all.filter(each => each !== panel));
  }

  /** Those over a map: they lie on the same page as it does or, where it is part of a panel, on that panel. */
  over(map: HTMLElement): readonly MapPanel[] {
    const page = map.closest('.ion-page');
    const ground = map.closest('.ion-page, [mapPanel]');
    return this.all().filter(
      ({ element }) =>
        element !== ground && element.closest('.ion-page') === page && (ground ?? document).contains(element),
    );
  }
}

/** A panel that lies over a map, at this edge of it: `<section mapPanel="start">`. What the map shows keeps clear of it. */
@Directive({ selector: '[mapPanel]', host: { '[attr.mapPanel]': 'mapPanel()' } })
export class MapPanel {
  readonly mapPanel = input.required<Edge>();
  /** Stands for how much of the map it usually covers, where it can be pulled over all of it. */
  readonly usually = input<HTMLElement>();
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    inject(DestroyRef).onDestroy(inject(MapPanels).add(this));
  }
}
