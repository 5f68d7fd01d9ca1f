/*
 * Shows the start and the end of the period that LoadedTrack searches for, one line each. The
 * template labels the first entry as the start and the other as the end, so the order of the list
 * matters.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { localStamp } from '../../domain/time';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { LoadedTrack } from './loaded-track';

/** The period of a shared track. */
@Component({
  selector: 'app-linked-period',
  imports: [DigitsPipe, TextPipe],
  template: `
    @for (time of ends(); track $index) {
      <p class="num">
        <span>{{ ($first ? 'From Date' : 'To Date') | t }}</span> <bdi>{{ time | n }}</bdi>
      </p>
    }
  `,
  styles: `
    p {
      display: flex;
      justify-content: space-between;
      span {
        font-size: 12px;
        color: var(--text-2);
      }
      bdi {
        font-weight: 600;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LinkedPeriod {
  private readonly searched = inject(LoadedTrack).searched;
  /**
   * Without a period the list is empty and nothing is rendered, as with a link whose dates are
   * both empty.
   */
  protected readonly ends = computed(() => {
    const period = this.searched();
    return period ? [period.from, period.to].map(localStamp) : [];
  });
}
