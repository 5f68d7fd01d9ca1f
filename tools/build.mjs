import { existsSync, readFileSync } from 'node:fs';
import { build, install, stop } from './setup.mjs';

const SETTINGS = 'settings.json';

function read() {
  try {
    // some editors begin a file with a mark that is no JSON; browsers pass over it
    return JSON.parse(readFileSync(SETTINGS, 'utf8').replace(/^\uFEFF/, ''));
  } catch (error) {
    return stop(`${SETTINGS} can't be read: ${error.message}`);
  }
}

/**
 * Ends the build if the app could not start with these settings, or does not know one of them. Returns what else the
 * operator should know.
 */
async function check(settings) {
  const { register } = await import('tsx/esm/api');
  register();
  const { settingsFaults, settingsHints } = await import('./settings-faults.ts');
  const faults = settingsFaults(settings);
  if (faults.length)
    stop(`${SETTINGS} needs a change; src/environments/settings.ts explains each entry.\n\n${faults.join('\n')}`);
  return settingsHints(settings).map(hint => `${SETTINGS}: ${hint}.`);
}

await install();
const hints = existsSync(SETTINGS)
  ? await check(read())
  : [`There is no ${SETTINGS}, so this app finds no tracking server: README.md tells what to write into it.`];
build();
console.log('The app is in dist/.');
for (const hint of hints) console.warn(hint);
