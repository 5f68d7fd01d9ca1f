// Writes the drawings of the icons that are listed in src/app/components/icon, from the Phosphor icons (MIT).
// icons.json lists all of them, first.json those of the login page.
import { readFileSync, writeFileSync } from 'node:fs';

const root = new URL('../', import.meta.url);
const folder = new URL('src/app/components/icon/', root);

const path = name => {
  const weight = /-(fill|bold)$/.exec(name)?.[1] ?? 'regular';
  const svg = readFileSync(new URL(`node_modules/@phosphor-icons/core/assets/${weight}/${name}.svg`, root), 'utf8');
  return [...svg.matchAll(/ d="([^"]+)"/g)].map(match => match[1]).join('');
};
for (const list of ['icons', 'first']) {
  const names = new Set(JSON.parse(readFileSync(new URL(`${list}.json`, folder), 'utf8')));
  const icons = Object.fromEntries([...names].sort().map(name => [name, path(name)]));
  writeFileSync(
    new URL(`${list}.gen.ts`, folder),
    `// written by tools/icons.mjs\nexport const ${list.toUpperCase()}: Record<string, string> = ${JSON.stringify(icons, null, 1)};\n`,
  );
}
await import('./outlines.mjs');
