/*
 * Draws the shapes of the given zones and moves the view to fit them, once the map is open and
 * again when the shapes change.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  untracked,
  viewChild,
} from '@angular/core';
import { isSame } from '../../domain/same';
import { type Zone, zoneShape } from '../../domain/zones';
import { LAYER } from '../../services/map/map-adapter';
import { MapView } from '../map/map-view';

/** A map with saved zones. It fits them into the view whenever they change. */
@Component({
  selector: 'app-zone-map',
  imports: [MapView],
  template: `<app-map [tilesOnly]="true" [zones]="shapes()" />`,
  styles: `
    :host {
      display: grid;
      min-block-size: 0;
      overflow: hidden;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZoneMap {
  readonly zones = input.required<readonly Pick<Zone, 'type' | 'latlng' | 'Area'>[]>();
  /**
   * Zones without a shape are left out. A new list with the same shapes counts as unchanged, so
   * the view stays where the user moved it.
   */
  protected readonly shapes = computed(() => this.zones().flatMap(zone => zoneShape(zone) ?? []), { equal: isSame });
  private readonly map = viewChild.required(MapView);

  constructor() {
    afterRenderEffect(() => {
      const open = this.map().open();
      // With no shapes there is nothing to fit, and the view stays as it is.
      if (open && this.shapes().length) untracked(() => open.service.fitBounds(open.map, LAYER.shapes));
    });
  }
}
