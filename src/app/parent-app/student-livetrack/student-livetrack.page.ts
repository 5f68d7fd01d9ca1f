/*
 * Puts the map component of the "livetrack" screen into a parents' page and hands it the chosen
 * child's bus. Two loads are involved: `pane` fetches the component's code, while the children's
 * list supplies the bus and is renewed every minute. Without a bus number the page says so and
 * shows no map.
 */
import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { from, map } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Screens } from '../../services/screens';
import { whileShown } from '../../services/while-shown';
import { ChosenChild, shownChild } from '../chosen-child';
import { ParentPage } from '../parent-page/parent-page';

const EVERY_MS = 60_000;

/** Follows the child's bus on a map, with the same component that fleets use. */
@Component({
  selector: 'app-student-livetrack',
  imports: [Blank, NgComponentOutlet, ParentPage],
  template: `
    <app-parent-page heading="Live bus" [still]="true">
      <div class="fills" [class.on-desktop]="desktop">
        @if (!bus().vin) {
          <app-blank
            icon="bus"
            empty="No bus is known for this child"
            why="Please ask the school."
            [answer]="{ state: 'ready' }"
          />
        } @else if (pane().value; as pane) {
          <ng-container *ngComponentOutlet="pane; inputs: { gridLiveChange: bus() }" />
        } @else {
          <app-blank form="rows" [answer]="pane()" (again)="pane.again()" />
        }
      </div>
    </app-parent-page>
  `,
  styles: `
    .on-desktop {
      padding: var(--edge);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentLivetrackPage {
  private readonly child = shownChild();
  private readonly screens = inject(Screens);
  protected readonly desktop = inject(AppPlatform).desktop;

  /**
   * The object is built anew whenever the child's record is replaced, so the map gets a new input
   * even if the number is the same.
   */
  protected readonly bus = computed(() => ({ vin: this.child()?.dashboardVin ?? '' }));
  /**
   * Relies on a registered screen named "livetrack" that has a `pane`. The exclamation marks only
   * quiet the type check, so renaming that screen would break this page at run time.
   */
  protected readonly pane = load(() =>
    from(this.screens.get('livetrack')!.pane!()).pipe(map(loaded => loaded.default)),
  );

  constructor() {
    // the school may send another bus while the parent watches this one
    const { again } = inject(ChosenChild).children;
    // The returned function ends the timer; without it, each further showing would add another
    // one.
    whileShown(() => {
      const turns = setInterval(again, EVERY_MS);
      return () => clearInterval(turns);
    });
  }
}
