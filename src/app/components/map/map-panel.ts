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

  /**
   * The panels over this map. They are on the same page as the map. If the map itself is inside a panel, they are
   * inside that panel, too.
   */
  over(map: HTMLElement): readonly MapPanel[] {
    const page = map.closest('.ion-page');
    const ground = map.closest('.ion-page, [mapPanel]');
    return this.all().filter(
      ({ element }) =>
        element !== ground && element.closest('.ion-page') === page && (ground ?? document).contains(element),
    );
  }
}

/**
 * Marks a panel that lies over a map, with the edge at which it stands: `<section mapPanel="start">`. The map keeps its
 * markers clear of it.
 */
@Directive({ selector: '[mapPanel]', host: { '[attr.mapPanel]': 'mapPanel()' } })
export class MapPanel {
  readonly mapPanel = input.required<Edge>();
  /** An element with the panel's usual size, for a panel that the user can pull over the whole map. */
  readonly usually = input<HTMLElement>();
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    inject(DestroyRef).onDestroy(inject(MapPanels).add(this));
  }
}
