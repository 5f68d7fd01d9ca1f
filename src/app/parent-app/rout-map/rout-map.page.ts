/*
 * Shows a card for each route with its stops in the order in which the server sends them. A stop
 * counts as passed only if its status is exactly "crossed"; it then gets a check mark and a
 * sentence for screen readers. One blank covers every case without rows, and tells them apart by
 * the answer it is given. The line with the time of loading needs both rows and a time, and its
 * `again` event loads the routes anew, as the blank's does.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { ParentApi } from '../parent-api';
import { AsOf } from '../parent-page/as-of';
import { ParentPage } from '../parent-page/parent-page';

/** The bus routes of all the parent's children, stop by stop. */
@Component({
  selector: 'app-rout-map',
  imports: [AsOf, Blank, DigitsPipe, Icon, ParentPage, TextPipe],
  template: `
    <app-parent-page heading="Stops">
      @if (routeDatas().value?.length && routeDatas().at; as at) {
        <app-as-of [at]="at" (again)="routeDatas.again()" />
      }
      @for (route of routeDatas().value; track $index) {
        <section class="card">
          <h2>{{ route.routeName }}</h2>
          <ol tabindex="0">
            @for (stop of route.routesDatas; track $index) {
              @let crossed = stop.crossedStatus === 'crossed';
              <li [class.crossed]="crossed">
                <i>
                  @if (crossed) {
                    <app-icon name="check" />
                  }
                </i>
                <div>
                  <b>{{ stop.stop }}</b>
                  <span>{{ stop.adderss }}</span>
                </div>
                <div class="num">
                  <b
                    ><bdi>{{ measured(stop.approximateReachTime) | n }}</bdi></b
                  >
                  <span
                    ><bdi>{{ measured(stop.distanceTravelled) | n }}</bdi></span
                  >
                </div>
                @if (crossed) {
                  <span class="sr">{{ 'The bus has passed' | t }}</span>
                }
              </li>
            }
          </ol>
        </section>
      } @empty {
        <app-blank
          icon="bus"
          empty="No bus route is known"
          why="Please ask the school."
          [answer]="routeDatas()"
          (again)="routeDatas.again()"
        />
      }
    </app-parent-page>
  `,
  styleUrl: './rout-map.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RoutMapPage {
  private readonly api = inject(ParentApi);
  /**
   * Used by `measured`, which hands each run of Latin letters to t(): in "2 h 58 min" these are
   * "h" and "min". The numbers pass through untouched, and the template's `n` pipe gets them
   * afterwards. A missing text stays undefined.
   */
  private readonly texts = inject(Texts);

  /**
   * The routes are asked for by parent, so this list does not change with the chosen child.
   */
  protected readonly routeDatas = load(inject(Session).user, () => this.api.routes());

  /** Translates the units in texts such as "2 h 58 min". */
  protected measured = (text: string | undefined) => text?.replace(/[a-z]+/gi, unit => this.texts.t(unit));
}
