/*
 * Signs in as a support engineer and uses three tools on one device: its raw frames, the diagnosis
 * of its vehicle, and the search for its record. The expected values come from the test data of a
 * single vehicle, so the frames, the voltage and the found record must all agree with it. The
 * device's number leads from one tool to the next.
 */
import { expectAccessible } from './axe';
import { expect, live, test } from './fixtures';

const { batteryvoltage, imeiNo: DEVICE = '', timeStamp } = live('KHB 1207');

test('support reads what a device has sent, checks its vehicle, and finds its record', async ({ page, signIn }) => {
  await signIn(page, { user: 'support.engineer' });
  const frames = page.getByRole('region', { name: 'Frames' });
  await page.getByRole('combobox', { name: 'IMEI' }).click();
  await page.getByRole('combobox', { name: 'Search' }).fill(DEVICE);
  await expectAccessible(page);
  await page.getByRole('option', { name: DEVICE }).click();
  await page.getByRole('button', { name: 'Show', exact: true }).click();
  await expect(frames.locator('code').first()).toContainText(`${DEVICE},$GPRMC`);
  await expectAccessible(page);
  await page.getByRole('button', { name: 'To the end' }).click();
  await expect(frames.getByText(timeStamp)).toBeVisible();
  // Even after the jump to the end, fewer than 100 frames may be in the page, so a long list can't
  // be drawn in full.
  expect(await frames.locator('code').count()).toBeLessThan(100);
  // The wait starts before the click and is awaited after it; started later, it could miss the
  // download.
  const file = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Excel' }).click();
  expect((await file).suggestedFilename()).toBe(`IMEI NO- ${DEVICE}.xlsx`);
  await page.getByRole('button', { name: 'Yesterday' }).click();
  await page.getByRole('button', { name: 'Show', exact: true }).click();
  // The text matches any time from 00:00 to 00:09, so the first frame in view must be from the
  // start of that day, although the previous day was left at its end.
  await expect(frames.locator('time').first(), 'another day begins at its top').toContainText('2026-10-19 00:0');

  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'User diagnosis' }).click();
  await page.getByRole('button', { name: 'Select a vehicle' }).click();
  await page.getByRole('combobox', { name: 'Plate No' }).fill('KHB 1207');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Diagnose' }).click();
  await expect(page.getByText(`${batteryvoltage} V`)).toBeVisible();
  await page.getByRole('radio', { name: 'Alarm Diagnosis' }).check();
  await page.getByRole('button', { name: 'Diagnose' }).click();
  await expect(page.getByText('Your Watch Mode is Off')).toBeVisible();
  await expect(page.getByText('Testing Alarm Sent !')).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('link', { name: 'Search a device by its IMEI' }).click();
  // Leaves out the first four digits, so the search must find a device by a part of its number.
  await page.getByRole('searchbox').fill(DEVICE.slice(4));
  await page.getByRole('button', { name: DEVICE }).click();
  await expect(page.locator('app-found-records')).toContainText('KHB 1207');
  // Without its first letter, the word matches both "Password" and "password". The check above
  // must come first, since an element that is still empty would pass this one.
  await expect(page.locator('app-found-records')).not.toContainText('assword');
  await expectAccessible(page);
});
