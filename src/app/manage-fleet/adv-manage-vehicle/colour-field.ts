/*
 * Lets the user pick a vehicle's colour from a tree or type a new one. The tree is derived from
 * the form, the fleet's rows and the colours typed here, so a typed colour appears in it and is
 * chosen in one step.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import type { Loading } from '../../services/load';
import { Texts } from '../../services/texts';
import type { Take } from './addable';
import { asListed, colourTree } from './groups';
import { TreeField } from './tree-field';
import type { VehicleForm } from './vehicle-form';

/** The colour of a vehicle. */
@Component({
  selector: 'app-colour-field',
  imports: [TreeField],
  template: `<app-tree-field add="New colour" [at]="at()" [fleet]="fleet()" [nodes]="nodes()" [take]="addColour" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ColourField {
  private readonly texts = inject(Texts);
  readonly form = input.required<VehicleForm>();
  readonly fleet = input.required<Loading<readonly VehicleGroupRow[] | undefined>>();

  protected readonly at = computed(() => this.form().at('colour'));
  private readonly added = signal<readonly string[]>([]);
  protected readonly nodes = computed(() => {
    const fleet = this.fleet()().value?.map(({ color }) => color) ?? [];
    // The form's earlier colour is on offer even while the fleet has not loaded. `colourTree`
    // drops empty and repeated ones.
    return colourTree(this.texts.t('Color'), [...this.added(), ...fleet, this.at().before()]);
  });

  protected readonly addColour: Take = ([typed]) => {
    if (!typed) return { fault: 'Enter a name.' };
    // Looked up before the colour is added, or the typed spelling would find itself. With "Red"
    // listed, "red" chooses "Red" and moves it to the top.
    const colour = asListed(this.nodes(), typed);
    this.added.update(added => [colour, ...added]);
    this.at().set(colour);
    return 'added';
  };
}
