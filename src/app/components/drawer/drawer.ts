import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input, signal } from '@angular/core';
import { TextPipe } from '../../services/texts';

/** How much of it usually shows. */
export const DRAWER_PX = 228;
/** How much of the map stays in view above it. */
const MAP_PX = 64;
/** A shorter way is a tap. */
const TAP_PX = 8;

/** Lies at the foot of a phone's map, and is pulled up over it. */
@Component({
  selector: 'app-drawer',
  imports: [TextPipe],
  template: `
    <button
      type="button"
      [attr.aria-label]="(open() ? 'Show the map' : 'Show the list') | t"
      [attr.aria-expanded]="open()"
      (pointerdown)="grasp($event)"
      (pointermove)="pull($event)"
      (pointerup)="release($event)"
      (pointercancel)="release($event)"
      (click)="$event.detail || open.set(!open())"
    ></button>
    <ng-content />
  `,
  styles: `
    :host {
      position: absolute;
      inset: auto 0 0;
      isolation: isolate;
      display: flex;
      flex-direction: column;
      border-radius: var(--r-lg) var(--r-lg) 0 0;
      background: var(--desk);
      box-shadow: var(--e2);
      transition: block-size var(--t-move) var(--ease);
    }
    :host(.is-held) {
      transition: none;
    }
    button {
      flex: none;
      display: grid;
      place-items: center;
      inline-size: 100%;
      block-size: 20px;
      touch-action: none;
      &::after {
        content: '';
        inline-size: 36px;
        block-size: 4px;
        border-radius: 2px;
        background: var(--ink-300);
      }
    }
  `,
  host: { '[class.is-held]': 'held()', '[style.block-size]': 'size()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Drawer {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** How much of it always shows, in pixels. */
  readonly rest = input(DRAWER_PX);
  protected readonly open = signal(false);
  private readonly drawn = signal<number | null>(null);
  private from?: { y: number; height: number };

  protected readonly held = computed(() => this.drawn() !== null);
  protected readonly size = computed(() =>
    this.held() ? `${this.drawn()}px` : this.open() ? `calc(100% - ${MAP_PX}px)` : `${this.rest()}px`,
  );

  protected grasp({ clientY: y, pointerId, target }: PointerEvent) {
    (target as Element).setPointerCapture(pointerId);
    this.from = { y, height: this.host.offsetHeight };
  }
  protected pull({ clientY }: PointerEvent) {
    if (!this.from) return;
    const most = this.host.offsetParent!.clientHeight - MAP_PX;
    this.drawn.set(Math.min(Math.max(this.from.height + this.from.y - clientY, this.rest()), most));
  }
  protected release({ clientY }: PointerEvent) {
    if (!this.from) return;
    const up = this.from.y - clientY;
    this.open.set(Math.abs(up) < TAP_PX ? !this.open() : up > 0);
    this.from = undefined;
    this.drawn.set(null);
  }
}
