import { afterNextRender, DestroyRef, ElementRef, inject, signal } from '@angular/core';

/** Whether the host is so narrow that cards have no room beside what its map shows: they then lie above or below it. */
export function narrowHost(below = 520) {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const narrow = signal(innerWidth < below);
  const measure = () => {
    const { paddingLeft, paddingRight } = getComputedStyle(host);
    const room = host.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
    if (room > 0) narrow.set(room < below);
  };
  afterNextRender({ earlyRead: measure }); // the map chooses its view beside the cards: an observer may come after that
  const size = new ResizeObserver(measure);
  size.observe(host);
  inject(DestroyRef).onDestroy(() => size.disconnect());
  return narrow.asReadonly();
}
