/*
 * Shows the way of a bus on a map, on request. A press of the button sets asked, which changes the
 * request of track; its points become line, and an effect draws that line once the map is ready.
 * The text in says comes from the same signals, so it agrees with what is drawn. Another vin sets
 * asked back to null, which empties the track and the map until the next press.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { of } from 'rxjs';
import { Late } from '../../components/answer/late';
import { Icon } from '../../components/icon/icon';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { placeOf, samePlace } from '../../domain/place';
import { load } from '../../services/load';
import { LAYER } from '../../services/map/map-adapter';
import { TextPipe } from '../../services/texts';
import { ParentApi } from '../parent-api';
import { halfDay } from './half-day';

/**
 * The way that the child's bus has driven this morning or afternoon. It is loaded when the parent presses the button.
 */
@Component({
  selector: 'app-bus-track',
  imports: [Icon, Late, MapView, TextPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Route of the bus' | t }}</h2>
      <app-late [answer]="track()" (again)="track.again()" />
      <button type="button" class="btn btn--s" [disabled]="!vin()" (click)="getHistory()">
        <app-icon name="path" />{{ 'Show on the map' | t }}
      </button>
    </div>
    @if (says(); as says) {
      <p role="status">{{ says | t }}</p>
    }
    <app-map [tilesOnly]="true" [inPage]="true" (ready)="map.set($event)" />
  `,
  styles: `
    :host {
      display: grid;
      gap: 10px;
      padding: 12px 16px 16px;
    }
    app-map {
      position: relative;
      block-size: 260px;
      border-radius: 12px;
      overflow: hidden;
    }
    p {
      color: var(--text-2);
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BusTrack {
  private readonly api = inject(ParentApi);
  /**
   * An empty text means that no bus is known, and disables the button.
   */
  readonly vin = input.required<string>();

  protected readonly map = signal<OpenMap | null>(null);
  /** The part of the day that was loaded; null until the button is pressed, and again for another bus. */
  private readonly asked = linkedSignal<string, ReturnType<typeof halfDay> | null>({
    source: this.vin,
    // Runs again for each new vin, so the period asked for one bus is not used to load another.
    computation: () => null,
  });
  /**
   * Without a period the answer is an empty list and no request is made.
   */
  protected readonly track = load(
    () => ({ vin: this.vin(), period: this.asked() }),
    ({ vin, period }) => (period ? this.api.track({ vin, ...period }) : of([])),
  );
  /** The line on the map. Empty while the bus has not moved: a standing bus reports, too. */
  private readonly line = computed(() => {
    // A point without a usable place becomes an empty list, which flatMap drops.
    const places = (this.track().value ?? []).flatMap(point => placeOf(point) ?? []);
    // Compares each place with the first: A, A, A gives an empty line, while A, B, A gives all
    // three places. No places at all give an empty line, too.
    return places.some(at => !samePlace(at, places[0])) ? places : [];
  });
  /**
   * Silent before the first press, while loading and when there is a line. A failure is told only
   * if no earlier value is left.
   */
  protected readonly says = computed(() => {
    const { state, value } = this.track();
    if (!this.asked() || this.line().length) return '';
    if (state === 'failed' && !value) return 'The data did not load';
    return state === 'ready' ? 'The bus has not set off yet' : '';
  });

  constructor() {
    // Runs again when the map or the line changes, as either can come first. The shapes are
    // cleared before the check for an empty line, so that the old way also goes when nothing new
    // is drawn.
    effect(() => {
      const open = this.map();
      const line = this.line();
      if (!open) return;
      open.service.clearLayers(open.map, [LAYER.shapes]);
      if (!line.length) return;
      open.service.createLine(open.map, line);
      open.service.fitBounds(open.map, line);
    });
  }

  protected getHistory() {
    // A press at 14:30 asks for today from 12:00:00 PM to 11:59:59 PM, so later presses that
    // afternoon ask for the same period.
    this.asked.set(halfDay(new Date()));
    // Another press fetches newer points, unless an answer is still on its way.
    if (this.track().state !== 'loading') this.track.again();
  }
}
