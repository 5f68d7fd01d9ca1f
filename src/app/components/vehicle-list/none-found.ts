/*
 * Explains an empty vehicle list. The search is repeated over the whole fleet, regardless of the
 * chosen status; a match there changes the message and brings up the button. Pressing it resets
 * the selection and hands the text back to the host through `all`.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { searchPlates } from '../../domain/fleet-list';
import { ALL_VEHICLES, FleetSelection, HANDED_OVER } from '../../services/fleet-selection';
import { FleetStore } from '../../services/fleet-store';
import type { Load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { Blank } from '../answer/blank';

/**
 * Sentences by chosen status, used only when the plate exists elsewhere in the fleet. A status
 * without an entry gets the general sentence in `says`.
 */
const AMONG: Partial<Record<string, string>> = {
  [ALL_VEHICLES]: 'None of these vehicles has this plate',
  [HANDED_OVER]: 'None of these vehicles has this plate',
  Running: 'No running vehicle has this plate',
  Idle: 'No idle vehicle has this plate',
  Stop: 'No stopped vehicle has this plate',
  Overspeed: 'No speeding vehicle has this plate',
  Towed: 'No towed vehicle has this plate',
  Online: 'No online vehicle has this plate',
};

/**
 * Shown if a vehicle list is empty. If a search has found nothing among the vehicles of one status, a button searches
 * the whole fleet.
 */
@Component({
  selector: 'app-none-found',
  imports: [Blank, TextPipe],
  template: `
    <app-blank
      form="cards"
      [answer]="answer()"
      [empty]="says()"
      [why]="fleet.list().length ? undefined : 'The company has no vehicle yet.'"
      (again)="fleet.refresh()"
    >
      @if (elsewhere()) {
        <button type="button" class="btn btn--s" (click)="searchAll()">{{ 'Search all' | t }}</button>
      }
    </app-blank>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoneFound {
  protected readonly fleet = inject(FleetStore);
  private readonly selection = inject(FleetSelection);

  readonly search = input.required<string>();
  readonly empty = input('No vehicle found');
  /** The button was pressed. Emits the text to search for; the list already shows the whole fleet. */
  readonly all = output<string>();

  /**
   * Passes on only the loading state of the fleet, without a value.
   */
  protected readonly answer = computed((): Load<unknown> => ({ state: this.fleet.state() }));
  /**
   * An empty search never counts as found elsewhere. The host's own list is not looked at, so this
   * component has to be shown only while that list is empty.
   */
  protected readonly elsewhere = computed(
    () => !!this.search() && searchPlates(this.fleet.list(), this.search()).length > 0,
  );
  /**
   * With a stopped "HSD 6612" and the status "Running", "hsd6" gives the sentence for running
   * vehicles, while "ABC" gives the text of `empty`.
   */
  protected readonly says = computed(() =>
    this.elsewhere() ? (AMONG[this.selection.status()] ?? 'No vehicle with this status has this plate') : this.empty(),
  );

  /**
   * The text is read before the selection changes, so the search that is emitted is the one for
   * which the button was pressed. The selection is reset first, so that listeners of `all` already
   * find the new status.
   */
  protected searchAll() {
    const text = this.search();
    this.selection.begin();
    this.all.emit(text);
  }
}
