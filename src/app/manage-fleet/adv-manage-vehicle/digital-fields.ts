/*
 * Shows a device's four digital inputs and four outputs, each as a choice of a name with tick
 * boxes beside it. `inputLines` and `outputLines` turn the form's lists into lines; `shown` then
 * adds the names to choose from and puts the boxes in the order of the columns. A tick or a name
 * goes straight back into the form through the line's own `set`, as the component keeps no copy.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Field } from '../../components/field/field';
import { ChoiceField } from '../../components/record-form/choice';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { inputLines, type Line, outputLines } from './lines';
import { type VehicleForm, withChoices } from './vehicle-form';

/** The names of a device's digital inputs and outputs, and which of them are reversed. */
@Component({
  selector: 'app-digital-fields',
  imports: [ChoiceField, Field, TextPipe],
  template: `
    @for (side of sides(); track side.title) {
      <div class="side" [class.has-flags]="side.flags">
        <h3>{{ side.title | t }}</h3>
        @if (side.flags) {
          <span>{{ 'Flag' | t }}</span>
        }
        <span>{{ 'reverse settings' | t }}</span>
        @for (line of side.lines; track line.label.name) {
          <app-field [at]="line.label"><app-choice /></app-field>
          @for (box of line.boxes; track box.label) {
            @if (box.of; as of) {
              <label class="pick">
                <input #tick type="checkbox" class="tick" [checked]="of.on()" (change)="of.set(tick.checked)" />
                <span class="sr">{{ line.label.name | t }}: {{ box.label | t }}</span>
              </label>
            } @else {
              <i></i>
            }
          }
        }
      </div>
    }
  `,
  styleUrl: './digital-fields.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DigitalFields {
  private readonly api = inject(VehicleListsApi);
  readonly form = input.required<VehicleForm>();

  private readonly labels = load(() => this.api.inputLabels());
  /**
   * Input 2 gets two boxes, output 2 only the one for reversing. Digital input 1 has no
   * `reversed`, so its second box has no `of` and the template puts an empty element there.
   * `shown` is declared further down, which works because a computed first runs when it is read.
   */
  protected readonly sides = computed(() => [
    { title: 'Digital input', flags: true, lines: inputLines(this.form()).map(this.shown) },
    { title: 'Digital output', flags: false, lines: outputLines(this.form()).map(this.shown) },
  ]);
  /**
   * Only the names, without the state of their loading. Empty until they have loaded.
   */
  private readonly names = computed(() => this.labels().value ?? []);
  /** Only the first line gets the state of the list: otherwise each line would say that the list did not load. */
  private readonly shown = ({ label, flag, reversed }: Line, place: number) => ({
    label: withChoices(label, place ? this.names : this.labels),
    boxes: [...(flag ? [{ label: 'Flag', of: flag }] : []), { label: 'reverse settings', of: reversed }],
  });
}
