// What all commands need. This file may only import modules of Node.js: it runs before the packages are installed.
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

/** Runs a command in the project's folder. If it fails, this process ends, too. */
export function run(command, args = [], { env = {}, quiet = false, otherwise = '' } = {}) {
  const stdio = ['inherit', quiet ? 'ignore' : 'inherit', 'inherit'];
  const { status, error } = spawnSync(command, args, { stdio, env: { ...process.env, ...env } });
  if (error) stop(`${command} could not be started: ${error.message}`);
  if (status === 0) return;
  if (otherwise) stop(otherwise);
  process.exit(status ?? 1);
}

/** The path of a command that is installed with the project's packages. */
export const bin = name => `${root}node_modules/.bin/${name}`;

const NOTE = 'node_modules/.installed';
const lock = () => createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
/** Remembers for which lock file the packages were installed. */
export const note = () => writeFileSync(NOTE, lock());

/** Installs the packages, if the lock file has changed since the last time. */
export function install() {
  if (existsSync(NOTE) && readFileSync(NOTE, 'utf8') === lock()) return;
  console.log('Installing packages: a minute or two, the first time …');
  run('npm', ['ci', '--loglevel=error'], {
    otherwise: 'The packages could not be installed; npm says why above. This step needs the internet.',
  });
  note();
}

/** Writes the generated source files: text tables, icons and drawings of vehicles. */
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
  // Angular's list of licences leaves out the icons, because they are no code.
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

/** The browser for tests and measurements: the one on this machine, or else Debian's package. */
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
