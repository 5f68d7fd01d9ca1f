/*
 * Lets the user tick vehicles and alert types in two searchable trees and emits the selection as
 * one filter. Ticks live in two-way models shared with the parent, while the result leaves only
 * through the apply event. One search text serves both trees and is emptied when the user switches
 * between them. Clearing and closing are merely announced, so the parent has to reset the ticks
 * and take the filter away.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  model,
  output,
  signal,
  untracked,
} from '@angular/core';
import type { AlertListFilter } from '../../components/alerts/filter';
import { Blank } from '../../components/answer/blank';
import { groupNodes } from '../../components/group-tree/nodes';
import { VehicleTree } from '../../components/group-tree/vehicle-tree';
import { Search } from '../../components/search/search';
import { Segment } from '../../components/segment/segment';
import { Sheet } from '../../components/sheet/sheet';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { AlertsApi } from '../../services/vehicle/alerts-api';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import { tickedNodes, type TreeNode } from '../../shared-mod/check-tree/tree';

const LISTS = ['Vehicles', 'Alert types'] as const;
/**
 * The top node of both trees. Its id lets applyFilter recognise it and keep it out of the result,
 * since it names no vehicle or type.
 */
const ROOT = { id: '/', value: 'Select all', isWord: true };

/** Picks the vehicles and the types that the alerts are narrowed to. */
@Component({
  selector: 'app-alert-filter',
  imports: [Blank, CheckTree, Search, Segment, Sheet, TextPipe, VehicleTree],
  template: `
    <app-sheet heading="Filter" (closed)="closed.emit()">
      <div class="tall">
        <app-segment class="seg--l" [choices]="lists" [chosen]="list()" (chosenChange)="turn($event)" />
        <app-search [hint]="hint()" [(text)]="search" />
        @if (list() === 'Vehicles') {
          <app-vehicle-tree [nodes]="vehicles()" [(ticked)]="vins" [search]="search()" />
        } @else if (!known().value) {
          <app-blank [answer]="known()" failed="The alert types did not load" (again)="known.again()" />
        } @else {
          <app-check-tree [nodes]="alerts()" [(ticked)]="types" [search]="search()" [label]="'Alert types' | t" />
        }
      </div>
      <ng-container ngProjectAs="[foot]">
        <button type="button" class="btn btn--l btn--quiet" (click)="remove.emit()">{{ 'Clear filter' | t }}</button>
        <button type="button" class="btn btn--l btn--ink" (click)="applyFilter()">{{ 'Apply' | t }}</button>
      </ng-container>
    </app-sheet>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { '(keydown.escape)': 'closed.emit()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertFilter {
  private readonly api = inject(AlertsApi);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);

  /**
   * Ticks are written to the parent as they are made, before "Apply" is pressed. A parent that
   * wants closing to discard them must keep the applied sets and put them back.
   */
  readonly vins = model.required<ReadonlySet<string>>();
  readonly types = model.required<ReadonlySet<string>>();
  readonly apply = output<AlertListFilter>();
  readonly remove = output();
  readonly closed = output();

  protected readonly lists = LISTS;
  protected readonly list = signal<(typeof LISTS)[number]>('Vehicles');
  protected readonly search = signal('');
  protected readonly hint = computed(() => (this.list() === 'Vehicles' ? 'Search PlateNo or Group' : 'Search'));

  /** The vehicles as they were when the filter opened: with live data, rows would move while the user ticks them. */
  protected readonly vehicles = computed(() => {
    // The state is read as a tracked signal and the list is not. The tree therefore starts empty,
    // is built when the fleet becomes ready, and is not rebuilt by changes to the list alone.
    const ready = this.fleet.state() === 'ready';
    return ready ? groupNodes(untracked(this.fleet.list), { none: 'NoneGroup', root: ROOT.value }) : [];
  });
  /** The types of alert that this company has. */
  protected readonly known = load(() => this.api.types());
  /**
   * Splits the comma-separated names and drops empty pieces, so 'SOS,,IDLE' gives two nodes.
   * Before the answer arrives the root has no children. The id and value stay in the server's
   * spelling, and only the text is translated, so ticks do not depend on the language.
   */
  protected readonly alerts = computed((): TreeNode[] => {
    const { t } = this.texts;
    const names = this.known().value?.alerts?.split(',').filter(Boolean) ?? [];
    return [{ ...ROOT, text: t(ROOT.value), children: names.map(name => ({ id: name, text: t(name), value: name })) }];
  });

  constructor() {
    // moves the keyboard focus into the filter when it opens
    const host: HTMLElement = inject(ElementRef).nativeElement;
    // The template does not exist yet while the constructor runs, so the search for a button has
    // to wait for the first render. It takes the first button in document order, and does nothing
    // if there is none.
    afterNextRender(() => host.querySelector('button')?.focus());
  }

  /**
   * Both lists share the search text, so a plate number typed for the vehicles would otherwise go
   * on narrowing the alert types.
   */
  protected turn(list: (typeof LISTS)[number]) {
    this.list.set(list);
    this.search.set('');
  }

  /**
   * Collects the ticked nodes of both trees, whichever is on show. Names and values are taken from
   * the same filtered vehicle nodes, so plateNumber and vinData match by position. With nothing
   * ticked it still emits, with empty arrays, and the parent decides what that means.
   */
  protected applyFilter() {
    const vehicles = tickedNodes(this.vehicles(), this.vins()).filter(({ id }) => id !== ROOT.id);
    const types = tickedNodes(this.alerts(), this.types()).filter(({ id }) => id !== ROOT.id);
    this.apply.emit({
      plateNumber: vehicles.map(({ text }) => text),
      vinData: vehicles.map(({ value }) => value),
      alertData: types.map(({ value }) => value),
    });
  }
}
