import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import { expect, type Page } from '@playwright/test';

const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** Everybody can use what the page shows, once it has stopped moving: keyboard, screen reader, contrast. */
export async function expectAccessible(page: Page) {
  await page.evaluate(source);
  const faults = async () => {
    const { violations } = (await page.evaluate('axe.run()')) as AxeResults;
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  };
  await expect.poll(faults).toEqual([]);
}
