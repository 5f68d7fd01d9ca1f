import { afterNextRender, DestroyRef, ElementRef, inject, signal } from '@angular/core';

/** Whether the host is so narrow that cards don't fit beside its map. They then stand above or below it. */
export function narrowHost(below = 520) {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const narrow = signal(innerWidth < below);
  const measure = () => {
    const { paddingLeft, paddingRight } = getComputedStyle(host);
    const room = host.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
    if (room > 0) narrow.set(room < below);
  };
  // measured before the map chooses its first view: a `ResizeObserver` might come too late
  afterNextRender({ earlyRead: measure });
  const size = new ResizeObserver(measure);
  size.observe(host);
  inject(DestroyRef).onDestroy(() => size.disconnect());
  return narrow.asReadonly();
}
