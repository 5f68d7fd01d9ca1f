import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { localClock } from '../../domain/time';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { ParentApi } from '../parent-api';
import { ParentPage } from '../parent-page/parent-page';

/** The routes of all the parent's children, stop by stop. */
@Component({
  selector: 'app-rout-map',
  imports: [Blank, DigitsPipe, Icon, ParentPage, TextPipe],
  template: `
    <app-parent-page title="Stops">
      @if (time(); as time) {
        <p>
          {{ 'As of' | t }} <bdi class="num">{{ time | n }}</bdi>
        </p>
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
                    ><bdi>{{ stop.approximateReachTime | n }}</bdi></b
                  >
                  <span
                    ><bdi>{{ stop.distanceTravelled | n }}</bdi></span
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

  protected readonly routeDatas = load(inject(Session).user, () => this.api.routes());
  /** "5 min" grows old while a parent waits. */
  protected readonly time = computed(() => {
    const { value, at } = this.routeDatas();
    return value?.length && at ? localClock(at).slice(0, 5) : '';
  });
}
