// Measures how fast the built app is, and prints each value beside its limit. `npm run bench live map` only measures
// these two parts.
import { bin, browser, build, install, run } from './setup.mjs';

await install();
const chromium = browser();
build();
console.log('Measuring: everything takes some minutes …');
run(bin('tsx'), ['bench/main.ts', ...process.argv.slice(2)], { env: { CHROMIUM: chromium } });
