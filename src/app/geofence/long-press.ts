import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

const LONG_MS = 500;
/** If the finger moves further than this, it scrolls the list and is no long press. */
const STILL_PX = 10;

/** Emits when the user presses and holds. The click at the end of the press is dropped. */
@Directive({
  selector: '[appLongPress]',
  host: {
    '(pointerdown)': 'press($event)',
    '(pointermove)': 'move($event)',
    '(pointerup)': 'end()',
    '(pointercancel)': 'end()',
    '(pointerleave)': 'end()',
    '(contextmenu)': 'pressed && $event.preventDefault()',
  },
})
export class LongPress {
  readonly appLongPress = output();
  private timer?: ReturnType<typeof setTimeout>;
  private from = { x: 0, y: 0 };
  protected pressed = false;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const swallow = (click: Event) => {
      if (!this.pressed) return;
      click.stopPropagation();
      click.preventDefault();
      this.pressed = false;
    };
    host.addEventListener('click', swallow, { capture: true });
    inject(DestroyRef).onDestroy(() => this.end());
  }

  protected press({ clientX: x, clientY: y, button }: PointerEvent) {
    this.pressed = false;
    if (button) return;
    this.from = { x, y };
    this.timer = setTimeout(() => {
      this.pressed = true;
      this.appLongPress.emit();
    }, LONG_MS);
  }

  protected move({ clientX, clientY }: PointerEvent) {
    if (Math.hypot(clientX - this.from.x, clientY - this.from.y) > STILL_PX) this.end();
  }

  protected end() {
    clearTimeout(this.timer);
  }
}
