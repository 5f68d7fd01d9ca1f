/*
 * Connects the zone tree to the entry of the surrounding Field. Loaded zones become nodes under
 * one root, the entry's value becomes the set of ticks, and a changed set is written back as a
 * list. It keeps no state of its own, so the entry stays the one source of what is ticked.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Entry } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { ZoneTree } from '../../components/zones/zone-tree';
import { inListOrder } from '../../domain/employees';
import { Texts } from '../../services/texts';
import type { TreeNode } from '../../shared-mod/check-tree/tree';
import type { workZones } from './work-zones';

/** The zones of the field around it: a list with a search, where zones are ticked one by one or all at once. */
@Component({
  selector: 'app-work-zones',
  imports: [ZoneTree],
  template: `
    <div role="group" [attr.aria-labelledby]="around.id + '-name'">
      <app-zone-tree
        label="Work Zone"
        [answer]="zones()()"
        [nodes]="nodes()"
        [ticked]="ticked()"
        (tickedChange)="tick($event)"
        (again)="zones().again()"
      />
    </div>
  `,
  styles: `
    div {
      display: grid;
      grid-template-rows: auto calc(5 * var(--control));
      gap: 6px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WorkZonesField {
  protected readonly around = inject(Field);
  private readonly texts = inject(Texts);
  /**
   * Holds a signal itself, hence zones()(): the first call reads the input, the second the loaded
   * answer.
   */
  readonly zones = input.required<ReturnType<typeof workZones>>();

  private readonly at = () => this.around.at() as Entry<readonly string[]>;
  protected readonly ticked = computed(() => new Set(this.at().value()));
  protected readonly nodes = computed((): TreeNode[] => {
    // The order depends on before(), not on value(). With zones 5, 6, 7 and 6 held before, the
    // list reads 6, 5, 7.
    const held = this.at().before();
    const all = (this.zones()().value ?? []).map(({ value, label }) => ({ id: value, text: label, value }));
    // ticked zones come first: among hundreds they would be hard to find
    const children = [...all.filter(({ id }) => held.includes(id)), ...all.filter(({ id }) => !held.includes(id))];
    return children.length
      ? [{ id: 'All', text: this.texts.t('Select all'), isWord: true, value: 'All', children }]
      : [];
  });

  /**
   * A set keeps the order of ticking, so the zones' own order is passed along to sort by. It is
   * undefined as long as no zones have loaded.
   */
  protected tick(ticked: ReadonlySet<string>) {
    this.at().set(
      inListOrder(
        [...ticked],
        this.zones()().value?.map(({ value }) => value),
      ),
    );
  }
}
