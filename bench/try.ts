/*
 * Pushes made-up live frames to three screens of a 5,000-vehicle fleet, and compares the page's
 * script time for a frame with that for merely parsing the same JSON. It prints the ratios with
 * their median, and leaves a screenshot of each screen.
 */
import { chromium } from '@playwright/test';
import { createServer } from '../server/app';
import { company, record } from '../server/world';
import { signIn, workOf, settled, median } from './browser';
const server = await createServer({ clock: new Date(), fleetSize: 5000, client: process.env.CLIENT });
const browser = await chromium.launch({ executablePath: '/usr/bin/chromium', args: ['--no-sandbox'] });
const page = await browser.newPage({ viewport: { width: 1440, height: 900 } });
page.on('console', m => m.type() === 'error' && console.log(m.text()));
const tools = await page.context().newCDPSession(page);
await tools.send('Performance.enable');
await signIn(page, server);
await settled(tools);
const { vehicles } = company('centralregion', 5000)!;
let t = Date.now();
const sig = new Map<string,string>();
const next = () => {
  t += 30000;
  const liveDatas: any = {};
  let n = 0;
  // The start moves on by 1,700 vehicles a frame and wraps at 4,000: after 0 come 1,700, 3,400 and
  // 1,100. The whole fleet is appended, so that a late start can still fill a frame.
  for (const a of vehicles.slice((t/30000 * 1700) % 4000).concat(vehicles)) {
    if (n === 500) break;
    const r = record(a, new Date(t));
    // Skips a vehicle whose record has the same time as the one last sent, and one that the frame
    // already holds because the appended fleet repeats it.
    if (sig.get(a.vin) === r.timeStamp || liveDatas[a.vin]) continue;
    sig.set(a.vin, r.timeStamp); liveDatas[a.vin] = r; n++;
  }
  return { liveDatas, statusCount: null, alerts: null };
};
for (const screen of ['Dashboard', 'Grid view', 'Map view']) {
  if (screen !== 'Dashboard') await page.getByRole('button', { name: screen }).first().click();
  await new Promise(r => setTimeout(r, 3000));
  await settled(tools);
  const ratios = [];
  for (let i = 0; i < 12; i++) {
    const frame = next(); const text = JSON.stringify(frame);
    // The text is in the page before the measuring starts, so that its transfer does not count as
    // parsing.
    await page.evaluate(text => { (globalThis as any).frame = text; }, text);
    const parse = await workOf(page, tools, () => tools.send('Runtime.evaluate', { expression: 'setTimeout(() => JSON.parse(frame)), 0' }));
    const live = await workOf(page, tools, async () => server.push(frame));
    ratios.push(live.script / parse.script);
    if (i % 3 == 0) console.log(screen, Object.keys(frame.liveDatas).length, text.length, parse, live);
  }
  console.log(screen, 'ratio', median(ratios), ratios.map(r => r.toFixed(1)).join(' '));
  await page.screenshot({ path: `/tmp/bench/${screen}.png` });
}
await browser.close(); await server.close();
