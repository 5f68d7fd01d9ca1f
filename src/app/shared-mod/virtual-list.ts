import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/** The CDK measures a long list again only when the window changes its size, but sheets and drawers grow as well. */
@Directive({ selector: 'cdk-virtual-scroll-viewport' })
export class Remeasured {
  constructor() {
    const view = inject(CdkVirtualScrollViewport);
    const size = new ResizeObserver(() => view.checkViewportSize());
    size.observe(inject(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => size.disconnect());
  }
}

/** The imports for a long list of which only the rows in view are in the document. */
export const VirtualList = [CdkVirtualScrollViewport, CdkFixedSizeVirtualScroll, CdkVirtualForOf, Remeasured] as const;

/** How many rows are in view. */
export const rowsSeen = (view: CdkVirtualScrollViewport, height: number) => view.getViewportSize() / height;

/** Scrolls a list no further than it must to show a row. */
export function scrollToRow(view: CdkVirtualScrollViewport, place: number, height: number) {
  const top = place * height;
  const offset = view.measureScrollOffset();
  if (top < offset) view.scrollToOffset(top);
  else if (top + height > offset + view.getViewportSize()) view.scrollToOffset(top + height - view.getViewportSize());
}
