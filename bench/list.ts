/*
 * Measures the list of vehicle cards in two ways: by the longest task of each action, and by how
 * many cards the page holds after scrolling. The count is checked against what fits in view, so it
 * shows whether the list keeps its cards few however far it is scrolled. The actions run in
 * sequence on one page, and the count must be taken before the search changes the list.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch } from './browser';

/** Opens the list of a large fleet, scrolls it and searches in it. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await signIn(page, server);
  await settled(page);

  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const list = page.locator('app-vehicle-list');
  const cards = page.locator('app-gridview-card');
  const search = page.getByRole('searchbox').first();
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'list of 5,000 vehicles: ');

  await watch('opening', async () => {
    await press('Grid view');
    await cards.first().waitFor();
  });
  // Wheel events go to whatever is under the pointer, so it has to rest on the list before
  // scrolling.
  await list.hover();
  await watch('scrolling', async () => {
    for (let i = 0; i < 100; i++) {
      await page.mouse.wheel(0, 900);
      await page.waitForTimeout(20);
    }
  });
  const held = await cards.count();
  // The number of cards that fit in view, possibly a fraction. A list 800 pixels high with cards
  // of 100 gives 8, and so a limit of 24 cards.
  const fitting = await list.evaluate(
    list => list.clientHeight / list.querySelector('app-gridview-card')!.clientHeight,
  );
  await watch('searching', () => search.pressSequentially('A 12', { delay: 50 }));
  await search.clear();
  await watch('sorting', async () => {
    await press('Sort');
    await page.getByRole('menuitemradio').first().click();
  });
  await watch('choosing a status', () => page.locator('app-status-bar button').nth(1).click());
  await watch('filtering', async () => {
    await press('Filter');
    await page.getByRole('treeitem').first().click();
    await press('Search');
  });
  // the cards in view, and as many above and below them, ready for scrolling
  const limit = Math.ceil(3 * fitting);
  return [{ what: 'list of 5,000 vehicles: cards in the page', value: held, limit, unit: 'cards' }, ...rows];
}
