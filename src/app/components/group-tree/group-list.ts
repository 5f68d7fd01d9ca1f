import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import { from, of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { Blank } from '../answer/blank';
import { Search } from '../search/search';
import { SheetButton } from '../sheet/sheet-button';
import { GroupListApi } from './group-list-api';
import { groupListNodes } from './nodes';
import { VehicleTree } from './vehicle-tree';

/**
 * The company's vehicles in their groups, with tick boxes, as a part of a form. It fills the height that it is given.
 * On a phone, among other fields, it is a button that opens the list: a list that scrolls would keep the user from
 * scrolling the form.
 */
@Component({
  selector: 'app-group-list',
  imports: [Blank, Search, SheetButton, TextPipe, VehicleTree],
  template: `
    @if (!locked() && !opens()) {
      <app-search hint="Search PlateNo or Group" [(text)]="search" />
    }
    @if (opens()) {
      <button app-sheet-button [names]="plates()" [count]="ticked().size" (click)="open()">
        {{ 'Select a vehicle' | t }}
      </button>
    } @else if (nodes().length) {
      <app-vehicle-tree [nodes]="nodes()" [(ticked)]="ticked" [search]="search()" [locked]="locked()" />
    } @else if (loaded()) {
      <p class="none" role="status">
        <b>{{ 'No vehicle found' | t }}</b>
      </p>
    } @else {
      <app-blank [answer]="answer()" (again)="answer.again()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-rows: auto minmax(0, 1fr);
      gap: 10px;
      min-block-size: 0;
    }
    app-vehicle-tree {
      grid-row: 2;
    }
  `,
  host: { '[class.opens]': 'opens()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupList {
  private readonly api = inject(GroupListApi);
  private readonly dialogs = inject(Dialogs);
  private readonly phone = inject(AppPlatform).phone;
  private readonly texts = inject(Texts);

  /** The ids of the ticked vehicles. */
  readonly ticked = model<ReadonlySet<string>>(new Set());
  readonly locked = input(false);
  /** Shows only the vehicles with these ids. */
  readonly only = input<ReadonlySet<string>>();
  readonly search = model('');
  /** Whether there are other fields above or below it. */
  readonly amongFields = input(false);

  protected readonly loaded = computed(() => !!storageVariable.groupAndVin);
  protected readonly answer = load(() => (this.loaded() ? of([]) : from(this.api.loadGroups())));
  protected readonly nodes = computed(() => {
    const all = storageVariable.groupAndVin ?? [];
    const only = this.only();
    return groupListNodes(only ? all.filter(({ vin }) => only.has(vin)) : all);
  });

  protected readonly opens = computed(
    () => this.phone && this.amongFields() && !this.locked() && this.nodes().length > 0,
  );
  /** The names of the ticked vehicles, as many as fit on the button. */
  protected readonly plates = computed(() => {
    const ticked = (storageVariable.groupAndVin ?? []).filter(({ vin }) => this.ticked().has(vin));
    return ticked.slice(0, 3).map(({ plateNo }) => this.texts.n(this.texts.splitNameArabic(plateNo)));
  });

  protected async open() {
    const picked = await this.dialogs.open(
      () => import('./vehicle-sheet'),
      { nodes: () => this.nodes(), chosen: [...this.ticked()] },
      'sheet',
    );
    if (Array.isArray(picked)) this.ticked.set(new Set(picked));
  }
}
