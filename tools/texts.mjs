// Joins every texts.json into the two tables that the app loads, and names what is missing.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('../', import.meta.url));
const files = readdirSync(`${root}src/app`, { recursive: true }).map(file => `src/app/${file}`);
const read = file => readFileSync(root + file, 'utf8');
const en = {},
  ar = {},
  from = {},
  faults = [];

for (const file of files.filter(file => file.endsWith('/texts.json'))) {
  for (const [key, value] of Object.entries(JSON.parse(read(file)))) {
    const [english, arabic] = Array.isArray(value) ? value : [key, value];
    if (from[key] && (en[key] !== english || ar[key] !== arabic))
      faults.push(`"${key}" reads differently in ${from[key]} and ${file}`);
    from[key] ??= file;
    en[key] = english;
    ar[key] = arabic;
  }
}

// Keys that the code names outright: 'Total' | t, t('Total'), presentToast('Total')
const shown = [
  /(['"`])((?:(?!\1)[^\\\n]|\\.)+)\1\s*\|\s*t\b/g,
  /\b(?:t|toast|presentToast)\(\s*(['"`])((?:(?!\1)[^\\\n]|\\.)+)\1/g,
];
for (const file of files.filter(file => /\.(ts|html)$/.test(file) && !/\.(spec|gen)\.ts$/.test(file))) {
  const code = read(file);
  for (const pattern of shown)
    for (const [, , raw] of code.matchAll(pattern)) {
      const key = raw.replace(/\\(.)/g, '$1');
      if (!key.includes('${') && !(key in en)) faults.push(`${file} shows "${key}", which no texts.json has`);
    }
}

mkdirSync(`${root}src/assets/Lang`, { recursive: true });
const table = texts =>
  JSON.stringify(Object.fromEntries(Object.entries(texts).sort(([a], [b]) => (a < b ? -1 : 1))), null, 1);
writeFileSync(`${root}src/assets/Lang/en.json`, table(en));
writeFileSync(`${root}src/assets/Lang/ar.json`, table(ar));

if (faults.length) {
  console.error([...new Set(faults)].join('\n'));
  if (process.argv.includes('--check')) process.exit(1);
}
