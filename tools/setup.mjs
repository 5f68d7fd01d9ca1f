// What every command does before its own work. Only Node's own modules here: nothing may be installed yet.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { appendFileSync, existsSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('../', import.meta.url));
process.chdir(root);

export function stop(message) {
  console.error(`\n${message}`);
  process.exit(1);
}

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19))
  stop(`This needs Node 20.19 or newer, and this is ${process.versions.node}.`);

/** Runs a command in the project's folder; its failure ends ours. */
export function run(command, args = [], { env = {}, quiet = false, otherwise = '' } = {}) {
  const stdio = ['inherit', quiet ? 'ignore' : 'inherit', 'inherit'];
  const { status, error } = spawnSync(command, args, { stdio, env: { ...process.env, ...env } });
  if (error) stop(`${command} could not be started: ${error.message}`);
  if (status === 0) return;
  if (otherwise) stop(otherwise);
  process.exit(status ?? 1);
}

/** The tools that the project installed itself. */
export const bin = name => `${root}node_modules/.bin/${name}`;

const NOTE = 'node_modules/.installed';
const lock = () => createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
/** Notes which lock file the packages are from. */
export const note = () => writeFileSync(NOTE, lock());

/** Installs what the lock file says, once for each version of it. */
export function install() {
  if (existsSync(NOTE) && readFileSync(NOTE, 'utf8') === lock()) return;
  console.log('Installing packages: a minute or two, the first time …');
  run('npm', ['ci', '--loglevel=error'], {
    otherwise: 'The packages could not be installed; npm says why above. This step needs the internet.',
  });
  note();
}

/** Writes what the app's sources leave to tools: the text tables, icons and vehicle drawings. */
export function generate() {
  run('node', ['tools/texts.mjs']);
  run('node', ['tools/icons.mjs']);
}

export const NG = { NG_CLI_ANALYTICS: 'false' };

/** Builds the client into `dist`. */
export function build() {
  console.log('Building the app: half a minute …');
  generate();
  run(bin('ng'), ['build', '--progress=false', '--stats-json'], { env: NG, quiet: true });
  run('node', ['tools/join.mjs']);
  // Angular's list leaves the icons out: they are no code.
  const licence = readFileSync('node_modules/@phosphor-icons/core/LICENSE', 'utf8').trim();
  const end = '-'.repeat(80);
  appendFileSync(
    'dist/3rdpartylicenses.txt',
    `Package: @phosphor-icons/core\nLicense: "MIT"\n\n${licence}\n\n${end}\n`,
  );
}

const found = name => spawnSync('which', [name], { encoding: 'utf8' }).stdout?.trim();
const MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';
const anyBrowser = () =>
  process.env.CHROMIUM ||
  ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'].map(found).find(Boolean) ||
  (existsSync(MAC) && MAC);

/** A browser for tests and measurements: the machine's own, else Debian's package. */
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
