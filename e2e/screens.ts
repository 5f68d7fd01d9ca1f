import { readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import ts from 'typescript';
import type { Screen } from '../src/app/services/screens';

/** The app's own list of its screens, read without the app: they load when they are opened. */
function read(file: string): Screen[] {
  const code = ts.transpile(readFileSync(file, 'utf8'), { module: ts.ModuleKind.CommonJS });
  const list: { screens: Screen[] } = { screens: [] };
  const nothing = { app: {} };
  const load = (name: string) =>
    name.endsWith('/screens') ? { screens: read(resolve(dirname(file), `${name}.ts`)) } : nothing;
  new Function('require', 'exports', code)(load, list);
  return list.screens;
}

/** Those that have an address. */
export const screens = read(fileURLToPath(new URL('../src/app/screens.ts', import.meta.url))).filter(
  screen => screen.path,
) as (Screen & { path: string })[];

/** What stands for the parameters of an address. */
const VALUES: Record<string, string> = { ':vin': 'null', ':plateNo': 'null', ':pagecomp': 'null' };
export const addressOf = ({ path, params = '' }: Screen) =>
  `/${[
    path,
    ...params
      .split('/')
      .filter(Boolean)
      .map(name => VALUES[name] ?? 'All'),
  ].join('/')}`;
