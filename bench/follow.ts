import type { CDPSession, Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';

const HOUR = 3600 / 10;
const HOURS = 8;

/** Follows one vehicle for eight hours, with a report every ten seconds: neither time nor memory may grow with its way. */
export async function measure(page: Page, server: TrackingServer) {
  await page.clock.install();
  const feed = page.waitForEvent('websocket');
  const vehicle = await openLiveTrack(page, server);
  const socket = await feed;
  const tools = await page.context().newCDPSession(page);
  await tools.send('Performance.enable');

  const report = async (turn: number) => {
    const latitude = vehicle.latitude! + 0.01 * Math.sin(turn / 40) + turn / 1e6;
    const longitude = vehicle.longitude! + 0.01 * Math.cos(turn / 40);
    const liveDatas = { [vehicle.vin]: { ...vehicle, latitude, longitude, odometer: turn * 100 } };
    const heard = socket.waitForEvent('framereceived');
    server.push({ liveDatas, statusCount: null, alerts: null });
    await heard;
  };
  /** The script time of one glide with all its pictures. */
  const glide = async (turn: number) => {
    await report(turn);
    const before = await scriptTime(tools);
    await page.clock.runFor(10_000);
    return (await scriptTime(tools)) - before;
  };

  await report(0);
  await page.clock.runFor(10_000);
  const first = await glide(1);
  let afterAnHour = 0;
  for (let turn = 2; turn < HOURS * HOUR; turn++) {
    await report(turn);
    for (const ms of [3000, 7000]) await page.clock.fastForward(ms);
    if (turn === HOUR) afterAnHour = await memory(tools);
  }
  const atTheEnd = await memory(tools);
  const last = await glide(HOURS * HOUR);
  return [
    { what: 'following for 8 hours: the last glide, against the first', value: last / first, limit: 2 },
    { what: 'following for 8 hours: memory, against the first hour', value: atTheEnd / afterAnHour, limit: 1.1 },
  ];
}

async function openLiveTrack(page: Page, server: TrackingServer): Promise<LiveVehicleRecord> {
  const { company, user, password } = server.logins[0];
  const fleet = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
  await page.goto(server.url);
  await page.locator('[name=compId]').fill(company);
  await page.locator('[name=compName]').fill(user);
  await page.locator('[name=password]').fill(password);
  await page.locator('[type=submit]').click();
  await page.waitForURL(/tabs/);
  const vehicles = Object.values<LiveVehicleRecord>((await fleet).liveDatas);
  await page.getByRole('button', { name: 'Grid view' }).click();
  await page.locator('app-gridview-card').first().click();
  await page.evaluate(() => (location.hash = '/livetrack'));
  await page.locator('app-vtslivetrack canvas').first().waitFor();
  const { vin } = await page.evaluate(() => JSON.parse(localStorage.getItem('selectedVin')!));
  return vehicles.find(vehicle => vehicle.vin === vin)!;
}

async function scriptTime(tools: CDPSession): Promise<number> {
  const { metrics } = await tools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'ScriptDuration')!.value;
}

async function memory(tools: CDPSession): Promise<number> {
  await tools.send('HeapProfiler.collectGarbage');
  return (await tools.send('Runtime.getHeapUsage')).usedSize;
}
