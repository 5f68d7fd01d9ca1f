import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import { expect, type Page } from '@playwright/test';

const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** A component's title, left on it as an attribute, hangs over all that it shows. */
const tooltips = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('[title]')].flatMap(({ localName, title }) =>
      localName.startsWith('app-') ? [`tooltip: ${localName}, ${title}`] : [],
    ),
  );

/** What keeps somebody from using the page as it stands: keyboard, screen reader, contrast. */
export async function faultsOf(page: Page): Promise<string[]> {
  if (!(await page.evaluate('"axe" in window'))) await page.evaluate(source);
  const { violations } = (await page.evaluate('axe.run({ resultTypes: ["violations"] })')) as AxeResults;
  const faults = violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  return [...faults, ...(await tooltips(page))];
}

/** Everybody can use what the page shows, once it has stopped moving. */
export const expectAccessible = (page: Page) => expect.poll(() => faultsOf(page)).toEqual([]);

/** What a finger may miss: it needs 44 px around the middle, of which a neighbour may take a few. */
export const smallTargets = (page: Page) =>
  page.evaluate(() => {
    const least = 40;
    const targets = document.querySelectorAll<HTMLElement>('a, button, input, select, textarea, [role=button]');
    return [...targets].flatMap(each => {
      const target = each.closest('label, tr, [role=treeitem], [role=option]') ?? each;
      const { x, y, width, height } = target.getBoundingClientRect();
      const answers = (right: number, down: number) => {
        const hit = document.elementFromPoint(x + width / 2 + right, y + height / 2 + down);
        return target.contains(hit);
      };
      const reach = (right: number, down: number) => {
        let far = 0;
        while (far < least && answers(right * far, down * far)) far++;
        return far;
      };
      // one that lies partly below another, or beyond the edge of its list, is scrolled to first
      const aside = width / 2 - 1;
      const down = height / 2 - 1;
      const whole = [0, 1, -1].every(side => answers(0, side * down) && answers(side * aside, 0));
      if (!whole || getComputedStyle(each).display === 'inline') return [];
      const across = reach(1, 0) + reach(-1, 0);
      const up = reach(0, 1) + reach(0, -1);
      return Math.min(across, up) < least ? [`${across} × ${up} px: ${each.outerHTML.slice(0, 200)}`] : [];
    });
  });
