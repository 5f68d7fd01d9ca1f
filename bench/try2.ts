/*
 * Profiles the page while live frames arrive on three screens, and prints which functions take the
 * time. The samples of a screen's 30 frames are summed in two ways, for the function that was
 * running and for its callers too, and both are given in milliseconds a frame.
 */
import { chromium } from '@playwright/test';
import { createServer } from '../server/app';
import { company, record } from '../server/world';
import { signIn, settled } from './browser';
const server = await createServer({ clock: '2026-10-20T10:42:07+03:00', fleetSize: 5000, client: process.env.CLIENT });
const browser = await chromium.launch({ executablePath: '/usr/bin/chromium', args: ['--no-sandbox'] });
const page = await browser.newPage({ viewport: { width: 1440, height: 900 } });
const tools = await page.context().newCDPSession(page);
// The interval is in microseconds, and has to be set before the profiler starts.
await tools.send('Performance.enable'); await tools.send('Profiler.enable'); await tools.send('Profiler.setSamplingInterval', { interval: 200 });
await signIn(page, server);
await settled(tools);
const { vehicles } = company('centralregion', 5000)!;
let t = Date.parse('2026-10-20T10:42:07+03:00');
const sig = new Map<string,string>();
const next = () => {
  t += 30000;
  const liveDatas: any = {};
  let n = 0;
  // Begins 1,700 vehicles further on with each frame, modulo 4,000, and has the whole fleet behind
  // it, so that the loop can go on past the end until it has 500 new records.
  for (const a of vehicles.slice((t/30000 * 1700) % 4000).concat(vehicles)) {
    if (n === 500) break;
    const r = record(a, new Date(t));
    if (sig.get(a.vin) === r.timeStamp || liveDatas[a.vin]) continue;
    sig.set(a.vin, r.timeStamp); liveDatas[a.vin] = r; n++;
  }
  return { liveDatas, statusCount: null, alerts: null };
};
for (const screen of ['Dashboard', 'Grid view', 'Map view']) {
  if (screen !== 'Dashboard') await page.getByRole('button', { name: screen }).first().click();
  await new Promise(r => setTimeout(r, 3000));
  await settled(tools);
  // Five frames go ahead of the profile, so that the first work on a new screen does not colour
  // it.
  for (let i = 0; i < 5; i++) { server.push(next()); await settled(tools); }
  await tools.send('Profiler.start');
  const N = 30;
  for (let i = 0; i < N; i++) { server.push(next()); await new Promise(r => setTimeout(r, 300)); }
  await settled(tools);
  const { profile } = await tools.send('Profiler.stop');
  const by = new Map<string, number>(); const id = new Map(profile.nodes.map(n => [n.id, n]));
  // The profile's nodes name only their children; the walk up the stack below needs the way back.
  const parent = new Map<number, number>(); for (const n of profile.nodes) for (const c of n.children ?? []) parent.set(c, n.id);
  const incl = new Map<string, number>();
  let total = 0;
  profile.samples!.forEach((s, i) => {
    // From microseconds to milliseconds, shared among the frames: a sample of 300 adds 0.3 / 30 =
    // 0.01 ms.
    const n = id.get(s)!; const f = n.callFrame; const d = profile.timeDeltas![i] / 1000 / N;
    if (['(root)','(program)','(idle)'].includes(f.functionName)) return;
    total += d;
    const name = (f: any) => `${f.functionName || 'anon'} ${f.url.split('/').pop()}:${f.lineNumber}:${f.columnNumber}`;
    by.set(name(f), (by.get(name(f)) ?? 0) + d);
    const seen = new Set<string>();
    // Goes from the sampled node up to the root and adds the time to each function on the way, but
    // just once if it is there several times, or recursion would count double. The root's line
    // therefore equals the total.
    for (let k: number | undefined = s; k; k = parent.get(k)) { const m = name(id.get(k)!.callFrame); if (!seen.has(m)) { seen.add(m); incl.set(m, (incl.get(m) ?? 0) + d); } }
  });
  console.log('\n##', screen, 'ms a frame', total.toFixed(2));
  for (const [k, v] of [...by].sort((a, b) => b[1] - a[1]).slice(0, 14)) console.log('  self', v.toFixed(2), k);
  for (const [k, v] of [...incl].sort((a, b) => b[1] - a[1]).slice(0, 34)) console.log('  incl', v.toFixed(2), k);
}
await browser.close(); await server.close();
