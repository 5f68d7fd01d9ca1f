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
import { entryAt } from '../../shared-mod/list-keys';
import { GridviewCardComponent } from '../vehicle-card/vehicle-card';
import { cardAt, cardTops, type DrawnCard, reuse, scrollShift } from './layout';

/** Cards are drawn when they are so many pixels away from the visible part. */
const AHEAD = 400;
/** More vehicles are requested when the end of the list is so many pixels away. */
const GROWS = 2000;
/** Shorter movements, in pixels, don't count as scrolling up or down: a finger is never still. */
const WAY = 12;

/**
 * A list of vehicle cards that scrolls by itself. Only the cards near the visible part are drawn, even of thousands.
 */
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
  /** What the list shows, for example the status and the search. When this changes, the list scrolls to its top. */
  readonly subject = input<unknown>();
  /** The id of the chosen vehicle. */
  readonly chosen = input<string>();
  readonly temperatureView = input(false);
  /** The ids of the ticked vehicles. Without it, the cards have no tick boxes. */
  readonly ticked = input<ReadonlySet<string>>();
  readonly choose = output<LiveVehicleRecord>();
  readonly tick = output<LiveVehicleRecord>();
  /** The user has nearly reached the end: the host should add more vehicles. */
  readonly ending = output();

  private readonly tops = computed(() => cardTops(this.vehicles(), app.entryPoint));
  protected readonly end = computed(() => this.tops()[this.vehicles().length]);
  private readonly scrolled = signal(0);
  private readonly height = signal(0);
  private readonly down = signal(false);
  /**
   * Whether the user has scrolled down. The host then hides what stands above the list. Never true if the list nearly
   * fits: it would jump when it gets more room.
   */
  readonly away = computed(() => this.down() && this.end() > innerHeight);
  /** The position at which the user last changed the direction of scrolling. */
  private turned = 0;
  /** The position to which the list scrolls by itself. */
  private readonly goal = signal({ y: 0 });
  private readonly seen = computed(
    () => {
      const tops = this.tops();
      return [cardAt(tops, this.scrolled() - AHEAD), cardAt(tops, this.scrolled() + this.height() + AHEAD)];
    },
    { equal: (a, b) => a[0] === b[0] && a[1] === b[1] },
  );
  private readonly turn = inTurn();
  protected readonly rows = linkedSignal<DrawnCard[], DrawnCard[]>({
    source: () => {
      if (!this.turn()) return []; // the page is drawn first, and the list after it
      const [first, last] = this.seen();
      const tops = this.tops();
      const vehicles = this.vehicles().slice(first, last + 1);
      return vehicles.map((vehicle, i) => ({ vehicle, place: first + i, top: tops[first + i], slot: -1 }));
    },
    computation: (rows, before) => reuse(rows, before?.value ?? []),
  });
  /**
   * The card that the arrow keys have reached. If it was scrolled out of view, the nearest one that is drawn counts.
   */
  protected readonly at = signal(0);
  protected readonly reach = computed(() => Math.min(Math.max(this.at(), this.seen()[0]), this.seen()[1]));

  constructor() {
    const { host } = this;
    // on an iPhone, the list can be pulled beyond its top: then `scrollTop` is negative
    const scrolled = () => {
      if (!this.height()) return;
      const y = Math.max(0, host.scrollTop);
      this.scrolled.set(y);
      this.follow(y);
    };
    host.addEventListener('scroll', scrolled, { passive: true });
    const size = new ResizeObserver(() => {
      // browsers forget how far a hidden element was scrolled, as while another page is open
      if (!this.height()) host.scrollTop = this.scrolled();
      this.height.set(host.clientHeight);
      // if the list gets higher while it is at its end, the browser scrolls it: that is no movement by the user
      this.turned = host.scrollTop;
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
      if (y) this.scroll(now.subject === before.subject ? y + scrollShift(before, now, y) : 0);
      before = now;
    });
    afterRenderEffect(() => (host.scrollTop = this.goal().y));
    effect(() => {
      if (this.scrolled() + this.height() + GROWS > this.end()) this.ending.emit();
    });
  }

  protected key(event: KeyboardEvent) {
    const [first, last] = [0, this.height()].map(y => cardAt(this.tops(), this.scrolled() + y));
    const place = entryAt(event, { here: this.reach(), count: this.vehicles().length, seen: last - first });
    if (place === undefined) return;
    event.preventDefault();
    this.go(place);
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

  /** Finds out whether the user scrolls up or down. Scrolling up shows again what stands above the list. */
  private follow(y: number) {
    const place = Math.min(y, this.end() - this.height()); // on an iPhone, the list can be pulled beyond its end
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
