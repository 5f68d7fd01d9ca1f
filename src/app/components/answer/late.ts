/*
 * Warns that the data on the page is old because a newer load has failed. Everything is derived
 * from `answer`: `shown` decides whether there is a notice, and `time` supplies the clock time in
 * it. The retry button only emits `again`; the owner has to load and pass in the new answer, and
 * the notice disappears as soon as that answer's state is no longer "failed".
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { localClock } from '../../domain/time';
import type { Load } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** Shown beside data if loading newer data has failed: says how old the data is, with a button to try again. */
@Component({
  selector: 'app-late',
  imports: [Icon, TextPipe],
  template: `
    @if (shown()) {
      <app-icon name="warning-circle" />
      <span
        >{{ says() | t }} <bdi class="num">{{ time() }}</bdi></span
      >
      <button type="button" (click)="again.emit()">{{ 'Retry' | t }}</button>
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 6px;
      color: var(--text-2);
      font: var(--type-label);
      white-space: nowrap;
    }
    /*
     * Screen readers only read a text aloud if its element was there before. So the element is always there, but takes
     * no room while it is empty.
     */
    :host(:empty) {
      position: absolute;
    }
    app-icon {
      font-size: 15px;
      color: var(--danger);
    }
    button {
      font-weight: 600;
      color: var(--text);
      text-decoration: underline;
      text-underline-offset: 3px;
    }
  `,
  host: { role: 'status' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Late {
  private readonly texts = inject(Texts);

  readonly answer = input.required<Load<unknown>>();
  /** The words before the time. */
  readonly says = input('As of');
  readonly again = output();

  /**
   * Without an earlier value there is nothing whose age could be told. An empty list is a value
   * too, so a failed answer with `[]` still shows the notice.
   */
  protected readonly shown = computed(() => this.answer().state === 'failed' && this.answer().value !== undefined);
  protected readonly time = computed(() => {
    const at = this.answer().at;
    // Keeps the hours and minutes, so 9:05 in the morning gives "09:05". Without a load time the
    // result is undefined and the place after the words stays empty.
    return at && this.texts.n(localClock(at).slice(0, 5));
  });
}
