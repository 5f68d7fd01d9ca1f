import { afterRenderEffect, DestroyRef, ElementRef, inject, Injectable, signal } from '@angular/core';
import type { Room } from '../../services/map/map-adapter';
import { Texts } from '../../services/texts';
import { type Edge, MapPanels } from './map-panel';

type Side = keyof Room;
type Box = Pick<DOMRect, Side | 'width' | 'height'>;
interface Panel {
  side: Side;
  box: Box;
}

/** If a panel would leave less of the map than this, it is ignored: the user has to close such a panel anyway. */
const LEAST = { width: 200, height: 100 };
/** The height of the row of buttons at the map's lower edge, with its distance from the edge. */
const BUTTONS_PX = 36;
const GAP_PX = 14;

const NOTHING: Room = { top: 0, right: 0, bottom: 0, left: 0 };
const opposite = { top: 'bottom', right: 'left', bottom: 'top', left: 'right' } as const;
const same = (a: Room, b: Room) => (Object.keys(a) as Side[]).every(side => a[side] === b[side]);

export function sideOf(edge: Edge, rtl: boolean): Side {
  if (edge === 'start') return rtl ? 'right' : 'left';
  if (edge === 'end') return rtl ? 'left' : 'right';
  return edge;
}

/** How far a panel reaches into the map from its side. */
function reach(map: Box, { side, box }: Panel) {
  const beside = box.left >= map.right || box.right <= map.left || box.top >= map.bottom || box.bottom <= map.top;
  return beside || !box.width || !box.height ? 0 : Math.abs(box[opposite[side]] - map[side]);
}

/** How much of the map is covered at each side. */
export function coveredRoom(map: Box, panels: readonly Panel[]): Room {
  const room = { ...NOTHING };
  const found = panels.map(panel => ({ side: panel.side, px: reach(map, panel) }));
  for (const { side, px } of found.sort((a, b) => a.px - b.px)) {
    const size = side === 'top' || side === 'bottom' ? 'height' : 'width';
    if (map[size] - room[opposite[side]] - px >= LEAST[size]) room[side] = Math.max(room[side], px);
  }
  return room;
}

/**
 * Measures how much of the map is covered by panels and by its own buttons. Measures again when one of them changes its
 * size.
 */
@Injectable()
export class UnderPanels {
  private readonly map = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly panels = inject(MapPanels);
  private readonly texts = inject(Texts);

  readonly room = signal(NOTHING, { equal: same });
  /** The same, with the row of buttons. */
  readonly insets = signal(NOTHING, { equal: same });
  /** How far panels at the end side reach over the place of the buttons. */
  readonly corner = signal(0);
  /** Whether the panels stood as in Arabic, from the right, when they were measured. */
  readonly mirrored = signal(false);
  /** The map's width: on a phone, it only changes when the phone is turned. */
  readonly width = signal(0);

  constructor() {
    const size = new ResizeObserver(() => this.measure());
    inject(DestroyRef).onDestroy(() => size.disconnect());
    // `earlyRead` runs first: others move the map after the same rendering, and need the new sizes
    afterRenderEffect({
      earlyRead: () => {
        size.disconnect();
        size.observe(this.map);
        for (const { element } of this.panels.over(this.map)) size.observe(element);
        this.measure();
      },
    });
  }

  measure() {
    const map = this.map.getBoundingClientRect();
    if (!map.width) return; // Ionic keeps a page that was left, but hides it
    const rtl = this.texts.dir() === 'rtl';
    const over = document.fullscreenElement === this.map ? [] : this.panels.over(this.map);
    const panels = over.map(({ mapPanel, usually, element }): Panel => {
      const box = (usually() ?? element).getBoundingClientRect();
      return { side: sideOf(mapPanel(), rtl), box };
    });
    const room = coveredRoom(map, panels);
    const buttons = this.map.querySelector<HTMLElement>('.tools')?.offsetHeight ?? 0;
    const end = sideOf('end', rtl);
    const above = map.bottom - room.bottom - buttons - GAP_PX;
    const low = panels.filter(({ side, box }) => side !== end || box.bottom > above);
    this.mirrored.set(rtl);
    this.width.set(map.width);
    this.room.set(room);
    this.corner.set(coveredRoom(map, low)[end]);
    this.insets.set({ ...room, bottom: room.bottom + (buttons && BUTTONS_PX + GAP_PX) });
  }
}
