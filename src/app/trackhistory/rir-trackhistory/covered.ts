import { afterNextRender, afterRenderEffect, computed, ElementRef, inject, signal, type Signal } from '@angular/core';
import type { Covered } from '../../components/map/map-view';
import { Device } from '../../services/platform/platform';

/** What lies over the map, each with the space around it. */
const TOP_PX = 70;
const START_PX = 302;
const END_PX = 374;
const EDGE_PX = 14;
/** The map's own buttons. */
const BUTTONS_PX = 52;
/** With less of the map left, a panel is rather taken away again than drawn around. */
const LEAST_PX = 200;

/** How much of the map is covered: by what lies at its foot, and by a panel at its end. */
export function coveredMap(foot: Signal<ElementRef<HTMLElement>>, hasPanel: () => boolean): Signal<Covered> {
  const host: HTMLElement = inject(ElementRef).nativeElement;
  const { phone } = inject(Device);
  const [above, width, below] = [signal(0), signal(0), signal(0)];
  afterNextRender(() => {
    above.set(host.offsetTop);
    width.set(host.offsetWidth);
  });
  afterRenderEffect(onCleanup => {
    const element = foot().nativeElement;
    const size = new ResizeObserver(() => below.set(element.offsetHeight));
    size.observe(element);
    onCleanup(() => size.disconnect());
  });
  return computed(() => {
    if (phone) return { top: TOP_PX, bottom: below() };
    const end = hasPanel() && width() - START_PX - END_PX > LEAST_PX ? END_PX : BUTTONS_PX;
    return { top: above() + TOP_PX, start: START_PX, end, bottom: below() + EDGE_PX };
  });
}
