import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { type Row, settled, signIn, toolsOf, workOf } from './browser';

/** Opens, scrolls and narrows the list of a large fleet. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const tools = await toolsOf(page);
  await signIn(page, server);
  await settled(tools);

  const cards = page.locator('app-gridview-card');
  const search = page.getByRole('searchbox').first();
  const longest = async (what: string, act: () => Promise<unknown>): Promise<Row> => {
    const { longest: value } = await workOf(page, tools, act);
    return { what: `list of 5,000 vehicles: ${what}, longest task`, value, limit: 50, unit: 'ms' };
  };

  const opening = await longest('opening', async () => {
    await page.getByRole('button', { name: 'Grid view' }).click();
    await cards.first().waitFor();
  });
  const shown = await cards.count();
  const seen = await cards.evaluateAll(all => all.filter(card => card.checkVisibility()).length);
  console.log(shown, seen);
  await page.locator('app-vehicle-list').hover();
  const scrolling = await longest('scrolling', async () => {
    for (let i = 0; i < 100; i++) {
      await page.mouse.wheel(0, 900);
      await page.waitForTimeout(20);
    }
  });
  const finding = await longest('searching', () => search.pressSequentially('A 12', { delay: 50 }));
  await search.clear();
  const sorting = await longest('sorting', async () => {
    await page.getByRole('button', { name: 'Sort' }).click();
    await page.getByRole('menuitemradio').first().click();
  });
  const status = await longest('another status', () => page.locator('app-status-bar button').nth(1).click());
  const filtering = await longest('filtering', async () => {
    await page.getByRole('button', { name: 'Filter' }).click();
    await page.getByRole('treeitem').first().click();
    await page.getByRole('button', { name: 'Search', exact: true }).click();
  });
  return [
    { what: 'list of 5,000 vehicles: cards in the page', value: Math.max(shown, await cards.count()), limit: 15, unit: 'cards' },
    opening,
    scrolling,
    finding,
    sorting,
    status,
    filtering,
  ];
}
