/*
 * Shows the track's legs as cards and lets the user set which stops cut it. Field and unit list
 * write into TrackOptions, whose cards come back through a computed list that turns their raw
 * times and metres into texts, so a new size reaches the screen by way of the options. The raw
 * card stays in each entry because the link button passes it to TrackShare, and that button is
 * left out when the track was itself opened by a link. Without cards, a status text from the
 * options takes the place of the list.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { app } from '../../../environments/environment';
import { Icon } from '../../components/icon/icon';
import { isCashMachines } from '../../domain/product-mode';
import { digitsOf } from '../../domain/text';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { distanceText, legDuration } from './legs';
import { LoadedTrack } from './loaded-track';
import { twelveHours } from './periods';
import { TIME_UNITS, TrackOptions } from './track-options';
import { TrackShare } from './track-share';

/** Splits the track at long stops: a field for the length of such a stop, and a card for each leg between them. */
@Component({
  selector: 'app-leg-cards',
  imports: [DigitsPipe, Icon, TextPipe],
  template: `
    <div class="rule">
      <label for="leg-size">{{ 'Cut at stops from' | t }}</label>
      <input
        #size
        id="leg-size"
        class="in num"
        inputmode="numeric"
        autocomplete="off"
        [value]="start"
        (input)="resize(size)"
      />
      <select #unit class="in" [attr.aria-label]="'Unit' | t" (change)="options.unit.set(units[unit.selectedIndex])">
        @for (name of units; track name) {
          <option [selected]="name === options.unit()">{{ name | t }}</option>
        }
      </select>
    </div>
    <ol>
      @for (leg of legs(); track $index) {
        <li [style.--leg]="leg.color">
          <b class="num"
            ><bdi>{{ leg.start | n }}</bdi> – <bdi>{{ leg.end | n }}</bdi></b
          >
          @if (!loaded.shared()) {
            <button
              type="button"
              class="btn btn--icon btn--quiet btn--s"
              [attr.aria-label]="'Copy a link to this leg' | t"
              (click)="share.copy(leg.card)"
            >
              <app-icon name="link-simple" />
            </button>
          }
          <dl class="num facts">
            <div>
              <dt>{{ 'Duration' | t }}</dt>
              <dd>
                <bdi>{{ leg.duration | n }}</bdi>
              </dd>
            </div>
            <div>
              <dt>{{ 'Max speed' | t }}</dt>
              <dd>{{ leg.card.maxSpeed | n }} {{ 'km/h' | t }}</dd>
            </div>
            @if (leg.distance) {
              <div>
                <dt>{{ 'Distance' | t }}</dt>
                <dd>{{ leg.distance | n }} {{ 'm' | t }}</dd>
              </div>
            }
          </dl>
        </li>
      }
    </ol>
    @if (!legs().length) {
      <p role="status">{{ options.noCards() | t }}</p>
    }
  `,
  styleUrl: './leg-cards.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LegCards {
  protected readonly loaded = inject(LoadedTrack);
  protected readonly options = inject(TrackOptions);
  protected readonly share = inject(TrackShare);
  /**
   * The options of the select are rendered from this array in its order, so `selectedIndex` can be
   * used directly as an index into it. An extra entry in the template, such as a placeholder,
   * would shift every choice by one.
   */
  protected readonly units = TIME_UNITS;
  /**
   * Must stand above `start`, as `options` must: fields are initialised in order, and `start`
   * reads both at once.
   */
  private readonly texts = inject(Texts);
  /** What the field begins with. It is not bound to the signal, which would overwrite what the user types. */
  protected readonly start = this.texts.n(this.options.size() || '');
  /**
   * An empty distance hides its block in the card. A leg of 0 metres still shows one, because
   * `distanceText` returns the text "0", which counts as true.
   */
  protected readonly legs = computed(() =>
    this.options.cards().map(card => ({
      card,
      color: card.color,
      start: twelveHours(card.startTime),
      end: twelveHours(card.endTime),
      duration: legDuration(card),
      distance: isCashMachines(app.entryPoint) ? '' : distanceText(card.metres),
    })),
  );

  /** Reads the number. Digits can be typed in any script, and are then shown in the user's. */
  protected resize(field: HTMLInputElement) {
    const digits = digitsOf(field.value);
    // Replaces what was typed at each input, so characters other than digits vanish at once.
    field.value = this.texts.n(digits);
    // Converts `digits` and not the field's text, since `Number` can't read digits of other
    // scripts and would give NaN. With no digits left, `Number('')` is 0.
    this.options.size.set(Number(digits));
  }
}
