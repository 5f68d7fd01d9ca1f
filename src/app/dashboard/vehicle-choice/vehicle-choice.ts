import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  output,
  signal,
  untracked,
} from '@angular/core';
import { Cover } from '../../components/cover/cover';
import { GroupTreeStructureComponent, type GroupTreeSelection } from '../../components/group-tree/group-tree';
import { groupNodes } from '../../components/group-tree/nodes';
import { Icon } from '../../components/icon/icon';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { Texts, TextPipe } from '../../services/texts';

const LONGEST_LABEL = 24;

/** Limits the charts to some groups or vehicles. */
@Component({
  selector: 'app-vehicle-choice',
  imports: [Cover, GroupTreeStructureComponent, Icon, TextPipe],
  template: `
    <button type="button" class="choice" aria-haspopup="dialog" [attr.aria-expanded]="open()" (click)="turn(!open())">
      <app-icon name="tree-structure" />
      <span class="clip">{{ label() || ('Select Group and Assert' | t) }}</span>
      <app-icon name="caret-down" />
    </button>
    @if (open()) {
      <button type="button" class="shade" tabindex="-1" [attr.aria-label]="'Close' | t" (click)="turn(false)"></button>
      <app-group-tree-structure
        class="card"
        role="dialog"
        [attr.aria-label]="'Select Group and Assert' | t"
        [nodes]="nodes()"
        [vin]="chosen()"
        (selectedVinDataForanAlytics)="take($event)"
        (appCover)="turn(false)"
      />
    }
  `,
  styleUrl: './vehicle-choice.scss',
  host: { '(keydown.escape)': 'turn(false)', '(focusout)': 'leave($event.relatedTarget)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleChoice {
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);
  private readonly desktop = inject(AppPlatform).desktop;
  private readonly injector = inject(Injector);
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;

  /** The chosen vehicle ids. An empty list means all. */
  readonly vins = output<readonly string[]>();

  protected readonly open = signal(false);
  protected readonly chosen = signal<readonly string[]>([]);
  protected readonly label = computed(() => {
    const { list, splitNameArabic, n } = this.texts;
    const first = this.chosen().slice(0, LONGEST_LABEL); // the button has no room for more names
    const left = first.flatMap(vin => this.fleet.vehicle(vin) ?? []); // colleagues delete vehicles
    const names = list(left.map(({ plateNo }) => n(splitNameArabic(plateNo)))) || (first.length ? '--' : '');
    return names.length > LONGEST_LABEL ? `${names.slice(0, LONGEST_LABEL - 1)}…` : names;
  });
  /** The vehicles as they were when the tree opened: with live data, rows would move while the user ticks them. */
  protected readonly nodes = computed(() => {
    const ready = this.fleet.state() === 'ready';
    return this.open() && ready
      ? groupNodes(untracked(this.fleet.list), { none: 'NoneGroup', root: 'Select all' })
      : [];
  });

  protected turn(open: boolean) {
    this.open.set(open);
    // not on a phone: its keyboard would cover the tree
    if (open && this.desktop)
      afterNextRender(() => this.host.querySelector('input')?.focus(), { injector: this.injector });
  }

  /** Closes the tree when the Tab key moves the focus out of it. */
  protected leave(to: EventTarget | null) {
    if (to && !this.host.contains(to as Node)) this.open.set(false);
  }

  protected take({ plateNoData }: GroupTreeSelection) {
    this.chosen.set(plateNoData);
    this.vins.emit(plateNoData);
    this.turn(false);
  }
}
