import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import { zoneKey, zonesOf } from '../../domain/zones';
import { load } from '../../services/load';
import { Texts } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';
import { type TreeNode, treeRows } from '../../shared-mod/check-tree/tree';
import { ZoneMap } from './zone-map';
import { ZoneTree } from './zone-tree';

/**
 * Chooses zones of the company in a form: a list with tick boxes, in groups by shape, and below it a map with the
 * ticked zones. It fills the height that it is given. Its content stands beside the search field.
 */
@Component({
  selector: 'app-zone-choice',
  imports: [ZoneMap, ZoneTree],
  template: `
    <app-zone-tree
      [answer]="catalogue()"
      [nodes]="nodes()"
      [ticked]="keys()"
      (tickedChange)="tick($event)"
      [locked]="locked()"
      (again)="again()"
    >
      <ng-content />
    </app-zone-tree>
    <app-zone-map [zones]="chosen()" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template: auto minmax(130px, 2fr) minmax(150px, 3fr) / minmax(0, 1fr);
      gap: 10px;
      min-inline-size: 0;
    }
    app-zone-map {
      border-radius: var(--r-sm);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZoneChoice {
  private readonly api = inject(ZonesApi);
  private readonly texts = inject(Texts);

  /** The keys of the ticked zones, in the order of the catalogue. Keys that are not in the catalogue are kept. */
  readonly ticked = model.required<readonly string[]>();
  /** Shows only the ticked zones, which can't be changed. */
  readonly locked = input(false);

  protected readonly keys = computed(() => new Set(this.ticked()));
  protected readonly catalogue = load(() => this.api.catalogue());
  protected readonly chosen = computed(() =>
    zonesOf(this.catalogue().value).filter(zone => this.keys().has(zoneKey(zone))),
  );
  protected readonly nodes = computed((): TreeNode[] =>
    Object.entries(this.catalogue().value ?? {}).flatMap(([group, zones]) => {
      const shown = Object.entries(zones ?? {}).filter(([key]) => !this.locked() || this.keys().has(key));
      const children = shown.map(([key, { name }]) => ({
        id: key,
        text: this.texts.splitNameArabic(name),
        value: key,
      }));
      return children.length ? { id: group, text: this.texts.t(group), isWord: true, value: group, children } : [];
    }),
  );

  /** Loads the zones again. */
  again() {
    this.catalogue.again();
  }

  protected tick(ticked: ReadonlySet<string>) {
    const listed = new Set(treeRows(this.nodes()).map(({ node }) => node.id));
    this.ticked.set([...[...listed].filter(key => ticked.has(key)), ...[...ticked].filter(key => !listed.has(key))]);
  }
}
