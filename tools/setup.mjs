// What both commands need before they can run. Only Node's own modules here: nothing may be installed yet.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('../', import.meta.url));
process.chdir(root);

export function stop(message) {
  console.error(`\n${message}`);
  process.exit(1);
}

/** Runs a command in the project's folder; its failure ends ours. */
export function run(command, args = [], env = {}) {
  const { status, error } = spawnSync(command, args, { stdio: 'inherit', env: { ...process.env, ...env } });
  if (error) stop(`${command} could not be started: ${error.message}`);
  if (status) process.exit(status);
}

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19))
  stop(`This needs Node 20.19 or newer; this is ${process.versions.node}.`);

/** Installs what the lock file says, once for each version of it. */
export function install() {
  const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  const note = 'node_modules/.installed';
  if (existsSync(note) && readFileSync(note, 'utf8') === lock) return;
  console.log('Installing packages …');
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  writeFileSync(note, lock);
}

const found = name => spawnSync('which', [name], { encoding: 'utf8' }).stdout?.trim();
const anyBrowser = () =>
  process.env.CHROMIUM ||
  ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'].map(found).find(Boolean);

/** A browser for the tests: the machine's own, else Debian's package. */
export function browser() {
  if (!anyBrowser() && process.getuid?.() === 0 && found('apt-get')) {
    console.log('Installing Chromium for the browser tests …');
    spawnSync('apt-get', ['update', '-q'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', '-q', 'chromium'], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  }
  return (
    anyBrowser() ||
    stop(
      'The browser tests need Chromium or Chrome. Install one (on Debian: apt-get install chromium), or name it: CHROMIUM=/path/to/chrome npm test',
    )
  );
}

/** The tools that the project installed itself. */
export const bin = name => `${root}node_modules/.bin/${name}`;

export function build() {
  run('node', ['tools/texts.mjs']);
  run('node', ['tools/icons.mjs']);
  run(bin('ng'), ['build', '--progress=false'], { NG_CLI_ANALYTICS: 'false' });
}
