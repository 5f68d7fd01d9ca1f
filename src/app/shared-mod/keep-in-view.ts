import { DestroyRef, ElementRef, inject } from '@angular/core';

/**
 * Scrolls the host's chosen button into view whenever the host gets another size: on a phone that was turned, a row of
 * buttons would show another part of itself. Returns the function that does so.
 */
export function keepInView(chosen: string) {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const reveal = () => host.querySelector(chosen)?.scrollIntoView({ block: 'nearest', inline: 'center' });
  const size = new ResizeObserver(reveal);
  size.observe(host);
  inject(DestroyRef).onDestroy(() => size.disconnect());
  return reveal;
}
