import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Field } from '../../components/field/field';
import { ChoiceField } from '../../components/record-form/choice';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { inputLines, type Line, outputLines } from './lines';
import { offering, type VehicleForm } from './vehicle-form';

/** What a device's digital inputs and outputs are called, and which of them are reversed. */
@Component({
  selector: 'app-digital-fields',
  imports: [ChoiceField, Field, TextPipe],
  template: `
    @for (side of sides(); track side.title) {
      <div class="side">
        <h3>{{ side.title | t }}</h3>
        @for (line of side.lines; track line.label.name) {
          <app-field [at]="line.label"><app-choice /></app-field>
          <div class="boxes">
            @if (line.flag; as flag) {
              <label class="pick">
                <input #box type="checkbox" class="tick" [checked]="flag.on()" (change)="flag.set(box.checked)" />
                {{ 'Flag' | t }}
              </label>
            }
            @if (line.reversed; as reversed) {
              <label class="pick">
                <input
                  #box
                  type="checkbox"
                  class="tick"
                  [checked]="reversed.on()"
                  (change)="reversed.set(box.checked)"
                />
                {{ 'Reversed' | t }}
              </label>
            }
          </div>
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

  private readonly labels = load(
    () => 'labels',
    () => this.api.inputLabels(),
  );
  protected readonly sides = computed(() => [
    { title: 'Digital input', lines: inputLines(this.form()).map(this.listed) },
    { title: 'Digital output', lines: outputLines(this.form()).map(this.listed) },
  ]);
  private readonly listed = (line: Line): Line => ({ ...line, label: offering(line.label, this.labels) });
}
