/*
 * Measures the cost of live frames on three screens, then the growth of memory over about a
 * thousand more. All frames come from one generator, so each continues where the last one stopped,
 * across screens and both parts. `push` resolves once the page has got the frame, and `workOf` or
 * `settled` then waits for the work that follows.
 */
import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import { liveFeed, median, memory, type Row, run, settled, signIn, workOf } from './browser';
import { liveFrames } from './frames';

const SCREENS = { dashboard: 'Dashboard', grid: 'Grid view', map: 'Map view' };
const WARM_UP = 6;
const MEASURED = 12;
const DAY = 1000;

/**
 * What a live frame costs on each screen that shows the whole fleet, and whether memory grows after a day of frames.
 */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  // Must come before signing in: the script it installs wraps `Worker` only in documents loaded
  // afterwards.
  const push = await liveFeed(page, server);
  await signIn(page, server);
  const frames = liveFrames();
  const open = (entry: string) => page.getByRole('button', { name: entry }).first().click();

  const rows: Row[] = [];
  for (const [name, entry] of Object.entries(SCREENS)) {
    await open(entry);
    // The first frames after a change of screen also carry the cost of opening it and of code not
    // yet compiled, so they are not counted.
    for (let i = 0; i < WARM_UP; i++) {
      await push(frames.next().value);
      await settled(page);
    }
    const ratios: number[] = [];
    const longest: number[] = [];
    for (let i = 0; i < MEASURED; i++) {
      const frame = frames.next().value;
      // The text is handed over before the trace starts, so that only the parsing itself is
      // measured.
      await page.evaluate(text => Object.assign(globalThis, { text }), JSON.stringify(frame));
      const alone = await workOf(page, () => run(page, 'JSON.parse(text)'));
      const live = await workOf(page, () => push(frame));
      ratios.push(live.script / alone.script);
      longest.push(live.longest);
    }
    // The median keeps one odd ratio from deciding the result, while for the longest task the
    // worst frame counts.
    rows.push(
      { what: `live frame, ${name}: script, against JSON.parse`, value: median(ratios), limit: 6 },
      { what: `live frame, ${name}: longest task`, value: Math.max(...longest), limit: 50, unit: 'ms' },
    );
  }

  /** Sends so many frames, and draws a picture after each, on all screens. */
  const watch = async (count: number) => {
    for (const entry of Object.values(SCREENS)) {
      await open(entry);
      // The 3 stands for the number of screens. A count of 50 gives 17 frames on each, 51 in all,
      // because the loop rounds up.
      for (let i = 0; i < count / 3; i++) {
        await push(frames.next().value);
        await page.evaluate(() => new Promise(requestAnimationFrame));
      }
    }
    await settled(page);
    return memory(page);
  };
  // The baseline is taken after all screens have been opened and used, so what they load once does
  // not look like growth.
  const early = await watch(50);
  const late = await watch(DAY - 50);
  return [...rows, { what: 'memory after 1,000 live frames, against the first 50', value: late / early, limit: 1.1 }];
}
