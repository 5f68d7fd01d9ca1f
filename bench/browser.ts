import { type CDPSession, devices, type Page } from '@playwright/test';
import type { Account } from '../server/records/accounts';
import type { TrackingServer } from '../server/app';
import type { LiveSocketReply } from '../src/app/interfaces/live';

/** One line of the table. Without a unit it is a ratio. */
export interface Row {
  what: string;
  value: number;
  limit: number;
  unit?: 'kB' | 'ms' | 'pages' | 'cards' | 'files' | '%';
}

/** What the page's main thread did, in milliseconds of processor time: a busy machine hardly changes them. */
interface Work {
  /** All that ran script. */
  script: number;
  /** The longest task, whatever it did. */
  longest: number;
}

interface TraceEvent {
  name: string;
  ph: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  tdur?: number;
  args: { name?: string };
}

const TRACED = ['devtools.timeline', 'disabled-by-default-devtools.timeline', 'v8', '__metadata'];
const SCRIPT =
  /^(FunctionCall|EvaluateScript|HandlePostMessage|RunMicrotasks|v8\.(callFunction|compile|evaluateModule).*)$/;
const DRAWING = /^(Layout|UpdateLayoutTree)$/;
const QUIET_MS = 250;

/** The browser's own tools for each page. */
const sessions = new WeakMap<Page, Promise<CDPSession>>();
function toolsOf(page: Page): Promise<CDPSession> {
  const open = async () => {
    const tools = await page.context().newCDPSession(page);
    await tools.send('Performance.enable');
    return tools;
  };
  if (!sessions.has(page)) sessions.set(page, open());
  return sessions.get(page)!;
}

const { defaultBrowserType: _, ...PHONE } = devices['Pixel 7'];
/** A phone beside the desktop that is measured. */
export const openPhone = (page: Page) =>
  page
    .context()
    .browser()!
    .newPage({ ...PHONE, timezoneId: 'Asia/Riyadh' });

/** Signs in as the first demo login. */
export async function signIn(page: Page, { url, logins: [login] }: TrackingServer) {
  await page.goto(url);
  await fillIn(page, login);
  await page.locator('[type=submit]').click();
  await page.waitForURL(/tabs|device/);
}

/** Fills in the dealers' login, and answers whose it is. */
export async function openDealerLogin(page: Page, { url, logins }: TrackingServer): Promise<Account> {
  const dealer = logins.find(({ role }) => role === 'Dealer')!;
  await page.goto(`${url}/#/tabs-login/dealarlogin/login`);
  await fillIn(page, dealer);
  return dealer;
}

async function fillIn(page: Page, { company, user, password }: Account) {
  await page.locator('[name=company]').fill(company);
  await page.locator('[name=user]').fill(user);
  await page.locator('[name=password]').fill(password);
}

/** Sends a live frame, and ends when it has come to the page. Frames come there from the worker that has the socket. */
export async function liveFeed(page: Page, server: TrackingServer) {
  await page.addInitScript({
    content: `Worker = class extends Worker {
      constructor(...script) {
        super(...script);
        this.addEventListener('message', ({ data }) => data[0] === 'message' && globalThis.hear?.(data[1]));
      }
    };`,
  });
  return async (frame: LiveSocketReply, part = '') => {
    await page.evaluate(
      `heard = new Promise(end => (hear = text => text.includes(${JSON.stringify(part)}) && end())); 0`,
    );
    server.push(frame);
    await page.evaluate('heard');
  };
}

/** Runs script in the page, whatever its policy says, as a task of its own. */
export async function run(page: Page, script: string) {
  await (await toolsOf(page)).send('Runtime.evaluate', { expression: `setTimeout(() => {${script}})` });
}

/** Watches what an action makes the page do, until nothing is left to do. */
export async function workOf(page: Page, act: () => Promise<unknown>): Promise<Work> {
  const tools = await toolsOf(page);
  const events: TraceEvent[] = [];
  const collect = ({ value }: { value: object[] }) => events.push(...(value as TraceEvent[]));
  tools.on('Tracing.dataCollected', collect);
  await tools.send('Tracing.start', { traceConfig: { includedCategories: TRACED, excludedCategories: ['*'] } });
  await act();
  await settled(page);
  const ended = new Promise(resolve => tools.once('Tracing.tracingComplete', resolve));
  await tools.send('Tracing.end');
  await ended;
  tools.off('Tracing.dataCollected', collect);
  return read(events);
}

/** Answers what adds a row for whatever is done: how long its longest task took. */
export const stopwatch =
  (page: Page, rows: Row[], where = '') =>
  async (what: string, act: () => Promise<unknown>) => {
    const { longest: value } = await workOf(page, act);
    rows.push({ what: `${where}${what}, longest task`, value, limit: 50, unit: 'ms' });
  };

/** Waits until the page has had next to nothing to do for a moment: a clock may go on ticking. */
export async function settled(page: Page) {
  const tools = await toolsOf(page);
  const worked = async () => {
    const { metrics } = await tools.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'ScriptDuration')!.value * 1000;
  };
  for (let before = -Infinity, now = await worked(); now - before > QUIET_MS / 100; now = await worked()) {
    before = now;
    await new Promise(resolve => setTimeout(resolve, QUIET_MS));
  }
}

/** How much of the page's memory is in use, without what only waits to be cleared away. */
export async function memory(page: Page): Promise<number> {
  const tools = await toolsOf(page);
  await tools.send('HeapProfiler.collectGarbage');
  return (await tools.send('Runtime.getHeapUsage')).usedSize;
}

export const median = (values: readonly number[]) => values.toSorted((a, b) => a - b)[values.length >> 1];

function read(events: readonly TraceEvent[]): Work {
  const mains = events.filter(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const work = { script: 0, longest: 0 };
  for (const { pid, tid } of mains) {
    const done = events.filter(event => event.ph === 'X' && event.pid === pid && event.tid === tid);
    const tasks = done.filter(({ name }) => name === 'RunTask').map(({ tdur = 0 }) => tdur / 1000);
    work.longest = Math.max(work.longest, ...tasks);
    work.script += scriptIn(done);
  }
  return work;
}

/** Script calls script, and script may force a layout: each moment counts once. */
function scriptIn(events: readonly TraceEvent[]): number {
  const inOrder = events
    .filter(({ name }) => SCRIPT.test(name) || DRAWING.test(name))
    .sort((a, b) => a.ts - b.ts || b.dur! - a.dur!);
  let sum = 0;
  const open: { end: number; script: boolean }[] = [];
  for (const { name, ts, dur = 0, tdur = 0 } of inOrder) {
    while (open.length && open.at(-1)!.end <= ts) open.pop();
    const script = SCRIPT.test(name);
    const within = open.at(-1)?.script ?? false;
    if (script !== within) sum += script ? tdur : -tdur;
    open.push({ end: ts + dur, script });
  }
  return sum / 1000;
}
