/*
 * Shows one list made from two sources: the alerts the server knows, and those that arrive in the
 * fleet's live frames. `live` holds the arrivals until a later answer replaces them, and `alerts`
 * puts them in front of the answer without repeating an alert that is in both. A return to the
 * page loads the list again, and so does a new day, which also empties `live`. The length of the
 * merged list goes out through `counted`.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { tap } from 'rxjs';
import { alertIcon, alertName, alertStatus, alertText, alertZone } from '../../domain/alert-look';
import type { VehicleAlert } from '../../interfaces/alerts';
import type { LiveSocketAlert, LiveVehicleRecord } from '../../interfaces/live';
import { AlertsApi } from '../../services/vehicle/alerts-api';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenBack, whenDayTurns } from '../../services/while-shown';
import { Blank } from '../answer/blank';
import { Late } from '../answer/late';
import { Icon } from '../icon/icon';
import { Mark } from '../mark/mark';

/** Today's alerts of one vehicle, the newest first. New ones appear at the top by themselves. */
@Component({
  selector: 'app-day-alerts',
  imports: [Blank, Late, Icon, Mark, TextPipe, DigitsPipe],
  template: `
    <div class="card__head">
      <h2>{{ "Today's alerts" | t }}</h2>
      <app-late [answer]="answer()" (again)="answer.again()" />
      @if (answer().value) {
        <b class="num">{{ alerts().length | n }}</b>
      }
      <ng-content select="[end]" />
    </div>
    @if (alerts().length) {
      <ul tabindex="0">
        @for (alert of alerts(); track $index) {
          <li [title]="told(alert.description)">
            @if (exact() && status(alert); as status) {
              <app-mark [status]="status" />
            } @else {
              <app-icon [name]="icon(alert)" />
            }
            <span>
              {{ nameOf(alert) | t }}
              @if (zoneOf(alert); as zone) {
                <bdi>{{ zone }}</bdi>
              }
            </span>
            <time class="num">{{ alert.timeStamp.slice(11, exact() ? 19 : 16) | n }}</time>
          </li>
        }
      </ul>
    } @else {
      <app-blank
        [answer]="answer()"
        icon="bell"
        empty="No Alerts Found"
        failed="The alerts did not load"
        (again)="answer.again()"
      />
    }
  `,
  styleUrl: './day-alerts.scss',
  host: { class: 'card', '[class.exact]': 'exact()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DayAlerts {
  private readonly api = inject(AlertsApi);

  readonly vehicle = input.required<LiveVehicleRecord>();
  /** Whether the alerts tell where they happened. */
  readonly places = input(false);
  /** Whether each alert begins with its time, to the second. */
  readonly exact = input(false);
  /** The number of alerts. */
  readonly counted = output<number>();

  /**
   * A new record of the same vehicle gives an equal string, so it neither loads the list again nor
   * empties `live`.
   */
  private readonly vin = computed(() => this.vehicle().vin);
  /**
   * `before` is taken when the request starts, not when it is answered: an alert that arrives in
   * between may be absent from the answer and has to stay in `live`.
   */
  protected readonly answer = load(this.vin, vin => {
    // the answer will hold these, too, but some servers write their time there in another zone
    const before = this.live();
    return (this.places() ? this.api.ofVehicle(vin, 'true') : this.api.find({ vin })).pipe(
      tap(known => {
        // Compares the objects themselves, so a differing time text doesn't matter. An empty list
        // also removes the earlier alerts, but null removes nothing: without an answer, they would
        // vanish from view.
        if (known) this.live.update(live => live.filter(alert => !before.includes(alert)));
      }),
    );
  });
  /**
   * Starts empty again when `vin` changes, so one vehicle's alerts don't appear under another.
   */
  private readonly live = linkedSignal<string, VehicleAlert[]>({ source: this.vin, computation: () => [] });
  protected readonly alerts = computed(() => {
    const known = this.answer().value ?? [];
    // Type and time together identify an alert. This covers one that arrived during the request
    // and is in the answer as well; it works if both write the time alike.
    const isKnown = (alert: VehicleAlert) =>
      known.some(({ alertTypes, timeStamp }) => alertTypes === alert.alertTypes && timeStamp === alert.timeStamp);
    return [...this.live().filter(alert => !isKnown(alert)), ...known];
  });

  constructor() {
    // Also emits 0 while there are no alerts, and may repeat a number, because `alerts` makes a
    // new array each time it is computed.
    effect(() => this.counted.emit(this.alerts().length));
    whenBack(this.answer.again);
    // `live` is emptied first, because its alerts belong to the day that has ended and would stay
    // if the new request failed.
    whenDayTurns(() => {
      this.live.set([]);
      this.answer.again();
    });
    // `takeUntilDestroyed` without an argument needs an injection context, so this subscription
    // has to be made in the constructor.
    inject(FleetStore)
      .frames.pipe(takeUntilDestroyed())
      .subscribe(({ alerts, statusCount }) => {
        if (statusCount) return; // some servers repeat alerts with the whole fleet
        // An alert that `read` can't date becomes an empty array, which `flatMap` drops.
        const own = (alerts ?? []).filter(({ vin }) => vin === this.vin()).flatMap(alert => this.read(alert) ?? []);
        // Puts the last alert of a frame on top: A and B arriving after C give B, A, C. `own` is a
        // new array, so reversing it leaves the frame as it was.
        if (own.length) this.live.update(live => [...own.reverse(), ...live]);
      });
  }

  protected readonly icon = alertIcon;
  protected readonly status = alertStatus;
  protected readonly nameOf = alertName;
  protected readonly zoneOf = alertZone;
  protected readonly told = alertText;

  /** The alert for the list. Undefined if it has no time: it may not be today's. */
  private read(alert: LiveSocketAlert): VehicleAlert | undefined {
    const { alerttype, additionalInfo = '', description = '', eventTimeStamp } = alert;
    const { plateNo, operatorName = '' } = this.vehicle();
    const time = new Date(eventTimeStamp ?? '');
    // Must come before `toISOString`, which throws for an invalid date. A missing time ends here,
    // too.
    if (isNaN(+time)) return undefined;
    // "2026-10-20T07:12:00Z" becomes "2026-10-20 07:12:00", in UTC. The template cuts the time out
    // by position, from character 11, so the format must keep its length.
    const timeStamp = time.toISOString().slice(0, 19).replace('T', ' ');
    return { plateNo, operatorName, alertTypes: alerttype, additionalInfo, description, timeStamp };
  }
}
