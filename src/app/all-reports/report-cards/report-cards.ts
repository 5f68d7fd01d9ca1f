import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  linkedSignal,
} from '@angular/core';
import { app } from '../../../environments/environment';
import { CardList, CardOf } from '../../components/card-list/card-list';
import { Cover } from '../../components/cover/cover';
import type { ReportRow } from '../../domain/reports/definition';
import { headsOf } from '../../domain/reports/grids';
import { PlaceLinks } from '../../services/vehicle/place-links';
import { RowMap } from '../row-map/row-map';
import type { CardLook } from './card-look';
import { ReportCard } from './report-card';

/** The rows of a report as a scrolling list of cards, with a map below it for the card that was tapped. */
@Component({
  selector: 'app-report-cards',
  imports: [CardList, CardOf, Cover, ReportCard, RowMap],
  template: `
    <div class="ion-content-scroll-host">
      <app-card-list [page]="displayCount()">
        <app-report-card
          *card="let row of commonData()"
          [row]="row"
          [look]="look()"
          [heads]="heads()"
          [here]="row === chosen()"
          (choose)="toggleMapView(row, $event)"
        />
      </app-card-list>
    </div>
    @if (where(); as where) {
      <app-row-map [where]="where" (closed)="closeMap()" (appCover)="closeMap()" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      block-size: 100%;
    }
    div {
      flex: 1;
      min-block-size: 0;
      padding: 12px 12px 0;
      overflow: hidden auto;
      overscroll-behavior: contain;
    }
    app-row-map {
      flex: none;
      block-size: 45%;
      border-start-start-radius: var(--r-lg);
      border-start-end-radius: var(--r-lg);
      box-shadow: var(--e2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportCards {
  private readonly injector = inject(Injector);
  private readonly links = inject(PlaceLinks);

  readonly look = input.required<CardLook>();
  readonly commonData = input.required<readonly ReportRow[]>();
  /** How many rows are shown at first, and are added near the end of the list. Without it all rows are shown. */
  readonly displayCount = input<number>();

  protected readonly heads = computed(() => headsOf(this.look().key, this.commonData(), app));
  /** The row that the map shows. */
  protected readonly chosen = linkedSignal<unknown, ReportRow | null>({
    source: this.commonData,
    computation: () => null,
  });
  protected readonly where = computed(() => {
    const row = this.chosen();
    return row && this.look().where!(row);
  });

  protected toggleMapView(row: ReportRow, card: HTMLElement) {
    const where = this.look().where!(row)!;
    if (this.look().outside && 'at' in where)
      return this.links.openAt({ latitude: where.at.lat, longitude: where.at.lng });
    this.chosen.set(row);
    // The map makes the list shorter: scroll the tapped card back into view.
    afterNextRender(() => card.scrollIntoView({ block: 'nearest' }), { injector: this.injector });
  }

  protected closeMap() {
    this.chosen.set(null);
  }
}
