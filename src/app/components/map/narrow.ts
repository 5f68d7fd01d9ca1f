import { DestroyRef, ElementRef, inject, signal } from '@angular/core';

/** Whether the host is so narrow that cards have no room beside what its map shows: they then lie above or below it. */
export function narrowHost(below = 520) {
  const narrow = signal(innerWidth < below);
  const size = new ResizeObserver(([{ contentRect }]) => narrow.set(contentRect.width < below));
  size.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
  inject(DestroyRef).onDestroy(() => size.disconnect());
  return narrow.asReadonly();
}
