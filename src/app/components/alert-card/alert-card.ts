import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { alertIcon, alertName, alertStatus, alertStyle, alertText } from '../../domain/alert-look';
import type { VehicleAlert } from '../../interfaces/alerts';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { Mark } from '../mark/mark';
import { Plate } from '../plate/plate';

/** An alert: the vehicle, what happened, and when. In a wide place, everything stands in one line. */
@Component({
  selector: 'app-alert-card',
  imports: [DigitsPipe, Icon, Mark, Plate, TextPipe],
  template: `
    <span class="sign">
      @if (status(); as status) {
        <app-mark [status]="status" />
      } @else {
        <app-icon [name]="icon()" />
      }
    </span>
    <app-plate [name]="data().plateNo" />
    <b class="clip">{{ name() | t }}</b>
    <time class="num">
      <bdi>{{ time()[0] | n }}</bdi> <b>{{ time()[1] | n }}</b>
    </time>
    <p dir="auto">
      @for (part of parts(); track $index) {
        <span [class.date]="$odd">{{ part }}</span>
      }
    </p>
  `,
  styleUrl: './alert-card.scss',
  host: { '[class]': 'style()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertCardComponent {
  readonly data = input.required<VehicleAlert>();

  protected readonly style = computed(() => alertStyle(this.data()));
  protected readonly status = computed(() => alertStatus(this.data()));
  protected readonly icon = computed(() => alertIcon(this.data()));
  protected readonly name = computed(() => alertName(this.data()));
  /** The description, split at its dates. Every second part is a date, which must not be broken into two lines. */
  protected readonly parts = computed(() => alertText(this.data().description).split(/(\d{4}-\d\d-\d\d)/));
  /** The date and the time of day. */
  protected readonly time = computed(() => (this.data().timeStamp ?? '').split(' '));
}
