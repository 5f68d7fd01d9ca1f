// Writes one small map, name -> path data, of the Phosphor icons (MIT) that src/app/components/icon/icons.json names.
import { readFileSync, writeFileSync } from 'node:fs';

const root = new URL('../', import.meta.url);
const read = path => readFileSync(new URL(path, root), 'utf8');
const names = JSON.parse(read('src/app/components/icon/icons.json'));

const paths = name => {
  const weight = /-(fill|bold)$/.exec(name)?.[1] ?? 'regular';
  const svg = read(`node_modules/@phosphor-icons/core/assets/${weight}/${name}.svg`);
  return [...svg.matchAll(/ d="([^"]+)"/g)].map(match => match[1]).join('');
};
const icons = Object.fromEntries([...new Set(names)].sort().map(name => [name, paths(name)]));
writeFileSync(
  new URL('src/app/components/icon/icons.gen.ts', root),
  `// written by tools/icons.mjs\nexport const ICONS: Record<string, string> = ${JSON.stringify(icons, null, 1)};\n`,
);
await import('./outlines.mjs');
