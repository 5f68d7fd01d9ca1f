import type { Page } from '@playwright/test';
import type { TrackingServer } from '../server/app';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import { liveFeed, median, memory, type Row, signIn, workOf } from './browser';

const HOUR = 3600 / 10;
const HOURS = 8;
const GLIDES = 5;

/**
 * Follows a vehicle for eight hours, with a report every ten seconds. Time and memory must not grow with the length of
 * its way.
 */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  await page.clock.install();
  const push = await liveFeed(page, server);
  const vehicle = await openLiveTrack(page, server);

  const report = async (turn: number) => {
    const latitude = vehicle.latitude! + 0.002 * Math.sin(turn / 40) + turn / 1e6;
    const longitude = vehicle.longitude! + 0.002 * Math.cos(turn / 40);
    const liveDatas = { [vehicle.vin]: { ...vehicle, latitude, longitude, operatorName: `turn ${turn}.` } };
    await push({ liveDatas, statusCount: null, alerts: null }, `turn ${turn}.`);
  };
  /**
   * The time of all scripts while the marker moves to the next place, with a picture for each refresh of the screen.
   */
  const glide = async (from: number) => {
    const times: number[] = [];
    for (let turn = from; turn < from + GLIDES; turn++) {
      await report(turn);
      times.push((await workOf(page, () => page.clock.runFor(10_000))).script);
    }
    return median(times);
  };

  await glide(0); // the first movements are slower, until the browser has compiled the code
  const first = await glide(GLIDES);
  let afterAnHour = 0;
  for (let turn = 2 * GLIDES; turn < HOURS * HOUR; turn++) {
    await report(turn);
    await page.clock.fastForward(10_000);
    if (turn === HOUR) afterAnHour = await memory(page);
  }
  const atTheEnd = await memory(page);
  const last = await glide(HOURS * HOUR);
  return [
    { what: 'following for 8 hours: the last glides, against the first', value: last / first, limit: 2 },
    { what: 'following for 8 hours: memory, against the first hour', value: atTheEnd / afterAnHour, limit: 1.1 },
  ];
}

async function openLiveTrack(page: Page, server: TrackingServer): Promise<LiveVehicleRecord> {
  const fleet = page.waitForResponse(/Dashboarddata/).then(reply => reply.json());
  await page.setViewportSize({ width: 800, height: 500 });
  await signIn(page, server);
  const vehicles = Object.values<LiveVehicleRecord>((await fleet).liveDatas);
  await page.getByRole('button', { name: 'Grid view' }).click();
  await page.locator('app-gridview-card').first().click();
  await page.evaluate(() => (location.hash = '/livetrack'));
  await page.locator('app-vtslivetrack canvas').first().waitFor();
  const { vin } = await page.evaluate(() => JSON.parse(localStorage.getItem('selectedVin')!));
  return vehicles.find(vehicle => vehicle.vin === vin)!;
}
