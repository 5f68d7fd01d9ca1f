import { expectAccessible } from './axe';
import { expect, odd, phone, test } from './fixtures';

test('a zone is drawn, gets a vehicle, and goes once that has left it', async ({ page, server, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Manage' }).click();
  await page.getByRole('tab', { name: 'Geofence' }).click();
  await page.getByRole('button', { name: 'New zone' }).click();
  const editor = page.locator('app-geofence-model');
  await editor.getByLabel('Zone name').fill(odd('Yard 7'));
  await editor.getByText('Freeform', { exact: true }).click();
  await editor.getByText('Restricted').click();
  const map = editor.locator('app-map');
  for (const [x, y] of [
    [300, 300],
    [600, 260],
    [640, 560],
  ])
    await map.click({ position: { x, y } });
  // the last point is set with the keyboard
  const ground = map.getByRole('application');
  for (const key of ['ArrowDown', 'Enter', 'Enter']) await ground.press(key);
  await expect(editor.getByText('Tap corner after corner'), 'the area is finished').toBeHidden();
  await expectAccessible(page);
  await editor.getByRole('button', { name: 'Save' }).click();
  await expect(editor).toBeHidden();
  const { body } = server.requests.findLast(({ path }) => path.endsWith('/addGeoFence'))!;
  expect(JSON.parse((body as { latLng: string }).latLng)).toHaveLength(4);

  const zone = page.getByRole('listitem').filter({ hasText: odd('Yard 7') });
  await page.getByPlaceholder('Zone name').fill('yard');
  await zone.getByText('Yard 7').click();
  await page.getByText('Others').click();
  await page.getByRole('button', { name: 'Associate' }).first().click();
  await expect(zone.getByRole('button', { name: /vehicle/ })).toHaveText('1');
  await zone.getByRole('button', { name: /vehicle/ }).click();
  const vehicles = page.locator('app-geofence-list-model');
  await vehicles.getByRole('button', { name: 'Remove' }).click();
  await expect(vehicles).toContainText('No vehicles associated');
  await expect(vehicles.getByRole('heading', { name: 'Vehicles' })).toBeFocused();
  await vehicles.getByRole('button', { name: 'Close' }).click();
  await zone.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await expect(page.getByText('Your zone deleted successfully')).toBeVisible();
  await expect(zone).toBeHidden();
});

test.describe('on a phone', () => {
  test.use(phone);
  test('a vehicle is linked to two zones at once', async ({ page, server, signIn }) => {
    await signIn(page);
    await page.goto('/#/geofence/vin/null');
    await page.getByRole('option').first().click();
    const zone = (name: string) => page.getByRole('listitem').filter({ hasText: name });
    await expect(zone('Riyadh North').getByRole('button', { name: 'Remove' })).toBeVisible();
    await expectAccessible(page);
    await zone('Embassy Row').getByText('Embassy Row').click();
    await expect(page.getByText('press + icon to associate')).toBeVisible();
    // a long press of a finger
    await zone('Embassy Row').dispatchEvent('pointerdown', { button: 0 });
    await page.clock.runFor(600);
    await zone('Embassy Row').dispatchEvent('pointerup');
    await zone('Dry Port').getByRole('checkbox').check();
    await page.getByRole('button', { name: 'Associate', exact: true }).click();
    await expect(zone('Embassy Row').getByRole('button', { name: 'Remove' })).toBeVisible();
    const { body } = server.requests.findLast(({ path }) => path.endsWith('/associate'))!;
    expect(body).toMatchObject({ geoIds: [22, 21], operation: 'association' });
  });
});
