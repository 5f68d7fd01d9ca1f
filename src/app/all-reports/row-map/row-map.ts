import {
  ChangeDetectionStrategy,
  Component,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Wait } from '../../components/answer/wait';
import { Icon } from '../../components/icon/icon';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { flag, pin } from '../../domain/marker/track-pictures';
import type { Position } from '../../domain/place';
import { placesOf } from '../../domain/track';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { LAYER } from '../../services/map/map-adapter';
import { TextPipe } from '../../services/texts';
import { TrackLoader } from '../../services/vehicle/track-loader';

/** Where a row of a report happened: at one place, or along a way that the vehicle drove. */
export type Where =
  | { at: Position; as: 'start' | 'Idle' }
  | {
      vin: string;
      from: Date;
      to: Date;
      /** Where the two flags stand, if not at the ends of the way. */
      ends?: readonly [Position, Position];
      /** The message if the vehicle reported no points on this way. */
      none: string;
    };

interface Drawing {
  marks: readonly { at: Position; icon: string }[];
  way: readonly Position[];
}

/** The map of a list. It shows where the chosen row happened, and closes if there are no points for it. */
@Component({
  selector: 'app-row-map',
  imports: [Blank, Icon, MapView, TextPipe, Wait],
  template: `
    @if (first(); as centre) {
      <app-map [tilesOnly]="true" [centre]="centre" (ready)="map.set($event)" />
    }
    @switch (answer().state) {
      @case ('loading') {
        <app-wait />
      }
      @case ('failed') {
        <app-blank [answer]="answer()" (again)="answer.again()" />
      }
    }
    <button type="button" class="btn btn--icon" [attr.aria-label]="'Close' | t" (click)="closed.emit()">
      <app-icon name="x" />
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      grid-template: minmax(0, 1fr) / minmax(0, 1fr);
      background: var(--card);
      overflow: hidden;
    }
    app-map,
    app-blank {
      grid-area: 1 / 1;
    }
    app-blank {
      display: grid;
      align-content: center;
      z-index: 1;
      background: var(--card);
    }
    button {
      position: absolute;
      z-index: 1;
      inset-block-start: 10px;
      inset-inline-end: 10px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowMap {
  private readonly tracks = inject(TrackLoader);

  readonly where = input.required<Where>();
  readonly closed = output();

  protected readonly answer = load(this.where, where => this.drawing(where));
  /** The place at which the map opens. The map is only created with the first row that is shown on it. */
  protected readonly first = linkedSignal<Drawing | undefined, Position | undefined>({
    source: () => this.answer().value,
    computation: (drawing, before) => before?.value ?? drawing?.marks.at(0)?.at,
  });
  protected readonly map = signal<OpenMap | null>(null);

  constructor() {
    const common = inject(CommonService);
    effect(() => {
      const where = this.where();
      if (!('none' in where) || this.answer().value?.way.length !== 0) return;
      void common.presentToast(where.none);
      this.closed.emit();
    });
    let shown: OpenMap | undefined;
    effect(() => {
      const open = this.map();
      const drawing = this.answer().value;
      if (open) untracked(() => this.draw(open, drawing, open !== shown));
      if (open && drawing) shown = open;
    });
  }

  private drawing(where: Where): Observable<Drawing | null> {
    if ('at' in where) {
      const icon = where.as === 'Idle' ? pin('Idle') : flag('start');
      return of({ marks: [{ at: where.at, icon }], way: [] });
    }
    return this.tracks.points(where.vin, where.from, where.to).pipe(
      map(points => {
        const way = points && placesOf(points);
        if (!way?.length) return way && { marks: [], way };
        const [start, end] = where.ends ?? [way[0], way.at(-1)!];
        const marks = [
          { at: start, icon: flag('start') },
          { at: end, icon: flag('end') },
        ];
        return { marks, way };
      }),
    );
  }

  /** Fits a whole way into the view. For a single place, the view moves there and keeps the user's zoom. */
  private draw({ service, map }: OpenMap, drawing: Drawing | undefined, first: boolean) {
    service.clearLayers(map, [LAYER.points, LAYER.shapes]);
    if (!drawing) return;
    const { marks, way } = drawing;
    marks.forEach(({ at, icon }, i) => service.addMarker(map, at, `mark${i}`, icon));
    if (way.length) service.createLine(map, way);
    if (way.length || first) service.fitBounds(map, [...marks.map(({ at }) => at), ...way]);
  }
}
