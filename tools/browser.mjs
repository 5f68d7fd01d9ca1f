// Finds the browser for tests and measurements. CHROMIUM names another one.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';

/** The path of a command, if this machine has it. */
export const commandPath = name => spawnSync('which', [name], { encoding: 'utf8' }).stdout?.trim();

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

/** The path of Chromium or Chrome; undefined if there is none. */
export const findBrowser = () =>
  process.env.CHROMIUM || NAMES.map(commandPath).find(Boolean) || (existsSync(MAC) ? MAC : undefined);
