/*
 * Shows the app on Google's map without a request to Google. The settings and the login are
 * altered on their way to the page, so that it loads the map script from this test's server
 * address, where a route answers with the transpiled fake. All routes have to stand before
 * `signIn` opens the app.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import ts from 'typescript';
import { expect, test } from './fixtures';

const source = readFileSync(new URL('../src/app/services/map/testing/google-maps.ts', import.meta.url), 'utf8');
/**
 * The result runs as a classic script inside a block, where `export` would be a syntax error.
 */
const platform = ts.transpile(source, { target: ts.ScriptTarget.ES2022 }).replace(/^export /gm, '');

/**
 * The request still goes to the server; only the JSON body of its answer is replaced.
 */
const change = (page: Page, path: string, by: (answer: any) => unknown) =>
  page.route(path, async route => {
    const response = await route.fetch();
    await route.fulfill({ response, json: by(await response.json()) });
  });

test('a vehicle is found on Google’s map', async ({ page, server, signIn }) => {
  await change(page, '**/settings.json', settings => ({ ...settings, googleMaps: server.url }));
  // `applicationSettings` is JSON within JSON, so it is parsed, extended and turned into a string
  // again.
  await change(page, '**/login/company', ([counts, login]) => {
    const applicationSettings = JSON.stringify({ ...JSON.parse(login.applicationSettings), GoogleMapKey: 'demo' });
    return [counts, { ...login, mapview: 'GoogleMap', applicationSettings }];
  });
  await page.route('**/maps/api/js?key=demo', route =>
    route.fulfill({ contentType: 'text/javascript', body: `{${platform}; fakeGoogleMaps();}` }),
  );
  await signIn(page);
  await page.getByRole('button', { name: 'Map view' }).click();
  const map = page.getByRole('application', { name: 'Map' });
  await page.getByPlaceholder('Plate No').fill('zul5178');
  await expect(map.getByRole('img')).toHaveCount(1); // the other markers have disappeared
  await map.getByRole('img').click();
  await expect(map).toContainText('ZUL 5178');
  await page.getByRole('button', { name: 'Satellite' }).click();
  await page.getByRole('button', { name: 'Zoom in' }).click();
});
