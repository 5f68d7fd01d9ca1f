import type { Page } from '@playwright/test';
import { createServer, type TrackingServer } from '../server/app';
import { type Row, settled, signIn, stopwatch, workOf } from './browser';

/**
 * Opens the forms for one and for many vehicles. The time until the list appears is not measured here: a browser under
 * observation reads its megabytes twice. To change ten times as many vehicles may take ten times as long.
 */
export async function measure(page: Page, server: TrackingServer): Promise<Row[]> {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const editor = page.locator('app-adv-manage-vehicle');
  const rows: Row[] = [];
  const watch = stopwatch(page, rows, 'list of 5,000 to manage: ');
  /** Measures what the page does to change all vehicles. */
  const change = async () => {
    await editor.getByRole('treeitem', { name: 'Select all' }).click();
    await editor.getByLabel('Vehicle height').fill('3');
    return workOf(page, async () => {
      await editor.getByRole('button', { name: /^Save/ }).click(); // it also says for how many
      await editor.waitFor({ state: 'detached' });
    });
  };

  await signIn(page, server);
  await settled(page);
  await press('Manage');
  // a row with a vehicle, and not the one that says that there is none yet
  await page.locator('tbody app-plate').first().click();
  await settled(page);
  await watch('editing one', async () => {
    await press('Edit');
    await editor.getByRole('button', { name: 'Save' }).waitFor();
  });
  await press('Close');
  await editor.waitFor({ state: 'detached' });
  await settled(page); // the list is loaded again
  await watch('editing many', async () => {
    await press('Multi-edit');
    await editor.getByRole('treeitem', { name: 'Select all' }).waitFor();
  });
  const all = await change();

  const small = await createServer({ fleetSize: 500, client: process.env['CLIENT'] });
  try {
    await signIn(page, small);
    await press('Manage');
    await press('Multi-edit');
    await settled(page); // the form saves nothing before its groups have loaded
    const few = await change();
    return [
      ...rows,
      { what: 'changing 5,000 vehicles, longest task', value: all.longest, limit: 50, unit: 'ms' },
      { what: 'changing 5,000 vehicles, against 500', value: all.script / few.script, limit: 10 },
    ];
  } finally {
    await small.close();
  }
}
