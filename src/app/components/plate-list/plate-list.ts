/*
 * Filters vehicles by the text in the search field and draws the result as a virtual list of rows
 * with a fixed height. The focus can stay in that field: the arrow keys only move `here`, an index
 * into `found`, and Enter emits the id of that row. `find` and `key` both keep `here` and the
 * scroll position in step, so the reached row is in view.
 */
import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { searchPlates } from '../../domain/fleet-list';
import { fullName } from '../../domain/text';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { entryAt } from '../../shared-mod/list-keys';
import { rowsSeen, VirtualList } from '../../shared-mod/virtual-list';
import { Plate } from '../plate/plate';
import { Search } from '../search/search';

export type Named = Pick<LiveVehicleRecord, 'vin' | 'plateNo'>;

/**
 * Counts the lists created so far, so each gets its own prefix for ids: "plates-0-", then
 * "plates-1-".
 */
let lists = 0;

/** A list of vehicles with a search for a part of the plate. */
@Component({
  selector: 'app-plate-list',
  imports: [VirtualList, Plate, Search, TextPipe],
  templateUrl: './plate-list.html',
  styleUrl: './plate-list.scss',
  host: { '[style.--row.px]': 'height' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlateList {
  readonly vehicles = input.required<readonly Named[]>();
  /** The id of the chosen vehicle. */
  readonly chosen = input<string>();
  /** Shows names in both languages, for employees and places, which have no plate. */
  readonly both = input(false);
  readonly pick = output<string>();

  /**
   * The stylesheet gets this number as `--row`, and the scroll offsets are worked out from it, so
   * rows must really be this high.
   */
  protected readonly height = inject(AppPlatform).phone ? 52 : 36;
  protected readonly id = `plates-${lists++}-`;
  protected readonly label = fullName;
  protected readonly search = signal('');
  /** The row that the arrow keys have reached. */
  protected readonly here = signal(0);
  protected readonly found = computed(() => searchPlates(this.vehicles(), this.search()));
  private readonly view = viewChild.required(CdkVirtualScrollViewport);
  private readonly field = viewChild.required(Search);

  constructor() {
    // The viewport can be measured only after the first render. If nothing is chosen the index is
    // -1, which `go` ignores.
    afterNextRender(() => this.go(this.vehicles().findIndex(({ vin }) => vin === this.chosen())));
  }

  focus = () => this.field().focus();

  protected find(text: string) {
    this.search.set(text);
    // The old row could lie beyond the end of a shorter result.
    this.here.set(0);
    this.view().scrollToOffset(0);
  }
  protected key(event: KeyboardEvent) {
    const seen = rowsSeen(this.view(), this.height);
    const place = entryAt(event, { here: this.here(), count: this.found().length, seen });
    if (place !== undefined) this.go(place);
    else if (event.key === 'Enter' && this.found()[this.here()]) this.pick.emit(this.found()[this.here()].vin);
    else return;
    // Only keys that moved or picked get here; others return above and still edit the text.
    event.preventDefault();
  }
  private go(place: number) {
    if (!this.found()[place]) return;
    this.here.set(place);
    // Puts the middle of the row in the middle of the viewport. Row 20 at 36 px in a viewport of
    // 360 px gives 20.5 * 36 - 180 = 558. Near the top the result is negative, and the browser
    // stops at 0.
    this.view().scrollToOffset((place + 0.5) * this.height - this.view().getViewportSize() / 2);
  }
}
