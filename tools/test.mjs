// Everything that must hold: order, types, rules and screens, the server, and the main roads in a real browser.
import { bin, browser, build, install, NG, run } from './setup.mjs';

install();
const CHROMIUM = browser();
const step = (name, command, args, env) => {
  console.log(`\n— ${name}`);
  run(command, args, { env });
};

step('texts', 'node', ['tools/texts.mjs', '--check']);
run('node', ['tools/icons.mjs']);
step('format', bin('prettier'), ['--check', '--log-level=warn', '.']);
step('lint', bin('eslint'), ['.']);
step('imports', bin('depcruise'), ['src', 'server', '--output-type', 'err']);
step('types', bin('tsc'), ['--noEmit', '-p', 'tsconfig.json']);
step('server', bin('vitest'), ['run', '--config', 'server/vitest.config.ts']);
step('screens and rules', bin('ng'), ['test', '--progress=false'], NG);
console.log();
build();
step('browser', bin('playwright'), ['test'], { CHROMIUM });
