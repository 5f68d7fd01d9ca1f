import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import { expect, type Page } from '@playwright/test';

const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/**
 * Elements that keep the input `title` of their component as an attribute: the browser would show it as a tooltip over
 * all their content.
 */
const tooltips = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('[title]')].flatMap(({ localName, title }) =>
      localName.startsWith('app-') ? [`tooltip: ${localName}, ${title}`] : [],
    ),
  );

/** The page's problems for people who use it with the keyboard, with a screen reader, or with weak eyes. */
export async function axeFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate('"axe" in window'))) await page.evaluate(source);
  const { violations } = (await page.evaluate('axe.run({ resultTypes: ["violations"] })')) as AxeResults;
  const faults = violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  return [...faults, ...(await tooltips(page))];
}

/** Expects that there are no such problems, once the page has stopped moving. */
export const expectAccessible = (page: Page) => expect.poll(() => axeFaults(page)).toEqual([]);

/**
 * Buttons that are too small for a finger. It needs 44 px around the middle, and a neighbour may take a few of them.
 */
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
      // the user can scroll to a button that is partly covered or beyond the edge of its list
      const aside = width / 2 - 1;
      const down = height / 2 - 1;
      const whole = [0, 1, -1].every(side => answers(0, side * down) && answers(side * aside, 0));
      if (!whole || getComputedStyle(each).display === 'inline') return [];
      const across = reach(1, 0) + reach(-1, 0);
      const up = reach(0, 1) + reach(0, -1);
      return Math.min(across, up) < least ? [`${across} × ${up} px: ${each.outerHTML.slice(0, 200)}`] : [];
    });
  });
