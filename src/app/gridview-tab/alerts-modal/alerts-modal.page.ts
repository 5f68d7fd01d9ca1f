/*
 * Shows the chosen vehicle's alerts in a sheet, with a search field and a count. The search text
 * passes down to the list of alerts, which reports its total and the number of matches back up
 * into the signals here. The count and the search field read those signals.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { AlertsComponent } from '../../components/alerts/alerts';
import { Plate } from '../../components/plate/plate';
import { Search } from '../../components/search/search';
import { Sheet } from '../../components/sheet/sheet';
import { FleetStore } from '../../services/fleet-store';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** Today's alerts of the chosen vehicle. */
@Component({
  selector: 'app-alerts-modal',
  imports: [AlertsComponent, DigitsPipe, Plate, Search, Sheet, TextPipe],
  template: `
    <app-sheet heading="Today's alerts">
      <div class="about">
        <app-plate [name]="vehicle()?.plateNo" />
        <b class="num">
          @if (search() && total()) {
            {{ matching() | n }} {{ 'of' | t }}
          }
          {{ total() | n }}
        </b>
      </div>
      <app-search hint="Search" [found]="matching()" [(text)]="search" />
      <app-alerts mode="vin" [searchInput]="search()" (total)="total.set($event)" (matching)="matching.set($event)" />
    </app-sheet>
  `,
  styles: `
    .about {
      display: flex;
      align-items: center;
      justify-content: space-between;
      margin-block-end: 12px;
      font-size: 17px;
    }
    app-search {
      margin-block-end: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AlertsModalPage {
  protected readonly vehicle = inject(FleetStore).chosen;
  protected readonly search = signal('');
  /**
   * Undefined until the list reports a total. With a search text, a total of 12 and 3 matches, the
   * sheet shows "3 of 12"; with no text, or a total of 0, it shows the total alone.
   */
  protected readonly total = signal<number | undefined>(undefined);
  protected readonly matching = signal(0);
}
