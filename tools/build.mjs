import { existsSync, readFileSync } from 'node:fs';
import { build, install, stop } from './setup.mjs';

const SETTINGS = 'settings.json';

install();
if (existsSync(SETTINGS))
  try {
    JSON.parse(readFileSync(SETTINGS, 'utf8'));
  } catch (error) {
    stop(`${SETTINGS} can't be read: ${error.message}`);
  }
build();
console.log('The app is in dist/.');
if (!existsSync(SETTINGS))
  console.warn(`There is no ${SETTINGS}, so this app finds no tracking server: README.md tells what to write into it.`);
