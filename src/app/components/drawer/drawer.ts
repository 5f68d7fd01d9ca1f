import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  model,
  signal,
  viewChild,
} from '@angular/core';
import { TextPipe } from '../../services/texts';
import { MapPanel } from '../map/map-panel';
import { narrowHost } from '../map/narrow';

/** When the drawer is pulled up, so much of the map stays in view. */
const MAP_PX = 64;
/** A shorter movement of the finger is a tap. */
const TAP_PX = 8;

/**
 * A drawer at the lower edge of a phone's map, which the user can pull up. In a wider place it stands beside the map.
 */
@Component({
  selector: 'app-drawer',
  imports: [MapPanel, TextPipe],
  template: `
    <div #least class="rest"></div>
    <div
      #sheet
      class="sheet"
      [mapPanel]="beside() ? 'end' : 'bottom'"
      [usually]="least"
      [class.is-held]="held()"
      [style.block-size]="size()"
    >
      <button
        type="button"
        [attr.aria-label]="(open() ? 'Show the map' : more()) | t"
        [attr.aria-expanded]="open()"
        (pointerdown)="grasp($event)"
        (pointermove)="pull($event)"
        (pointerup)="release($event)"
        (pointercancel)="release($event)"
        (click)="$event.detail || open.set(!open())"
      ></button>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      isolation: isolate;
      pointer-events: none;
    }
    .sheet,
    .rest {
      position: absolute;
      inset: auto 0 0;
      block-size: var(--rest);
    }
    .sheet {
      --none: 100px; /* while the list is empty, its message must be seen without pulling */
      display: flex;
      flex-direction: column;
      padding-inline: var(--drawer-edge, 0);
      border-radius: var(--r-lg) var(--r-lg) 0 0;
      background: var(--drawer-ground, var(--desk));
      box-shadow: var(--e2);
      pointer-events: auto;
      transition: block-size var(--t-move) var(--ease);
    }
    .is-held {
      transition: none;
    }
    /* While the user types, the keyboard covers so much that the rest is for the form. */
    .sheet:has(:read-write:focus) {
      block-size: 100% !important;
    }
    :host(.beside) {
      .sheet,
      .rest {
        inset: 0;
        inset-inline-start: auto;
        block-size: auto;
        inline-size: min(55%, 400px);
      }
      .sheet {
        padding-block-start: 8px;
        border-radius: 0;
      }
      button {
        display: none;
      }
    }
    button {
      flex: none;
      position: relative;
      display: grid;
      place-items: center;
      inline-size: 100%;
      block-size: 20px;
      touch-action: none;
      /* The part that reacts to a finger is larger than the visible grip. */
      &::before {
        content: '';
        position: absolute;
        inset: -20px 0 -4px;
      }
      &::after {
        content: '';
        inline-size: 36px;
        block-size: 4px;
        border-radius: 2px;
        background: var(--ink-300);
      }
    }
  `,
  host: { '[style.--rest]': 'rest()', '[class.beside]': 'beside()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Drawer {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sheet = viewChild.required<ElementRef<HTMLElement>>('sheet');
  private readonly resting = viewChild.required<ElementRef<HTMLElement>>('least');

  /** The height that is always visible. On a small phone, more than half of the map stays free. */
  readonly rest = input('min(228px, 45%)');
  /** What pulling the drawer up does, as a text key. */
  readonly more = input('Show the list');
  readonly open = model(false);
  private readonly narrow = narrowHost();
  /** Whether the drawer stands beside the map, as on a phone that is held sideways. */
  protected readonly beside = computed(() => !this.narrow());
  private readonly drawn = signal<number | null>(null);
  private from?: { y: number; height: number };

  protected readonly held = computed(() => this.drawn() !== null);
  protected readonly size = computed(() => {
    if (this.beside()) return null;
    if (this.held()) return `${this.drawn()}px`;
    return this.open() ? `calc(100% - ${MAP_PX}px)` : null;
  });

  protected grasp({ clientY: y, pointerId, target }: PointerEvent) {
    (target as Element).setPointerCapture(pointerId);
    this.from = { y, height: this.sheet().nativeElement.offsetHeight };
  }
  protected pull({ clientY }: PointerEvent) {
    if (!this.from) return;
    const least = this.resting().nativeElement.offsetHeight;
    const most = this.host.clientHeight - MAP_PX;
    this.drawn.set(Math.min(Math.max(this.from.height + this.from.y - clientY, least), most));
  }
  protected release({ clientY }: PointerEvent) {
    if (!this.from) return;
    const up = this.from.y - clientY;
    this.open.set(Math.abs(up) < TAP_PX ? !this.open() : up > 0);
    this.from = undefined;
    this.drawn.set(null);
  }
}
