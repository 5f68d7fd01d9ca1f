// Joins the many small scripts of the built app into one script for each step that all users go through, and names the
// first of them in index.html. Otherwise each would be a request of its own, and most would only be requested when the
// one before has loaded. Angular's own switch for this, NG_BUILD_OPTIMIZE_CHUNKS, leaves 79 requests until the login
// page, and not 19, and makes them 32 kB larger.
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { rolldown, VERSION } from 'rolldown';
import { stop } from './setup.mjs';

const angulars = createRequire(import.meta.url)('@angular/build/package.json').dependencies.rolldown;
if (VERSION !== angulars)
  stop(`Angular's build uses rolldown ${angulars}: npm install --save-dev --save-exact rolldown@${angulars}`);

/**
 * The steps in the order in which they are needed, with their source files. A script that an earlier step has already
 * is not added again.
 */
const STEPS = {
  first: ['src/main.ts'],
  start: ['src/start.ts'],
  login: ['src/app/tabs-login/tabs-login.page.ts', 'src/app/login/login.page.ts'],
  overlays: ['src/app/services/ionic-overlays.ts'],
  'parents-login': ['src/app/parent-app/student-login/student-login.component.ts'],
  page: [], // what fleets and parents share behind their logins
  inside: [
    'src/app/signed-in.ts',
    'src/app/menu/menu-drawer.ts',
    'src/app/menu/menu-column.ts',
    'src/app/tabs/tabs.page.ts',
  ],
  dashboard: ['src/app/dashboard/dashboard.page.ts'],
  parents: [
    'src/app/parent-app/student-dashboard/student-dashboard.page.ts',
    'src/app/parent-app/parent-tab/parent-tab.page.ts',
  ],
};
/** These scripts are requested together with the page. */
const AHEAD = ['first', 'start', 'login'];

const at = name => new URL(`../dist/${name}`, import.meta.url);
const read = name => readFileSync(at(name), 'utf8');
const { outputs } = JSON.parse(read('stats.json'));
const scripts = Object.fromEntries(Object.entries(outputs).map(([file, { entryPoint }]) => [entryPoint, file]));

/** A script with all others that it needs. */
function withImports(file, found = new Set()) {
  if (found.has(file)) return found;
  found.add(file);
  for (const { path, kind } of outputs[file].imports) if (kind === 'import-statement') withImports(path, found);
  return found;
}
const filesOf = step => STEPS[step].flatMap(source => [...withImports(scripts[source])]);

const ofFleets = new Set([...filesOf('inside'), ...filesOf('dashboard')]);
const shared = filesOf('parents').filter(file => ofFleets.has(file));
const steps = new Map(); // script: its step
for (const step of Object.keys(STEPS))
  for (const file of step === 'page' ? shared : filesOf(step)) if (!steps.has(file)) steps.set(file, step);
const main = scripts['src/main.ts'];
steps.delete(main);

const joined = new Set();
const bundle = await rolldown({
  input: main,
  preserveEntrySignatures: false, // no other file imports from these scripts
  plugins: [
    {
      name: 'built-scripts',
      resolveId: source => {
        const file = source.replace('./', '');
        return outputs[file] ? file : { id: source, external: true };
      },
      load: file => {
        joined.add(file);
        return read(file);
      },
    },
  ],
});
const { output } = await bundle.generate({
  minify: { mangle: false, compress: false },
  hashCharacters: 'hex',
  entryFileNames: 'main-[hash:8].js',
  chunkFileNames: ({ name }) => `${name.replace(/-[A-Z0-9]{8}$/, '')}-[hash:8].js`,
  codeSplitting: {
    includeDependenciesRecursively: false,
    groups: Object.keys(STEPS).map(step => ({ name: step, test: file => steps.get(file) === step })),
  },
});
await bundle.close();

rmSync(at('stats.json'));
// the scripts of workers are bundled separately, and need some of the same files
const kept = readdirSync(at('.')).filter(name => name.endsWith('.js') && !joined.has(name));
for (const name of kept)
  for (const [file] of read(name).matchAll(/chunk-[A-Z0-9]{8}\.js/g)) if (joined.delete(file)) kept.push(file);
for (const file of joined) rmSync(at(file));
for (const { fileName, code } of output) writeFileSync(at(fileName), code);

// the module with which a step begins keeps a small script of its own, which passes on what the joined script exports
const begins = AHEAD.flatMap(step => STEPS[step].map(source => scripts[source]));
const isAhead = ({ name, facadeModuleId }) => AHEAD.includes(name) || begins.includes(facadeModuleId);
// the script that draws the first page must load before all others
const urgency = ({ name }) => (name === 'first' ? '' : ' fetchpriority="low"');
const ahead = output
  .filter(chunk => !chunk.isEntry && isAhead(chunk))
  .map(chunk => `<link rel="modulepreload"${urgency(chunk)} href="${chunk.fileName}">`);
const page = read('index.html')
  .replace(/<link rel="modulepreload"[^>]*>/g, '')
  .replace(main, output.find(({ isEntry }) => isEntry).fileName)
  .replace('</head>', `${ahead.join('')}</head>`);
writeFileSync(at('index.html'), page);
