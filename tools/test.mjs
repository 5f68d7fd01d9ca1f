// Everything that must hold: order, types, rules and screens, the server, and the main roads in a real browser.
import { bin, browser, build, install, NG, run } from './setup.mjs';

install();
const CHROMIUM = browser();

/** What each step took, in seconds; told also where one has failed. */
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
timed('build', build);
step('browser', bin('playwright'), ['test'], { CHROMIUM });
