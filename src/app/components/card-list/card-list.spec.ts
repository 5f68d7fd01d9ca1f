/*
 * Checks which cards `CardList` draws while blocks come into and leave view. `Host` supplies rows
 * and an optional page size, and `Sight` stands in for the browser's reports of what is visible.
 * The expected numbers rest on blocks of 12 cards, with one extra block drawn on each side of
 * those in view.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Sight } from '../../services/testing/sight';
import { CardList, CardOf } from './card-list';

@Component({
  imports: [CardList, CardOf],
  template: `<app-card-list [page]="page()"
    ><b *card="let row of rows(); let i = index">{{ row }}:{{ i }}</b></app-card-list
  >`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  /**
   * 75 rows make 7 blocks: six full ones and a last one with 3 rows.
   */
  readonly rows = signal(Array.from({ length: 75 }, (_, i) => `row ${i}`));
  readonly page = signal<number | undefined>(undefined);
}

describe('a list of cards', () => {
  async function list(page?: number) {
    const fixture = TestBed.createComponent(Host);
    fixture.componentInstance.page.set(page);
    await fixture.whenStable();
    const host: HTMLElement = fixture.nativeElement;
    const blocks = () => [...host.querySelectorAll<HTMLElement>('app-card-list > div')];
    return {
      cards: () => [...host.querySelectorAll('b')].map(card => card.textContent),
      blocks,
      /** Scrolls until only this block is in view. */
      see: async (block: number) => {
        // The other blocks are reported as out of view first; any left in view would widen the
        // range of drawn blocks.
        blocks().forEach((each, i) => {
          if (i !== block) Sight.change(each, false);
        });
        Sight.change(blocks()[block], true);
        await fixture.whenStable();
      },
      host: fixture.componentInstance,
      settled: () => fixture.whenStable(),
    };
  }

  test('only cards near the visible part are drawn, the others leave their space empty', async () => {
    const { cards, blocks, see } = await list();
    await see(0);
    expect([cards().length, cards().at(-1)]).toEqual([24, 'row 23:23']);
    await see(3);
    expect([cards().length, cards()[0]]).toEqual([36, 'row 24:24']);
    // With block 3 in view, blocks 2 to 4 are drawn and take their natural height. The other four
    // carry a set height instead.
    expect(blocks().map(({ style }) => !!style.blockSize)).toEqual([true, true, false, false, false, true, true]);
  });

  test('adds pages until the last row while the user scrolls to the end', async () => {
    const { blocks, see, cards, host, settled } = await list(30);
    await see(6);
    // The list grows by 30 rows at a time up to its end: 30, 60, then 75 rows, which is 3, 5 and 7
    // blocks.
    expect([blocks().length, cards().at(-1)]).toEqual([7, 'row 74:74']);
    host.rows.update(rows => rows.slice(1));
    await settled();
    // The 74 remaining rows still need 7 blocks. Falling back to the first page would leave 3 and
    // lose the user's place.
    expect(blocks().length).toBe(7);
  });

  test('a shorter list replaces the cards on the screen', async () => {
    const { host, cards, settled } = await list();
    host.rows.set(['found']);
    await settled();
    expect(cards()).toEqual(['found:0']);
  });
});
