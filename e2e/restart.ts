/*
 * Puts a browser into the state that a login leaves behind, without using the login form. It logs
 * in over HTTP, lets the app's own keepLogin work out the values to store, and writes them into
 * the page's storage together with the password, which goes through the app's own vault code.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import ts from 'typescript';
import type { Account } from '../server/records/accounts';
import type { LoginReply } from '../src/app/interfaces/login';
import { keepLogin, SETTINGS_OF_A_LOGIN } from '../src/app/services/sessions/login-copies';

const source = readFileSync(new URL('../src/app/services/platform/browser-vault.ts', import.meta.url), 'utf8');
/**
 * The vault's code is pasted into a function in the page, where types and export are not allowed,
 * so both are removed. For the same reason that file must not import anything.
 */
const vault = ts.transpile(source, { target: ts.ScriptTarget.ES2022 }).replace(/^export /gm, '');

/** The values that the app stores in the browser after a login. */
function copiesOf(reply: LoginReply): Record<string, string> {
  // Node gets a small localStorage backed by this map. It has to be in place before keepLogin
  // runs, which writes there as it would in a browser.
  const kept = new Map<string, string>();
  const localStorage = {
    getItem: (key: string) => kept.get(key),
    setItem: (key: string, text: string) => kept.set(key, text),
    removeItem: (key: string) => kept.delete(key),
  };
  Object.assign(globalThis, { localStorage, window: { localStorage } });
  keepLogin(reply, SETTINGS_OF_A_LOGIN);
  return Object.fromEntries(kept);
}

/** Prepares a browser like a phone whose app is started again: the next page signs in by itself. */
export async function remember(page: Page, { company, user, password }: Account, lang: string) {
  const request = page.context().request;
  const login = { data: { corpid: company, username: user, password } };
  const reply = await (await request.post('/fleettracking/login/company', login)).json();
  const inputs = JSON.stringify(reply[0].staticIODatas);
  const copies = { ...copiesOf(reply), staticIOData: inputs, corpId: company, userName: user, login: 'true' };
  const secret = JSON.stringify({ value: JSON.stringify({ company, user, password }) });
  // Storage belongs to an origin, so a page of the app's own address must be open first. This one
  // is plain data and doesn't start the app.
  await page.goto('/settings.json');
  await page.evaluate(`(async () => {
    ${vault}
    Object.assign(localStorage, ${JSON.stringify(copies)});
    sessionStorage['language'] = '${lang}';
    await browserVault.set('password', ${JSON.stringify(secret)});
  })()`);
}
