// Joins all texts.json files into the two tables that the app loads, and lists problems.
//   --check       fails if there are any
//   --duplicates  lists the keys that are in several files
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('../', import.meta.url));
const files = readdirSync(`${root}src/app`, { recursive: true }).map(file => `src/app/${file.replaceAll('\\', '/')}`);
const read = file => readFileSync(root + file, 'utf8');

const texts = {}; // by key: { en, ar, files }
const faults = new Set();

function textsIn(file) {
  try {
    return Object.entries(JSON.parse(read(file)));
  } catch ({ message }) {
    throw new Error(`${file} can't be read: ${message}`);
  }
}
for (const file of files.filter(file => file.endsWith('/texts.json'))) {
  for (const [key, value] of textsIn(file)) {
    const [en, ar] = Array.isArray(value) ? value : [key, value];
    const held = (texts[key] ??= { en, ar, files: [] });
    if (held.en !== en || held.ar !== ar) faults.add(`"${key}" reads differently in ${held.files[0]} and ${file}`);
    held.files.push(file);
  }
}

const LITERAL = /(['"`])((?:\\.|(?!\1)[^\\\n])+)\1/.source;
const pattern = (...parts) => new RegExp(parts.join('\\s*'), 'g');
/**
 * Inputs of components that take a text key: <app-frame heading="Trips">, <app-frame [heading]="trip ? 'Edit' :
 * 'Add'">.
 */
const ELEMENT = /<app-[\w-]+((?:[^<>"]|"[^"]*")*)>/g;
const INPUT =
  /\s(?:(\[)|\b)(?:heading|label|hint|empty|failed|why|says|placeholder|more|action|root)\]?="((?!\{\{)[^"]+)"/g;
const inputs = code =>
  [...code.matchAll(ELEMENT)]
    .flatMap(([, attributes]) => [...attributes.matchAll(INPUT)])
    .flatMap(([, bound, value]) =>
      bound ? [...value.matchAll(pattern('(?:^|[?:|])', LITERAL))].map(match => match[2]) : value,
    );

/**
 * Places where the code uses a single key: 'Total' | t, t('Total'), presentToast('Total'), label: 'Total', head:
 * 'Total'.
 */
const KEYS = [
  pattern(LITERAL, '\\|', 't\\b'),
  pattern('\\b(?:t|presentToast)\\(', LITERAL),
  pattern('\\b(?:label|head|tell):', LITERAL),
];
/** Places where the code chooses between keys: (open ? 'Hide' : 'Show') | t, t(open ? 'Hide' : 'Show'). */
const CHOICES = [/\(([^()]*)\)\s*\|\s*t\b/g, /\b(?:t|presentToast)\(([^()]*)\)/g];
const CHOICE = pattern('[?:|]', LITERAL);
/** The columns of a report: ['Plate No', 'plateNo']. */
const COLUMNS = pattern('(?<!fields: )\\[', LITERAL, ',', LITERAL, '\\]');
/** The buttons of a question: buttons: ['Cancel', 'Delete']. */
const BUTTONS = /\bbuttons: \[([^\]]*)\]/g;

function shown(code) {
  const find = (place, text) => [...text.matchAll(place)].map(match => match[2]);
  const inside = (places, part) =>
    places.flatMap(place => [...code.matchAll(place)].flatMap(([, text]) => find(part, text)));
  return [
    ...KEYS.flatMap(key => find(key, code)),
    ...inside(CHOICES, CHOICE),
    ...inside([BUTTONS], pattern(LITERAL)),
    ...inputs(code),
  ];
}

const isReport = file => /domain\/reports\/(?!reports)/.test(file);

const named = code => [
  ...[...code.matchAll(COLUMNS)].map(match => match[2]),
  ...[...code.matchAll(pattern('\\b(?:name|says):', LITERAL))].map(match => match[2]),
];

for (const file of files.filter(file => /(?<!\.spec|\.gen|\.d)\.(ts|html)$/.test(file)))
  for (const raw of [...shown(read(file)), ...(isReport(file) ? named(read(file)) : [])]) {
    const key = raw.replace(/\\(.)/g, '$1');
    if (!key.includes('${') && !Object.hasOwn(texts, key))
      faults.add(`${file} shows "${key}", which no texts.json has`);
  }

/**
 * The texts of these folders are part of the app's first script: the login pages show them before the tables have
 * loaded.
 */
const FIRST = ['login', 'tabs-login', 'parent-app/student-login', 'components/login-form', 'services'].map(
  name => `src/app/${name}/texts.json`,
);
// the words in fields are read more slowly; a form "as written" shows its own in English
if (process.argv.includes('--check')) {
  const { fieldTexts } = await import('./field-texts.mjs');
  const code = path => (existsSync(root + path) ? read(path) : undefined);
  for (const file of files.filter(
    file => /(?<!\.spec|\.gen|\.d)\.ts$/.test(file) && !code(file).includes('AS_WRITTEN'),
  ))
    for (const key of fieldTexts(file, code))
      if (!Object.hasOwn(texts, key)) faults.add(`${file} shows "${key}", which no texts.json has`);
}

mkdirSync(`${root}src/assets/Lang`, { recursive: true });
const first = {};
const tables = {};
for (const language of ['en', 'ar']) {
  const keys = Object.keys(texts).sort();
  const table = keys => Object.fromEntries(keys.map(key => [key, texts[key][language]]));
  const all = JSON.stringify(table(keys), null, 1);
  writeFileSync(`${root}src/assets/Lang/${language}.json`, all);
  // browsers may keep the file for days: its address changes with its content
  tables[language] = `assets/Lang/${language}.json?${createHash('sha256').update(all).digest('hex').slice(0, 8)}`;
  // without a text of its own, the key itself is shown
  const isFirst = key => texts[key][language] !== key && texts[key].files.some(file => FIRST.includes(file));
  first[language] = table(keys.filter(isFirst));
}
writeFileSync(
  `${root}src/app/services/texts.gen.ts`,
  `// written by tools/texts.mjs
export const TABLES = ${JSON.stringify(tables, null, 1)};
export const FIRST = ${JSON.stringify(first, null, 1)};
`,
);

if (process.argv.includes('--duplicates'))
  for (const [key, { files }] of Object.entries(texts))
    if (files.length > 1) console.log(`"${key}": ${files.join(', ')}`);
if (faults.size) console.error([...faults].join('\n'));
if (faults.size && process.argv.includes('--check')) process.exit(1);
