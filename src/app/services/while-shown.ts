import { DestroyRef, ElementRef, inject } from '@angular/core';

/** Runs `start` whenever the host comes into view, and what it returned when the host goes out of view. */
export function whileShown(start: () => () => void) {
  let stop: (() => void) | undefined;
  const end = () => {
    stop?.();
    stop = undefined;
  };
  const seen = new IntersectionObserver(entries => {
    if (entries.at(-1)!.isIntersecting) stop ??= start();
    else end();
  });
  seen.observe(inject(ElementRef).nativeElement);
  inject(DestroyRef).onDestroy(() => {
    seen.disconnect();
    end();
  });
}
