import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Field } from '../../components/field/field';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { inTurn } from '../../shared-mod/in-turn';

const upTo = (last: number, digits = 2) =>
  Array.from({ length: last + 1 }, (_, value) => String(value).padStart(digits, '0'));
const SIXTY = upTo(60);
const UNITS = [
  { name: 'Days', short: 'd', choices: upTo(365, 1) },
  { name: 'Hours', short: 'h', choices: upTo(24) },
  { name: 'Minutes', short: 'min', choices: SIXTY },
  { name: 'Seconds', short: 's', choices: SIXTY },
];

/** A duration as text: hours, minutes and seconds with ":" between them and, if asked for, days in front. */
@Component({
  selector: 'app-duration',
  imports: [DigitsPipe, TextPipe],
  template: `
    <div role="group" [attr.aria-labelledby]="field.id + '-name'">
      @for (part of parts(); track part.name) {
        <select #select class="in" [attr.aria-label]="part.name | t" (change)="set($index, select.value)">
          @for (value of part.choices; track value) {
            <option [value]="value" [selected]="value === part.value">{{ value | n }} {{ part.short | t }}</option>
          }
        </select>
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      gap: 6px;
    }
    select {
      flex: 1;
      padding-inline: 10px 22px;
      background-position-x: var(--end) 5px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DurationField {
  protected readonly field = inject(Field);
  readonly days = input(false);

  private readonly units = computed(() => (this.days() ? UNITS : UNITS.slice(1)));
  private readonly values = computed(() => {
    const texts = String(this.field.at().value() ?? '').split(':');
    return this.units().map(({ choices }, i) => texts[i] || choices[0]);
  });
  /** The hundreds of choices are drawn a little later: they take long. */
  private readonly turn = inTurn();
  /** The choices for each part. If the stored value is not among the usual ones, it is added. */
  protected readonly parts = computed(() =>
    this.units().map((unit, i) => {
      const value = this.values()[i];
      const choices = this.turn() ? unit.choices : [];
      return { ...unit, value, choices: choices.includes(value) ? choices : [value, ...choices] };
    }),
  );

  protected set(place: number, value: string) {
    this.field.at().set(
      this.values()
        .map((now, i) => (i === place ? value : now))
        .join(':'),
    );
  }
}
