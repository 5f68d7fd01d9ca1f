// Runs all checks: texts, formats, lint, imports, types, unit tests, the server's tests, and tests in a real browser.
import { bin, browser, build, install, NG, run } from './setup.mjs';

await install();
const CHROMIUM = browser();

/** The time of each step in seconds. It is also printed if a step fails. */
const took = {};
process.on('exit', () => {
  console.log();
  for (const [name, seconds] of Object.entries(took))
    console.log(name.padEnd(20), `${seconds.toFixed()} s`.padStart(6));
});
const timed = (name, act) => {
  console.log(`\n— ${name}`);
  const start = performance.now();
  act();
  took[name] = (performance.now() - start) / 1000;
};
const step = (name, command, args, env) => timed(name, () => run(command, args, { env }));

step('texts', 'node', ['tools/texts.mjs', '--check']);
step('icons', 'node', ['tools/icons.mjs']);
step('format', bin('prettier'), ['--check', '--log-level=warn', '.']);
step('lint', bin('eslint'), ['.']);
step('imports', bin('depcruise'), ['src', 'server', '--output-type', 'err']);
step('types', 'npm', ['run', '--silent', 'types']);
step('server', bin('vitest'), ['run', '--config', 'server/vitest.config.ts']);
step('screens and rules', bin('ng'), ['test', '--progress=false'], NG);
timed('build', () => build({ waits: true }));
step('browser', bin('playwright'), ['test'], { CHROMIUM });
