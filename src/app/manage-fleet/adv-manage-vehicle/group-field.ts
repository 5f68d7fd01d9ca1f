/*
 * Lets the user pick a vehicle's group from a tree, or add one below the chosen group. Groups are
 * handled as whole paths, such as "N,A", in the tree as in the form. A new path is kept in
 * `added`, from which the tree is derived, and is set in the form at once.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { listable } from '../../domain/validation';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import { CommonService } from '../../services/common.service';
import type { Loading } from '../../services/load';
import { Session } from '../../services/session';
import type { Take } from './addable';
import { asListed, groupTree, NO_GROUP } from './groups';
import { TreeField } from './tree-field';
import type { VehicleForm } from './vehicle-form';

/** The group that a vehicle belongs to. */
@Component({
  selector: 'app-group-field',
  imports: [TreeField],
  template: `<app-tree-field add="New group" [at]="at()" [fleet]="fleet()" [nodes]="nodes()" [take]="addGroup" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupField {
  private readonly common = inject(CommonService);
  private readonly company = inject(Session).company;
  readonly form = input.required<VehicleForm>();
  readonly fleet = input.required<Loading<readonly VehicleGroupRow[] | undefined>>();

  protected readonly at = computed(() => this.form().at('group'));
  private readonly added = signal<readonly string[]>([]);
  protected readonly nodes = computed(() => {
    const paths = this.fleet()().value?.map(({ Group }) => Group) ?? [];
    // The form's earlier group is put in even if no row of the fleet has it. New ones are passed
    // apart, because `groupTree` places them first.
    return groupTree(this.company(), [...paths, this.at().before()], this.added());
  });

  /** Adds a group below the chosen one. It only exists in this form until a vehicle is saved with it. */
  protected readonly addGroup: Take = ([name]) => {
    if (!name) {
      void this.common.presentToast('Please enter new group name');
      return 'told';
    }
    const fault = listable(name); // the server splits a group's path at ","
    if (fault) return { fault };
    const above = this.at().value();
    // With "N,A" chosen, "B" becomes "N,A,B"; with nothing or `NO_GROUP` chosen, it stays "B", an
    // outermost group. The whole path is compared, so a "B" below another group is not taken for
    // this one.
    const path = asListed(this.nodes(), above && above !== NO_GROUP ? `${above},${name}` : name);
    // Put at the end, as `groupTree` expects the newest last.
    this.added.update(added => [...added, path]);
    this.at().set(path);
    return 'added';
  };
}
