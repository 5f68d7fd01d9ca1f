import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { median, memory, type Row, settled, signIn, toolsOf, workOf } from './browser';
import { liveFrames } from './frames';

const SCREENS = { dashboard: 'Dashboard', grid: 'Grid view', map: 'Map view' };
const WARM_UP = 10;
const MEASURED = 20;

/** What a live frame costs on each screen that shows the whole fleet, and whether a day of them fills the memory. */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const tools = await toolsOf(page);
  const frames = liveFrames();
  const next = () => frames.next().value;
  const open = (entry: string) => page.getByRole('navigation').getByRole('button', { name: entry }).click();
  await signIn(page, server);

  const rows: Row[] = [];
  for (const [name, entry] of Object.entries(SCREENS)) {
    await open(entry);
    for (let i = 0; i < WARM_UP; i++) {
      server.push(next());
      await settled(tools);
    }
    const costs = [];
    for (let i = 0; i < MEASURED; i++) {
      const frame = next();
      await page.evaluate(text => Object.assign(globalThis, { text }), JSON.stringify(frame));
      const parse = { expression: 'setTimeout(() => JSON.parse(text))' };
      const alone = await workOf(page, tools, () => tools.send('Runtime.evaluate', parse));
      const { script, longest } = await workOf(page, tools, async () => server.push(frame));
      costs.push({ ratio: script / alone.script, longest });
    }
    rows.push(
      { what: `live frame, ${name}: script, against JSON.parse`, value: median(costs.map(cost => cost.ratio)), limit: 10 },
      { what: `live frame, ${name}: longest task`, value: Math.max(...costs.map(cost => cost.longest)), limit: 50, unit: 'ms' },
    );
  }

  /** So many frames, one a picture, seen on all screens. */
  const watch = async (count: number) => {
    for (const entry of Object.values(SCREENS)) {
      await open(entry);
      for (let i = 0; i < count / 3; i++) {
        server.push(next());
        await page.evaluate(() => new Promise(requestAnimationFrame));
      }
    }
    await settled(tools);
    return memory(tools);
  };
  const early = await watch(50);
  const late = await watch(950);
  return [...rows, { what: 'memory after 1,000 live frames, against the first 50', value: late / early, limit: 1.1 }];
}
