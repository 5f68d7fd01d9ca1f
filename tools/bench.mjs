// Prints how fast the built app is, each figure beside its limit. Names of measurements choose some of them.
import { bin, browser, build, install, run } from './setup.mjs';

install();
const CHROMIUM = browser();
build();
run(bin('tsx'), ['bench/main.ts', ...process.argv.slice(2)], { env: { CHROMIUM } });
