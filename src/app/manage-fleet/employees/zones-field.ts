/*
 * Lets the user search and tick zones for the entry of the surrounding Field. As soon as there are
 * nodes, the tree shows them; until then a blank reports on the loading and offers to try again.
 * Ticks are read from the entry and written back to it, so the search text is the only state held
 * here.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import type { Entry } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { Search } from '../../components/search/search';
import { inOrder } from '../../domain/employees';
import { TextPipe, Texts } from '../../services/texts';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import type { TreeNode } from '../../shared-mod/check-tree/tree';
import type { workZones } from './work-zones';

/** The zones of the field around it, to be found among hundreds and ticked one by one or all at once. */
@Component({
  selector: 'app-work-zones',
  imports: [Blank, CheckTree, Search, TextPipe],
  template: `
    <div role="group" [attr.aria-labelledby]="around.id + '-name'">
      <app-search hint="Search zones" [(text)]="search" />
      @if (nodes().length) {
        <app-check-tree
          empty="No zone found"
          [nodes]="nodes()"
          [ticked]="ticked()"
          (tickedChange)="tick($event)"
          [search]="search()"
          [label]="'Work Zone' | t"
        />
      } @else {
        <app-blank
          [answer]="zones()()"
          empty="There are no zones yet"
          failed="The zones did not load"
          (again)="zones().again()"
        />
      }
    </div>
  `,
  styles: `
    div {
      display: grid;
      gap: 6px;
    }
    app-check-tree {
      block-size: calc(5 * var(--row));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZonesField {
  protected readonly around = inject(Field);
  private readonly texts = inject(Texts);
  readonly zones = input.required<ReturnType<typeof workZones>>();

  /**
   * Bound both ways to the search box and handed to the tree, which does the filtering. nodes()
   * doesn't read it, so typing does not rebuild the list.
   */
  protected readonly search = signal('');
  /**
   * Looks the entry up at each call rather than once at construction. The cast is not checked at
   * run time: the field around must hold a list of texts.
   */
  private readonly at = () => this.around.at() as Entry<readonly string[]>;
  protected readonly ticked = computed(() => new Set(this.at().value()));
  /**
   * Empty while the zones have no value and also when the company has none; the root 'All' is left
   * out then, because the template chooses between tree and blank by the length.
   */
  protected readonly nodes = computed((): TreeNode[] => {
    const held = this.at().before();
    const all = (this.zones()().value ?? []).map(({ value, label }) => ({ id: value, text: label, value }));
    // among hundreds, nobody would find those that are ticked already
    const children = [...all.filter(({ id }) => held.includes(id)), ...all.filter(({ id }) => !held.includes(id))];
    return children.length ? [{ id: 'All', text: this.texts.t('Select all'), value: 'All', children }] : [];
  });

  /**
   * Puts the ticks into the order of the loaded zones, so that ticking 6 before 5 gives the same
   * list as 5 before 6.
   */
  protected tick(ticked: ReadonlySet<string>) {
    this.at().set(
      inOrder(
        [...ticked],
        this.zones()().value?.map(({ value }) => value),
      ),
    );
  }
}
