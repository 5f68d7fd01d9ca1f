import { type CDPSession, devices, type Page } from '@playwright/test';
import type { Account } from '../server/records/accounts';
import type { TrackingServer } from '../server/app';
import type { LiveSocketReply } from '../src/app/interfaces/live';

/** A row of the table of results. Without a unit, the value is a ratio. */
export interface Row {
  what: string;
  value: number;
  limit: number;
  unit?: 'kB' | 'ms' | 'pages' | 'cards' | 'files' | '%';
}

/**
 * What the page's main thread has done, in milliseconds of processor time: this hardly changes when the machine is
 * busy.
 */
interface Work {
  /** The time of all scripts together. */
  script: number;
  /** The time of the longest task, of whatever kind. */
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

/** The developer tools' connection to each page. */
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
/** Opens a phone in addition to the measured desktop. */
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

/** Fills in the dealers' login form. Returns the account. */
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

/**
 * Returns a function that sends a live frame and resolves when the page has got it. The page gets frames from the
 * worker that holds the socket.
 */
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

/** Runs a script in the page as a task of its own. The page's content policy does not apply. */
export async function run(page: Page, script: string) {
  await (await toolsOf(page)).send('Runtime.evaluate', { expression: `setTimeout(() => {${script}})` });
}

/** Measures what the page does because of an action, until it has nothing more to do. */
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

/** The time that the page takes to read a JSON text: the median of five, because a single one swings. */
export async function parsing(page: Page, text: string): Promise<number> {
  await page.evaluate(text => Object.assign(globalThis, { text }), text);
  const times: number[] = [];
  for (let i = 0; i < 5; i++) times.push((await workOf(page, () => run(page, 'JSON.parse(text)'))).script);
  return median(times);
}

/** Returns a function that runs an action and adds its longest task to the table. */
export const stopwatch =
  (page: Page, rows: Row[], where = '') =>
  async (what: string, act: () => Promise<unknown>) => {
    const { longest: value } = await workOf(page, act);
    rows.push({ what: `${where}${what}, longest task`, value, limit: 50, unit: 'ms' });
  };

/** Waits until the page has done next to nothing for a moment. A clock on the page may go on ticking. */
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

/** The memory that the page uses, after a garbage collection. */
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

/** The time of all scripts. One script may call another or force a layout: each moment counts only once. */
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
