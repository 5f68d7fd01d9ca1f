/*
 * Shows a title, a length of stay where there is one, and four lines of facts for a clicked mark.
 * Everything is computed from the required `clicked` input and the texts, so a changed input
 * refreshes the whole popup.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { app } from '../../../environments/environment';
import { isWorkforce } from '../../domain/product-mode';
import { localDay, secondstoHHMMSSCal } from '../../domain/time';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import type { Clicked } from './clicked-point';
import { twelveHours } from './periods';

/**
 * Compared with the status as the point carries it, before translation.
 */
const STAYS = ['Idle', 'Stop', 'Out_Of_Zone'];

/** What the vehicle did at a point of its track. */
@Component({
  selector: 'app-point-popup',
  imports: [DigitsPipe, TextPipe],
  template: `
    <h3>{{ title() }}</h3>
    @if (stay(); as stay) {
      <p>
        <span>{{ status() }} {{ 'FOR' | t }}:</span>&ngsp;<bdi class="num">{{ stay | n }}</bdi>
      </p>
    }
    @for (line of lines(); track line.label) {
      <p>
        <span>{{ line.label | t }}:</span><bdi class="num">{{ line.value | n }}</bdi>
      </p>
    }
  `,
  styles: `
    h3 {
      margin-block-end: 4px;
    }
    span {
      font-size: 12px;
      color: var(--text-2);
    }
    bdi {
      font-weight: 500;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PointPopup {
  private readonly texts = inject(Texts);
  readonly clicked = input.required<Clicked>();

  protected readonly status = computed(() => this.texts.t(this.clicked().mark.point.status).toUpperCase());
  protected readonly title = computed(() => {
    const { flag, point } = this.clicked().mark;
    // In workforce mode a towed point gets a title of its own. `STAYS` doesn't list it, so it has
    // no stay line in either mode.
    const strayed = point.status === 'Towed' && isWorkforce(app.entryPoint);
    return flag ?? (strayed ? this.texts.t('Idel out of zone').toUpperCase() : this.status());
  });
  protected readonly stay = computed(() => {
    const { flag, left, point } = this.clicked().mark;
    return !flag && left && STAYS.includes(point.status) ? secondstoHHMMSSCal(left, point.time) : '';
  });
  protected readonly lines = computed(() => {
    const { address, mark } = this.clicked();
    const { place, speed, time } = mark.point;
    // The hour is padded to two digits, so 4:01:18 PM reads 04:01:18 PM. Labels must stay
    // distinct, because the template tracks the lines by them.
    return [
      { label: 'TIME', value: `${localDay(time)} ${twelveHours(time).padStart(11, '0')}` },
      { label: 'SPEED', value: mark.flag ? Math.trunc(speed) : speed },
      { label: 'LATLNG', value: `${place.lat},${place.lng}` },
      { label: 'LOCATION', value: this.texts.splitNameArabic(address) || '---' },
    ];
  });
}
