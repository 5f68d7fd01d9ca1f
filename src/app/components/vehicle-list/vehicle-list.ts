import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import { app } from '../../../environments/environment';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { TextPipe } from '../../services/texts';
import { inTurn } from '../../shared-mod/in-turn';
import { GridviewCardComponent } from '../vehicle-card/vehicle-card';
import { cardAt, cardTops, reuse, type Row, shift } from './layout';

/** Cards are ready so many pixels before they come into view. */
const AHEAD = 400;
/** The list grows so many pixels before its end comes into view. */
const GROWS = 2000;
/** A shorter way, in pixels, is none: a finger trembles. */
const WAY = 12;

/** A list of vehicle cards that scrolls by itself. Of thousands only those in view are in the page. */
@Component({
  selector: 'app-vehicle-list',
  imports: [GridviewCardComponent, TextPipe],
  template: `
    <div role="list" [attr.aria-label]="'Vehicles' | t" [style.block-size.px]="end()">
      @for (row of rows(); track row.slot) {
        <app-gridview-card
          role="listitem"
          [attr.aria-posinset]="row.place + 1"
          [attr.aria-setsize]="vehicles().length"
          [style.inset-block-start.px]="row.top"
          [commonData]="row.vehicle"
          [temperatureView]="temperatureView()"
          [here]="row.vehicle.vin === chosen()"
          [ticked]="ticked() && ticked()!.has(row.vehicle.vin)"
          [inOrder]="row.place === reach()"
          (choose)="at.set(row.place); choose.emit($event)"
          (tick)="tick.emit($event)"
        />
      }
    </div>
  `,
  styleUrl: './vehicle-list.scss',
  host: { class: 'ion-content-scroll-host', '(keydown)': 'key($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleList {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  readonly vehicles = input.required<readonly LiveVehicleRecord[]>();
  /** What the vehicles were chosen by: the list starts at its top again when this changes. */
  readonly subject = input<unknown>();
  /** The chosen vehicle's id. */
  readonly chosen = input<string>();
  readonly temperatureView = input(false);
  /** Ids of the ticked vehicles; without it there is nothing to tick. */
  readonly ticked = input<ReadonlySet<string>>();
  readonly choose = output<LiveVehicleRecord>();
  readonly tick = output<LiveVehicleRecord>();
  /** The end is near: time for more. */
  readonly ending = output();

  private readonly tops = computed(() => cardTops(this.vehicles(), app.entryPoint));
  protected readonly end = computed(() => this.tops()[this.vehicles().length]);
  private readonly scrolled = signal(0);
  private readonly height = signal(0);
  private readonly down = signal(false);
  /** Somebody reads on, away from the top; a list that nearly fits stays where it is when its host makes room for it. */
  readonly away = computed(() => this.down() && this.end() > innerHeight);
  /** Where the last way up or down began. */
  private turned = 0;
  /** Where the list itself wants to be scrolled to. */
  private readonly goal = signal({ y: 0 });
  private readonly seen = computed(
    () => {
      const tops = this.tops();
      return [cardAt(tops, this.scrolled() - AHEAD), cardAt(tops, this.scrolled() + this.height() + AHEAD)];
    },
    { equal: (a, b) => a[0] === b[0] && a[1] === b[1] },
  );
  private readonly turn = inTurn();
  protected readonly rows = linkedSignal<Row[], Row[]>({
    source: () => {
      if (!this.turn()) return []; // the page comes first
      const [first, last] = this.seen();
      const tops = this.tops();
      const vehicles = this.vehicles().slice(first, last + 1);
      return vehicles.map((vehicle, i) => ({ vehicle, place: first + i, top: tops[first + i], slot: -1 }));
    },
    computation: (rows, before) => reuse(rows, before?.value ?? []),
  });
  /** The card that the keyboard is on; it always is one that stands in the page. */
  protected readonly at = signal(0);
  protected readonly reach = computed(() => Math.min(Math.max(this.at(), this.seen()[0]), this.seen()[1]));

  constructor() {
    const { host } = this;
    // an iPhone lets it be pulled beyond its top
    const scrolled = () => {
      if (!this.height()) return;
      const y = Math.max(0, host.scrollTop);
      this.scrolled.set(y);
      this.follow(y);
    };
    host.addEventListener('scroll', scrolled, { passive: true });
    const size = new ResizeObserver(() => {
      // a page forgets where it was scrolled to while another one covers it
      if (!this.height()) host.scrollTop = this.scrolled();
      this.height.set(host.clientHeight);
      this.turned = host.scrollTop; // a higher list at its end is moved by the browser
    });
    size.observe(host);
    inject(DestroyRef).onDestroy(() => size.disconnect());

    let before = {
      subject: undefined as unknown,
      vehicles: [] as readonly LiveVehicleRecord[],
      tops: cardTops([], ''),
    };
    effect(() => {
      const now = { subject: this.subject(), vehicles: this.vehicles(), tops: this.tops() };
      const y = untracked(this.scrolled);
      if (y) this.scroll(now.subject === before.subject ? y + shift(before, now, y) : 0);
      before = now;
    });
    afterRenderEffect(() => (host.scrollTop = this.goal().y));
    effect(() => {
      if (this.scrolled() + this.height() + GROWS > this.end()) this.ending.emit();
    });
  }

  protected key(event: KeyboardEvent) {
    const [first, last] = [0, this.height()].map(y => cardAt(this.tops(), this.scrolled() + y));
    const seen = Math.max(1, last - first);
    const steps: Record<string, number> = {
      ArrowDown: 1,
      ArrowUp: -1,
      PageDown: seen,
      PageUp: -seen,
      Home: -Infinity,
      End: Infinity,
    };
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    this.go(Math.min(Math.max(this.reach() + step, 0), this.vehicles().length - 1));
  }

  private go(place: number) {
    const top = this.tops()[place];
    const end = this.tops()[place + 1];
    this.at.set(place);
    this.scroll(Math.min(top, Math.max(this.scrolled(), end - this.height())));
    afterNextRender(
      () => this.host.querySelector<HTMLElement>('.whole[tabindex="0"]')?.focus({ preventScroll: true }),
      {
        injector: this.injector,
      },
    );
  }

  /** Whoever scrolls back looks for what stands above the list. */
  private follow(y: number) {
    const place = Math.min(y, this.end() - this.height()); // an iPhone lets it be pulled beyond its end
    this.turned = this.down() ? Math.max(this.turned, place) : Math.min(this.turned, place);
    if (y === 0) this.down.set(false);
    else if (Math.abs(place - this.turned) > WAY) this.down.set(place > this.turned);
  }

  private scroll(y: number) {
    const before = untracked(this.scrolled);
    if (y === before) return;
    this.turned += y - before;
    this.scrolled.set(y);
    this.goal.set({ y });
  }
}
