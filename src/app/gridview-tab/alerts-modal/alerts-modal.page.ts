import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { AlertsComponent } from '../../components/alerts/alerts';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** Today's alerts of the chosen vehicle. */
@Component({
  selector: 'app-alerts-modal',
  imports: [AlertsComponent, DigitsPipe, Icon, Plate, Sheet, TextPipe],
  template: `
    <app-sheet title="Today's alerts">
      <div class="about">
        <app-plate [name]="vehicle()?.plateNo" />
        <b class="num">{{ total() | n }}</b>
      </div>
      <label class="field-find">
        <app-icon name="magnifying-glass" />
        <input
          type="search"
          [placeholder]="'Search' | t"
          [attr.aria-label]="'Search' | t"
          (input)="search.set($any($event.target).value)"
        />
      </label>
      <app-alerts mode="vin" [searchInput]="search()" (total)="total.set($event)" />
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
    label {
      margin-block-end: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AlertsModalPage {
  protected readonly vehicle = inject(Session).vehicle;
  protected readonly search = signal('');
  protected readonly total = signal<number | undefined>(undefined);
}
