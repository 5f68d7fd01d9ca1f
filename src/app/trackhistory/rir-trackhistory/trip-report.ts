/*
 * Shows the report as a list with the times, status, texts and figures of each entry. The rows
 * come from the track API through `askPanel`, and `entryOf` turns them into what the template
 * reads. If there are no entries, the blank component gets the whole answer instead, and its event
 * asks again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Mark } from '../../components/mark/mark';
import type { ReportRow } from '../../domain/reports/definition';
import { DigitsPipe, NamePipe, TextPipe } from '../../services/texts';
import { askPanel } from './ask-panel';
import { entryOf } from './report-entries';
import { TrackApi } from './track-api';

/** The server's report of the chosen period: what the vehicle did, when and where. */
@Component({
  selector: 'app-trip-report',
  imports: [Blank, DigitsPipe, Mark, NamePipe, TextPipe],
  template: `
    @if (entries().length) {
      <ol>
        @for (entry of entries(); track $index) {
          <li class="num">
            <div class="times">
              @for (time of entry.times; track $index) {
                <bdi>{{ time | n }}</bdi>
              }
            </div>
            <div class="what">
              @if (entry.status; as status) {
                <b><app-mark [status]="status" />{{ status | t }}</b>
              }
              @for (text of entry.texts; track $index) {
                <p dir="auto">{{ text | name | t }}</p>
              }
            </div>
            <dl class="facts">
              @for (figure of entry.figures; track figure.label) {
                <div>
                  <dt>{{ figure.label | t }}</dt>
                  <dd>
                    <bdi>{{ figure.value | n }}</bdi>
                  </dd>
                </div>
              }
            </dl>
          </li>
        }
      </ol>
    } @else {
      <app-blank [answer]="answer()" (again)="answer.again()" />
    }
  `,
  styleUrl: './trip-report.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TripReport {
  private readonly api = inject(TrackApi);
  /** The report is empty. */
  readonly none = output();

  /**
   * A period of several days takes several requests. Replies with 2, 0 and 3 rows become one list
   * of 5, in the order of the requests, but a single failed day makes the whole answer null.
   * `none` is read right here, so it has to be declared above this field.
   */
  protected readonly answer = askPanel<ReportRow>((vin, period) => this.api.report(vin, period), this.none, 'No Data');
  /**
   * A missing or null value counts as an empty list. `map` also passes the index as a second
   * argument, which matters if `entryOf` ever takes another parameter.
   */
  protected readonly entries = computed(() => (this.answer().value ?? []).map(entryOf));
}
