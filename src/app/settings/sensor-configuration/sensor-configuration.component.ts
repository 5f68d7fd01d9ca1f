/*
 * Shows a form for each digital input, so that names are saved one by one. The loaded list feeds
 * two signals: one holds what is typed, the other what the server has, and a difference between
 * them marks the card as unsaved. Typing changes only the first, and a successful save carries
 * that one input over to the second. Newly loaded inputs reset both.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, input, linkedSignal } from '@angular/core';
import { EMPTY } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { isSame } from '../../domain/same';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { oneAtATime } from '../../services/one-at-a-time';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { sensorName } from '../temperature-settings/sensors';
import { Unsent } from '../unsent';
import { type NamedInput, SensorConfigurationApi } from './sensor-configuration-api';

/** The names of the sensors at the digital inputs of the chosen vehicle's device. */
@Component({
  selector: 'app-sensor-configuration',
  imports: [Blank, DigitsPipe, Late, TextPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Inputs' | t }}</h2>
      <app-late [answer]="digitalValues()" (again)="digitalValues.again()" />
    </div>
    @if (names().length) {
      @for (each of names(); track each.io; let i = $index) {
        <form (submit)="$event.preventDefault(); submit(each)">
          <label [for]="'input-' + i">{{ 'Input' | t }} {{ each.io | n }}</label>
          <input
            #field
            class="in"
            autocomplete="off"
            [id]="'input-' + i"
            [value]="each.name"
            (input)="selectbarChange((field.value = nameOf(field.value)), i)"
          />
          <button
            type="submit"
            class="btn"
            [attr.aria-label]="('Save' | t) + ' ' + ('Input' | t) + ' ' + (each.io | n)"
          >
            {{ 'Save' | t }}
          </button>
        </form>
      }
    } @else {
      <app-blank [answer]="digitalValues()" (again)="digitalValues.again()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 10px;
      padding: 12px 16px 16px;
    }
    form {
      display: grid;
      grid-template-columns: 76px minmax(0, 1fr) auto;
      align-items: center;
      gap: 10px;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SensorConfigurationComponent {
  private readonly api = inject(SensorConfigurationApi);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);

  /** "Vin" for the chosen vehicle. */
  readonly paraVin = input.required<string>();
  /**
   * Undefined for another page type or without a chosen vehicle. Then no request is made.
   */
  private readonly vin = computed(() => (this.paraVin() === 'Vin' ? this.session.vehicle()?.vin : undefined));
  protected readonly digitalValues = load(this.vin, vin => (vin ? this.api.inputs(vin) : EMPTY));
  /**
   * An unanswered load and a null answer both become an empty list, so the template shows the
   * blank state instead of forms.
   */
  private readonly told = computed(() => this.digitalValues().value ?? []);
  private readonly stored = linkedSignal(this.told);
  protected readonly names = linkedSignal(this.told);
  private readonly once = oneAtATime();
  protected readonly nameOf = sensorName;

  constructor() {
    // Compares contents: typing a name and then restoring the old text leaves nothing unsaved.
    const unsaved = () => !isSame(this.names(), this.stored());
    // The inject calls work here because the constructor runs in an injection context.
    inject(Unsent).watch({ name: 'Inputs', unsaved, reset: () => this.names.set(this.stored()) }, inject(DestroyRef));
  }

  protected selectbarChange(name: string, index: number) {
    // Copies the changed input instead of writing to it. Both signals start with the same objects,
    // so a direct write would change the stored name too and hide the edit.
    this.names.update(all => all.map((each, i) => (i === index ? { ...each, name } : each)));
  }

  protected submit = (named: NamedInput) =>
    this.once(async () => {
      // A form exists only for loaded inputs, and these need a vehicle, hence the assertion.
      const says = await this.common.waitFor(this.api.save(this.vin()!, named));
      // Takes over the name as it was when submitted, and only for this input. Edits in other rows
      // stay unsaved.
      if (says) this.stored.update(all => all.map(each => (each.io === named.io ? named : each)));
      // An empty message means failure: the typed name then stays in its field and still counts as
      // unsaved.
      void this.common.presentToast(says || 'Changes not saved');
    });
}
