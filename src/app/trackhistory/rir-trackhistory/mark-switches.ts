/*
 * Renders one switch for each entry of `MARK_KINDS`. The state lives in TrackOptions alone: a
 * switch reads it from `shown` and reports a change by its key, keeping no copy here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Mark } from '../../components/mark/mark';
import { TextPipe } from '../../services/texts';
import { MARK_KINDS, type MarkKind } from './marks';
import { TrackOptions } from './track-options';

/** Switches for the kinds of points that are marked on the map. */
@Component({
  selector: 'app-mark-switches',
  imports: [Mark, TextPipe],
  template: `
    @for (kind of kinds; track kind.key) {
      <label>
        <app-mark [status]="kind.status" />
        <span>{{ kind.status | t }}</span>
        <input
          type="checkbox"
          role="switch"
          class="switch"
          [checked]="options.shown()[kind.key]"
          (change)="options.track(kind.key)"
        />
      </label>
    }
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      gap: 10px;
      min-block-size: var(--control);
      cursor: pointer;
    }
    app-mark {
      font-size: 16px;
    }
    span {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MarkSwitches {
  protected readonly options = inject(TrackOptions);
  /**
   * The key finds the switch's state in the options, while the status serves as label and picture.
   * `Object.keys` keeps the order of the declaration, so reordering `MARK_KINDS` reorders the
   * switches.
   */
  protected readonly kinds = (Object.keys(MARK_KINDS) as MarkKind[]).map(key => ({ key, status: MARK_KINDS[key] }));
}
