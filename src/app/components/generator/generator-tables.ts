/*
 * Draws two cards of readings that share one stylesheet: one lists groups with several cells each,
 * the other plain rows of a label and a value. Both only display what the parent passes in. Group
 * heads and row labels are translated, but the cell labels inside a group are printed as they are.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { GeneratorTables, GeneratorValue } from '../../domain/generator';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** The electrical readings of a generator, group by group. */
@Component({
  selector: 'app-generator-groups',
  imports: [TextPipe, DigitsPipe],
  template: `
    <h2>{{ 'Generator' | t }}</h2>
    <dl>
      @for (group of groups(); track $index) {
        <div>
          <dt>{{ group.head | t }}</dt>
          @for (cell of group.cells; track cell.label) {
            <dd>
              <small>{{ cell.label }}</small> <b class="num">{{ cell.value | n }}</b>
            </dd>
          }
        </div>
      }
    </dl>
  `,
  styleUrl: './generator-tables.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GeneratorGroups {
  /**
   * Cells are tracked by label, so labels must differ within a group; heads may repeat.
   */
  readonly groups = input.required<GeneratorTables['groups']>();
}

/** The readings of the power line (bus) that the generator feeds. */
@Component({
  selector: 'app-generator-bus',
  imports: [TextPipe, DigitsPipe],
  template: `
    <h2>{{ 'Bus' | t }}</h2>
    <dl>
      @for (row of rows(); track row.label) {
        <div>
          <dt>{{ row.label | t }}</dt>
          <dd>
            <b class="num">{{ row.value | n }}</b>
          </dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './generator-tables.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GeneratorBus {
  /**
   * The label is the tracking key here, so it must be unique among all rows.
   */
  readonly rows = input.required<readonly GeneratorValue[]>();
}
