import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
  untracked,
} from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Field } from '../../components/field/field';
import { Icon } from '../../components/icon/icon';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { Search } from '../../components/search/search';
import { zoneShape, zonesOf } from '../../domain/zones';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { LAYER } from '../../services/map/map-adapter';
import { Screens } from '../../services/screens';
import { TextPipe, Texts } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import { type TreeNode, treeRows } from '../../shared-mod/check-tree/tree';
import type { VehicleForm } from './vehicle-form';

/** The company's zones by their kind, and on a map those that a vehicle is linked to. */
@Component({
  selector: 'app-zones-field',
  imports: [Blank, CheckTree, Field, Icon, MapView, Search, TextPipe],
  template: `
    <app-field [at]="at()">
      <div class="line">
        <app-search hint="Search zones" [(text)]="search" />
        @if (editor) {
          <button type="button" class="btn btn--icon" [attr.aria-label]="'New zone' | t" (click)="openGeofence()">
            <app-icon name="plus" />
          </button>
        }
      </div>
      <div class="tree">
        @if (nodes().length) {
          <app-check-tree
            empty="No zone found"
            [nodes]="nodes()"
            [ticked]="ticked()"
            (tickedChange)="tick($event)"
            [search]="search()"
            [label]="'Zones' | t"
          />
        } @else {
          <app-blank
            [answer]="catalogue()"
            empty="There are no zones yet"
            failed="The zones did not load"
            (again)="catalogue.again()"
          />
        }
      </div>
    </app-field>
    <app-map [tilesOnly]="true" [zones]="shapes()" (ready)="map.set($event)" />
  `,
  styleUrl: './zones-field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZonesField {
  private readonly api = inject(ZonesApi);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(Texts);
  protected readonly editor = inject(Screens).get('geofence-model');

  readonly form = input.required<VehicleForm>();
  protected readonly at = computed(() => this.form().at('zones'));
  protected readonly search = signal('');
  protected readonly catalogue = load(
    () => 'zones',
    () => this.api.catalogue(),
  );

  protected readonly nodes = computed((): TreeNode[] =>
    Object.entries(this.catalogue().value ?? {}).map(([group, zones]) => ({
      id: group,
      text: this.texts.t(group),
      value: group,
      children: Object.entries(zones ?? {}).map(([key, { name }]) => ({
        id: key,
        text: this.texts.splitNameArabic(name),
        value: key,
      })),
    })),
  );
  /** A zone that the catalogue lacks stays among them. */
  protected readonly ticked = computed(() => new Set(this.at().value()));
  protected readonly shapes = computed(() =>
    zonesOf(this.catalogue().value)
      .filter(({ id, type }) => this.ticked().has(`${id}-${type}`))
      .flatMap(zone => zoneShape(zone) ?? []),
  );
  protected readonly map = signal<OpenMap | null>(null);

  constructor() {
    afterRenderEffect(() => {
      const [open, shapes] = [this.map(), this.shapes()];
      if (open && shapes.length) untracked(() => open.service.fitBounds(open.map, LAYER.shapes));
    });
  }

  /** In the tree's order, whichever was ticked first. */
  protected tick(ticked: ReadonlySet<string>) {
    const listed = new Set(treeRows(this.nodes()).map(({ node }) => node.id));
    this.at().set([...[...listed].filter(key => ticked.has(key)), ...[...ticked].filter(key => !listed.has(key))]);
  }

  protected async openGeofence() {
    await this.dialogs.open(this.editor!.load, { mode: 'add' } as object, 'sheet sheet--full');
    this.catalogue.again();
  }
}
