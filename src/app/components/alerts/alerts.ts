import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { of } from 'rxjs';
import { newestFirst, searchAlerts } from '../../domain/alerts';
import type { VehicleAlert } from '../../interfaces/alerts';
import { AlertsApi } from '../../services/vehicle/alerts-api';
import { whenAlerted } from '../../services/vehicle/new-alerts';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { Texts, TextPipe } from '../../services/texts';
import { whenDayTurns } from '../../services/while-shown';
import { AlertCardComponent } from '../alert-card/alert-card';
import { Blank } from '../answer/blank';
import { Late } from '../answer/late';
import { type AlertListFilter, ALL_ALERTS, namesAny, type Narrowing, narrowing } from './filter';

const STEP = 30;

/** Alerts, the newest first: today's of the whole fleet or of the chosen vehicle, or those in `commonData`. */
@Component({
  selector: 'app-alerts',
  imports: [AlertCardComponent, Blank, Late, TextPipe],
  template: `
    <app-late [answer]="answer()" (again)="answer.again()" />
    @if (shown().length) {
      <ul #list tabindex="0" [attr.aria-label]="'Alerts' | t">
        @for (alert of shown(); track $index) {
          <li><app-alert-card [data]="alert" /></li>
        }
      </ul>
      @if (shown().length < found().length) {
        <i #end></i>
      }
    } @else {
      <app-blank
        icon="bell"
        failed="The alerts did not load"
        [answer]="answer()"
        [empty]="none().empty"
        [why]="none().why"
        (again)="answer.again()"
      />
    }
  `,
  styleUrl: './alerts.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertsComponent {
  private readonly api = inject(AlertsApi);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** "all" for the whole fleet, "vin" for the chosen vehicle, "reports" for the alerts in `commonData`. */
  readonly mode = input.required<'all' | 'vin' | 'reports'>();
  readonly commonData = input<readonly VehicleAlert[]>();
  readonly searchInput = input('');
  readonly filteredList = input<AlertListFilter>();
  /** What to do with `filteredList`: "filter" applies it, "clear" removes it. */
  readonly filterExport = input<'entry' | 'filter' | 'clear'>('entry');
  /** The number of alerts before the search; undefined until they have loaded. */
  readonly total = output<number | undefined>();
  /** How many of them the search has found. */
  readonly matching = output<number>();

  /** What the server is asked for. A filter without any choice leaves it as it was. */
  private readonly narrowed = linkedSignal<Narrowing | undefined, Narrowing | undefined>({
    source: () => {
      const filter = this.filteredList();
      const command = this.filterExport();
      if (command === 'clear') return ALL_ALERTS;
      return command === 'filter' && filter && namesAny(filter) ? narrowing(filter) : undefined;
    },
    computation: (wanted, last) => wanted ?? last?.value,
  });
  private readonly source = computed(() => {
    switch (this.mode()) {
      case 'all': {
        const narrowed = this.narrowed();
        return () => this.api.find(narrowed);
      }
      case 'vin': {
        const { vin } = this.session.vehicle()!;
        return () => this.api.ofVehicle(vin);
      }
      default: {
        const given = newestFirst(this.commonData() ?? []);
        return () => of(given);
      }
    }
  });
  protected readonly answer = load(this.source, ask => ask());
  protected readonly found = computed(() => searchAlerts(this.answer().value ?? [], this.searchInput(), this.texts.t));
  private readonly count = linkedSignal({ source: this.source, computation: () => STEP });
  protected readonly shown = computed(() => this.found().slice(0, this.count()));
  /** The message while the list is empty. */
  protected readonly none = computed(() => {
    if (this.answer().value?.length) return { empty: 'No Alerts Found', why: 'No alert matches the search' };
    const narrowed = this.narrowed() ?? ALL_ALERTS;
    return { empty: narrowed === ALL_ALERTS ? 'No Alerts Found' : 'No alerts found for this filtered vehicle' };
  });
  private readonly end = viewChild<ElementRef<HTMLElement>>('end');
  private readonly list = viewChild<ElementRef<HTMLElement>>('list');

  constructor() {
    effect(() => this.total.emit(this.answer().value?.length));
    effect(() => this.matching.emit(this.found().length));
    whenDayTurns(this.answer.again);
    whenAlerted(() => {
      if (this.mode() === 'reports') return true; // the alerts of a report stay as they are
      if (!this.isAtTop()) return false;
      this.answer.again();
      return true;
    });
    // once a filter was applied, each change of the search also loads new alerts
    effect(() => {
      this.searchInput();
      if (untracked(this.narrowed)) untracked(this.answer.again);
    });
    afterRenderEffect(onCleanup => {
      const end = this.end()?.nativeElement;
      if (!end || !this.count()) return;
      const seen = new IntersectionObserver(entries => {
        if (entries.at(-1)!.isIntersecting) this.count.update(count => count + STEP);
      });
      seen.observe(end);
      onCleanup(() => seen.disconnect());
    });
  }

  /** Whether the user is at the top of the list. Further down, a new list would move the rows that they are reading. */
  private isAtTop() {
    const first = this.list()?.nativeElement.firstElementChild;
    if (!first) return true;
    const { x, y } = first.getBoundingClientRect();
    return first.contains(document.elementFromPoint(x + 1, y + 1));
  }
}
