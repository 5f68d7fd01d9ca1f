import { ChangeDetectionStrategy, Component, computed, inject, input, model, signal } from '@angular/core';
import { zoneKey, zonesOf } from '../../domain/zones';
import { load } from '../../services/load';
import { TextPipe, Texts } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import { type TreeNode, treeRows } from '../../shared-mod/check-tree/tree';
import { Blank } from '../answer/blank';
import { Search } from '../search/search';
import { ZoneMap } from './zone-map';

/**
 * The company's zones by their shapes, to be ticked in a form, and below them a map with those that are. It takes the
 * height that it is given. Its content stands beside the search.
 */
@Component({
  selector: 'app-zone-choice',
  imports: [Blank, CheckTree, Search, TextPipe, ZoneMap],
  template: `
    <div class="line">
      @if (!locked()) {
        <app-search hint="Search zones" [(text)]="search" />
      }
      <ng-content />
    </div>
    @if (nodes().length) {
      <app-check-tree
        empty="No zone found"
        [nodes]="nodes()"
        [ticked]="keys()"
        (tickedChange)="tick($event)"
        [search]="search()"
        [locked]="locked()"
        [label]="'Zones' | t"
      />
    } @else {
      <app-blank
        [answer]="catalogue()"
        empty="There are no zones yet"
        failed="The zones did not load"
        (again)="again()"
      />
    }
    <app-zone-map [zones]="chosen()" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template: auto minmax(130px, 2fr) minmax(150px, 3fr) / minmax(0, 1fr);
      gap: 10px;
      min-inline-size: 0;
    }
    .line {
      display: flex;
      gap: 6px;
    }
    app-search {
      flex: 1;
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

  /** Keys of the catalogue, in its order; those that it lacks stay among them. */
  readonly ticked = model.required<readonly string[]>();
  /** Shows what is ticked, and nothing else. */
  readonly locked = input(false);

  protected readonly search = signal('');
  protected readonly keys = computed(() => new Set(this.ticked()));
  protected readonly catalogue = load(
    () => 'zones',
    () => this.api.catalogue(),
  );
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
      return children.length ? { id: group, text: this.texts.t(group), value: group, children } : [];
    }),
  );

  /** Reads the catalogue again. */
  again() {
    this.catalogue.again();
  }

  protected tick(ticked: ReadonlySet<string>) {
    const listed = new Set(treeRows(this.nodes()).map(({ node }) => node.id));
    this.ticked.set([...[...listed].filter(key => ticked.has(key)), ...[...ticked].filter(key => !listed.has(key))]);
  }
}
