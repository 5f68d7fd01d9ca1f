// What all commands need. This file may only import modules of Node.js: it runs before the packages are installed.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { appendFileSync, existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { commandPath, findBrowser } from './browser.mjs';

const root = fileURLToPath(new URL('../', import.meta.url));
process.chdir(root);

export function stop(message) {
  console.error(`\n${message}`);
  process.exit(1);
}

const [major, minor] = process.versions.node.split('.').map(Number);
const isLate20 = major === 20 && minor >= 19;
if (!isLate20 && (major < 22 || (major === 22 && minor < 12)))
  stop(`This needs Node 20 (from 20.19 on), or 22.12 and newer. This is ${process.versions.node}.`);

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

const BUSY = '.angular/busy';
const LONGEST_MS = 15 * 60_000;
/** A process by its number and, on Linux, its start: in a container, later ones get the same number. */
function named(pid) {
  process.kill(pid, 0); // throws if there is none
  const stat = `/proc/${pid}/stat`;
  const [, start = ''] = existsSync(stat) ? /.*\)(?: \S+){19} (\d+)/s.exec(readFileSync(stat, 'utf8')) : [];
  return `${pid} ${start}`;
}
function isBusy() {
  try {
    const other = readFileSync(BUSY, 'utf8');
    return Date.now() - statSync(BUSY).mtimeMs < LONGEST_MS && named(Number.parseInt(other, 10)) === other;
  } catch {
    return false; // it has finished, or was ended
  }
}
/** Makes sure that no other command installs or builds here: the two would delete each other's files. */
function claim(waits = false) {
  if (isBusy()) {
    if (!waits) stop('Another command installs or builds in this folder. Wait until it has finished, and try again.');
    console.log('Waiting for another command that builds in this folder …');
    while (isBusy()) Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 1000);
  }
  mkdirSync('.angular', { recursive: true });
  writeFileSync(BUSY, named(process.pid));
}
const release = () => rmSync(BUSY, { force: true });

/** Installs the packages, if the lock file has changed since the last time. */
export async function install() {
  if (existsSync(NOTE) && readFileSync(NOTE, 'utf8') === lock()) return;
  claim();
  console.log('Installing packages: a minute or two, the first time …');
  const npm = spawn('npm', ['ci', '--loglevel=error'], { stdio: 'inherit' });
  // npm goes on after Ctrl+C, and would be in the way of the next start
  const end = () => npm.kill('SIGKILL');
  const signals = ['SIGINT', 'SIGTERM', 'SIGHUP'];
  for (const signal of signals) process.on(signal, end);
  const [status] = await once(npm, 'exit');
  for (const signal of signals) process.off(signal, end);
  release();
  if (npm.killed) process.exit(130);
  if (status) stop('The packages could not be installed; npm says why above. This step needs the internet.');
  note();
}

/** Writes the generated source files: text tables, icons and drawings of vehicles. */
export function generate() {
  run('node', ['tools/texts.mjs']);
  run('node', ['tools/icons.mjs']);
}

export const NG = { NG_CLI_ANALYTICS: 'false' };

/** Builds the client into `dist`. If another command does so just now, `waits` for it, or ends this process. */
export function build({ waits = false } = {}) {
  claim(waits);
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
  release();
}

/** The browser for tests and measurements: the one on this machine, or else Debian's package. */
export function browser() {
  if (!findBrowser() && process.getuid?.() === 0 && commandPath('apt-get')) {
    console.log('Installing Chromium for the browser tests …');
    spawnSync('apt-get', ['update', '-q'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', '-q', 'chromium'], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  }
  return (
    findBrowser() ||
    stop(
      'The browser tests need Chromium or Chrome. Install one (on Debian: apt-get install chromium), or name it: CHROMIUM=/path/to/chrome npm test',
    )
  );
}
