import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import { from, of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { Blank } from '../answer/blank';
import { Search } from '../search/search';
import { GroupListApi } from './group-list-api';
import { groupListNodes } from './nodes';
import { VehicleTree } from './vehicle-tree';

/** The company's vehicles in their groups, to be ticked in a form. It takes the height that it is given. */
@Component({
  selector: 'app-group-list',
  imports: [Blank, Search, TextPipe, VehicleTree],
  template: `
    @if (!locked()) {
      <app-search hint="Search PlateNo or Group" [(text)]="search" />
    }
    @if (nodes().length) {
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupList {
  private readonly api = inject(GroupListApi);

  /** Vehicle ids. */
  readonly ticked = model<ReadonlySet<string>>(new Set());
  readonly locked = input(false);
  /** The ids of those that it shows, if not all. */
  readonly only = input<ReadonlySet<string>>();
  readonly search = model('');

  protected readonly loaded = computed(() => !!storageVariable.groupAndVin);
  protected readonly answer = load(() => (this.loaded() ? of([]) : from(this.api.loadGroups())));
  protected readonly nodes = computed(() => {
    const all = storageVariable.groupAndVin ?? [];
    const only = this.only();
    return groupListNodes(only ? all.filter(({ vin }) => only.has(vin)) : all);
  });
}
