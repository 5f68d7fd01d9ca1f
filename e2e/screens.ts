import { readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import ts from 'typescript';
import type { Screen } from '../src/app/services/screens';

/** Reads the app's list of screens from its source: the modules themselves would need Angular. */
function read(file: string): Screen[] {
  const code = ts.transpile(readFileSync(file, 'utf8'), { module: ts.ModuleKind.CommonJS });
  const list: { screens: Screen[] } = { screens: [] };
  const nothing = { app: {} };
  const load = (name: string) =>
    name.endsWith('/screens') ? { screens: read(resolve(dirname(file), `${name}.ts`)) } : nothing;
  new Function('require', 'exports', code)(load, list);
  return list.screens;
}

/** The screens that have an address. */
export const screens = read(fileURLToPath(new URL('../src/app/screens.ts', import.meta.url))).filter(
  screen => screen.path,
) as (Screen & { path: string })[];

/** Values for the parameters of addresses. */
const VALUES: Record<string, string> = { ':vin': 'null', ':plateNo': 'null', ':pagecomp': 'null' };
export const addressOf = ({ path, params = '' }: Screen) =>
  `/${[
    path,
    ...params
      .split('/')
      .filter(Boolean)
      .map(name => VALUES[name] ?? 'All'),
  ].join('/')}`;
