// How fast the built app is, each figure beside its limit. `npm run bench live map` measures only these.
import { bin, browser, build, install, run } from './setup.mjs';

install();
const chromium = browser();
build();
console.log('Measuring: everything takes some minutes …');
run(bin('tsx'), ['bench/main.ts', ...process.argv.slice(2)], { env: { CHROMIUM: chromium } });
