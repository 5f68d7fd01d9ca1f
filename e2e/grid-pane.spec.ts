/*
 * Tests what the grid offers for one chosen vehicle: in a pane beside the list, by keyboard alone,
 * at tablet widths, and in a panel on a phone. Expected texts are worked out from the demo fleet
 * instead of being written down. Changes by colleagues are played with `server.push`, which the
 * open page has to follow without being loaded again.
 */
import type { Locator, Page } from '@playwright/test';
import { vehicleWith } from '../server/testing';
import { plainPlate, summary } from '../server/world';
import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import { expectAccessible } from './axe';
import { alertsOf, expect, fleet, live, NOW, phone, test } from './fixtures';

const card = (page: Page, plate: string) => page.locator('app-gridview-card', { hasText: plate });

/**
 * Builds a live message about one vehicle, with the change laid over its full record. It starts
 * from the record passed in, not from the last message: a new plate sent after `isTempSensor:
 * true` carries the old sensor value again.
 */
const change = (record: LiveVehicleRecord, change: Partial<LiveVehicleRecord>) => ({
  liveDatas: { [record.vin]: { ...record, ...change } },
  statusCount: null,
  alerts: null,
});

test('the chosen vehicle is shown beside the list, with its last days', async ({ page, server, signIn }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Grid view' }).click();
  const pane = page.locator('app-vehicle-pane');
  await expect(pane.locator('app-grid-card-website')).toContainText('1207');
  // `alertsOf` puts the newest first, so the first entry belongs to the top row. Cutting 11
  // characters removes the date: `2026-10-20 08:15:00` becomes `08:15:00`.
  await expect(pane.locator('app-day-alerts li').first()).toContainText(alertsOf('KHB 1207')[0].timeStamp.slice(11));
  // The distance is that of the day before, in metres, and is shown in kilometres with one
  // decimal: 12345 becomes 12.3.
  const { metres } = summary(vehicleWith('KHB 1207'), ['2026-10-19'], new Date(NOW));
  await expect(pane.locator('app-donut b')).toHaveText((metres / 1000).toFixed(1));

  await pane.getByText('Last 7 Days').click();
  await expect(pane.locator('app-week-odometer li')).toHaveCount(7);
  // Minutes are shown as whole hours, cut and not rounded: 179 gives `2 h`.
  await expect(pane.locator('app-schedule-maintenance')).toContainText(
    `${Math.trunc(Number(live('KHB 1207').preventiveMaintenance) / 60)} h`,
  );

  // The vehicle must have no maintenance planned, because the test adds it below and expects the
  // resulting hours.
  const unplanned = fleet.find(
    ({ preventiveMaintenance, status }) => preventiveMaintenance === undefined && status === 'Running',
  )!;
  const search = page.getByPlaceholder('Plate No');
  // The search brings the card into the list, wherever the vehicle stands in the fleet. Emptying
  // it afterwards must leave the pane on this vehicle.
  await search.fill(plainPlate(unplanned));
  await card(page, plainPlate(unplanned).split(' ')[1]).click();
  await search.fill('');
  await pane.getByRole('button', { name: 'Add', exact: true }).click();
  await expect(page.getByText('Maintenance added successfully.')).toBeVisible();
  await expect(pane.locator('app-schedule-maintenance')).toContainText('3000 h');

  const temperature = pane.getByRole('radiogroup').getByText('Temperature');
  await expect(temperature).toHaveCount(0);
  // The option was absent a moment ago. `click` waits until it appears, so this passes only if the
  // open pane takes up the new sensor from live data.
  server.push(change(unplanned, { isTempSensor: true }));
  await temperature.click();
  await expect(pane.locator('app-temprature-range svg')).toContainText('temp2');

  // a colleague changes the plate: an open screen must not go on with the old one, which another vehicle may get
  for (const [number, name] of ['Track History', 'Reports', 'Nearby', 'GeoFence'].entries()) {
    await pane.getByRole('button', { name, exact: true }).click();
    const plate = pane.locator('app-pane-screen app-plate').first();
    await expect(plate).toBeVisible();
    // Each round sends another plate, `NEW 9000` to `NEW 9003`, so a text left from the round
    // before cannot satisfy the check.
    server.push(change(unplanned, { plateNo: `NEW 900${number}` }));
    await expect(plate).toContainText(`900${number}`);
  }

  // a colleague deletes the vehicle: its open screen must not go on with another one
  await expect(pane.locator('app-rir-geofence')).toBeVisible();
  // Unlike the messages from `change`, this one lists all the vehicles that remain and gives a
  // matching total. The missing one has to count as deleted.
  const left = fleet.filter(vehicle => vehicle !== unplanned);
  server.push({
    liveDatas: Object.fromEntries(left.map(vehicle => [vehicle.vin, vehicle])),
    statusCount: { Total: left.length },
    alerts: null,
  });
  await expect(page.getByText('This vehicle was deleted')).toBeVisible();
  await expect(pane.locator('app-rir-geofence')).toHaveCount(0);
  // The pane falls back to the vehicle that it showed at the start, before any was chosen.
  await expect(pane.locator('app-grid-card-website')).toContainText('1207');
});

test("from the login to a vehicle's action without a mouse", async ({ page, server }) => {
  const { company, user, password } = server.logins[0];
  const { keyboard } = page;
  // Presses the key until the element has the focus, at most 30 times, and not at all if it has it
  // already. If the focus never gets there, the final check fails, so the loop cannot run forever.
  const reach = async (button: Locator, key = 'Tab') => {
    await button.waitFor();
    for (let i = 0; i < 30 && !(await button.evaluate(each => each === document.activeElement)); i++)
      await keyboard.press(key);
    await expect(button).toBeFocused();
  };
  await page.goto('/');
  await expect(page.getByLabel('Company ID')).toBeFocused();
  await keyboard.type(company);
  await keyboard.press('Tab');
  await keyboard.type(user);
  await keyboard.press('Tab');
  await keyboard.type(password);
  await keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeFocused();

  await reach(page.getByRole('button', { name: 'Grid view' }), 'Shift+Tab');
  await keyboard.press('Enter');
  const heading = page.getByRole('heading', { name: 'Grid view' });
  await expect(heading, 'past the menu').toBeFocused();
  // The focus starts on the heading, behind the menu, so the skip button is reached backwards.
  // Using it must lead to the heading again.
  await reach(page.getByRole('button', { name: 'Skip to the page' }), 'Shift+Tab');
  await keyboard.press('Enter');
  await expect(heading).toBeFocused();
  await reach(page.getByRole('button', { name: 'KHB 1207' }));
  await keyboard.press('PageDown');
  // Moving by a page must take the focus along and keep the focused card in sight.
  await expect(page.locator('app-vehicle-list :focus')).toBeInViewport();
  await keyboard.press('Home');
  await expect(page.getByRole('button', { name: 'KHB 1207' })).toBeFocused();
  // `i &&` leaves out the first card, which has the focus after `Home`. The index therefore equals
  // the number of steps down: for index 3, three presses lead from card 0 to card 3.
  const place = fleet.findIndex(({ status }, i) => i && status === 'Running');
  for (let i = 0; i < place; i++) await keyboard.press('ArrowDown');
  await keyboard.press('Enter');
  const plate = plainPlate(fleet[place]);
  const actions = page.getByRole('group', { name: plate });
  const history = actions.getByRole('button', { name: 'Track History' });
  await reach(actions.getByRole('button', { name: 'Live Track' }));
  // `Tab` leads into the group of actions, and the arrow keys move within it.
  await reach(history, 'ArrowRight');
  await keyboard.press('Enter');
  await reach(page.getByRole('combobox', { name: 'Period' }));
  await reach(actions.getByRole('button', { name: 'Close' }), 'Shift+Tab');
  await keyboard.press('Enter');
  // Closing a screen gives the focus back to the button that opened it.
  await expect(history).toBeFocused();
  await reach(actions.getByRole('button', { name: 'Immobilize' }), 'ArrowRight');
  await keyboard.press('Enter');
  await expect(page.locator('app-action-mode')).toContainText(plate.split(' ')[1]);
});

for (const width of [820, 1024, 1180])
  test(`all of it fits on a tablet, ${width} pixels wide`, async ({ page, signIn }) => {
    // The wider, the lower: 820 by 1146, 1024 by 942, 1180 by 786.
    await page.setViewportSize({ width, height: 1966 - width });
    await signIn(page);
    await page.getByRole('button', { name: 'Grid view' }).click();
    const pane = page.locator('app-vehicle-pane');
    // Waits for a real duration, since cards without their data could fit although the filled ones
    // do not.
    await expect(pane.locator('app-day-summary li').first()).toContainText(/\dh \d+m \d+s/);
    // Returns the texts of the cards in which some element passes the left or right edge, so a
    // failure names the card. Elements without width are skipped, and overflow at the top or
    // bottom is not looked at.
    const cut = () =>
      pane.locator('.card:not(app-vehicle-function)').evaluateAll(cards => {
        const isCut = (card: Element) => {
          const { left, right } = card.getBoundingClientRect();
          const parts = [...card.querySelectorAll('*')].map(part => part.getBoundingClientRect());
          return parts.some(part => part.width && (part.left < left || part.right > right));
        };
        return cards.filter(isCut).map(card => card.textContent);
      });
    expect(await cut()).toEqual([]);
  });

test.describe('on a phone', () => {
  // Without these permissions the page could not read the copied link back from the clipboard.
  test.use({ ...phone, permissions: ['clipboard-read', 'clipboard-write'] });

  test('a tap on a card offers what can be done with that vehicle', async ({ page, server, signIn }) => {
    await signIn(page);
    await page.getByRole('link', { name: 'Grid' }).click();
    const panel = page.locator('app-card-option-modal');
    await card(page, '1207').click();
    await expect(panel).toContainText('1207');
    // Going back closes the panel but stays on the grid, where the same card is tapped again.
    await page.goBack();
    await expect(panel).toHaveCount(0);

    await card(page, '1207').click();
    await expectAccessible(page);

    // `fleet[0]` is the vehicle of the open panel. The link copied next must hold the position
    // that has just arrived, not the one from when the panel was opened.
    server.push(change(fleet[0], { latitude: 24.5, longitude: 46.25, status: 'Idle' }));
    await expect(panel).toContainText('Idle');
    await panel.getByRole('button', { name: 'Link' }).click();
    await expect(page.getByText('Link copied')).toBeVisible();
    expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/\/maps\/place\/24\.5,46\.25$/);

    await panel.getByRole('button', { name: 'Immobilize' }).click();
    await expect(page.locator('app-action-mode')).toContainText('1207');
    await expect(panel).toHaveCount(0);
  });
});
