import { fileURLToPath } from 'node:url';
import ts from 'typescript';
import { chooseEdition, missingAddresses } from '../src/environments/edition';
import type { EditionRow, OriginRow, Settings } from '../src/environments/settings';

const FOLDER = fileURLToPath(new URL('../src/environments/', import.meta.url));
const OPTIONS: ts.CompilerOptions = {
  lib: ['lib.es2022.d.ts'],
  module: ts.ModuleKind.Preserve,
  noEmit: true,
  strict: true,
  target: ts.ScriptTarget.ES2022,
  types: [],
};

/**
 * Lists the entries of a settings file that the app does not know, those that are missing so that it can't start, and
 * addresses that would never be answered.
 */
export function settingsFaults(content: object): string[] {
  const faults = typeFaults(content);
  if (faults.length) return faults;
  const settings: Settings = content;
  const edition = chooseEdition(settings, '');
  const sites: Partial<OriginRow>[] = settings.origins?.length ? settings.origins : [{}];
  const missing = sites.map(site => missingAddresses({ ...edition, ...site })).filter(fault => fault !== undefined);
  const { edition: own = 'default', editions = {} } = settings;
  const names = Object.keys(editions);
  // the addresses may be there, but in a row that this build does not take
  if (missing.length && names.length && !(editions[own] ?? editions['default']))
    return [`"editions" has only "${names.join('", "')}": "edition" has to name one of them`];
  return [...new Set(missing), ...addressFaults(settings)];
}

/** Lists what an operator may have overlooked in sound settings: the app starts, but lacks something. */
export function settingsHints({ editions = {}, origins = [], tiles = {} }: Settings): string[] {
  const hints = new Set<string>();
  if (!tiles.road) hints.add('"tiles" has no "road": the maps are empty');
  const sites: Partial<EditionRow>[] = [...Object.values(editions), ...origins];
  for (const site of sites)
    for (const name of ['Admin', 'adminSocket', 'ticketUrl'] as const)
      if (site[name]?.endsWith('/'))
        hints.add(`"${name}": "${site[name]}" ends with /: leave that out, unless the server wants it so`);
  return [...hints];
}

/** Browsers ask for encryption, but not on their own machine. */
const isLocal = (address: string) => /^\w+:\/\/localhost\b/.test(address);
/** A site in small letters, without the port that everybody uses. */
function asBrowsersWrite(site: string) {
  if (!URL.canParse(site)) return undefined;
  const { protocol, host } = new URL(site);
  return `${protocol}//${host}`;
}
const BEGINS = { web: 'https://', Admin: 'https://', adminSocket: 'wss://', ticketUrl: 'https://' } as const;

/** Lists addresses with which users would read that the server can't be reached, or see no map. */
function addressFaults({ editions = {}, origins = [], tiles = {} }: Settings): string[] {
  const faults = new Set<string>();
  const sites: Partial<EditionRow>[] = [...Object.values(editions), ...origins];
  for (const site of sites) {
    for (const [name, begin] of Object.entries(BEGINS)) {
      const address = site[name as keyof typeof BEGINS];
      if (!address) continue;
      // the help desk may be at the app's own site
      const isPath = name === 'ticketUrl' && /^\/(?!\/)/.test(address);
      if (!address.startsWith(begin) && !isLocal(address) && !isPath)
        faults.add(`"${name}": "${address}" does not begin with ${begin}`);
      if (/\s/.test(address)) faults.add(`"${name}": "${address}" has a blank in it`);
    }
    if (site.web?.endsWith('/')) faults.add(`"web": "${site.web}" must not end with /`);
  }
  for (const site of origins.flatMap(each => each.origins))
    if (asBrowsersWrite(site) !== site || !(site.startsWith('https://') || isLocal(site)))
      faults.add(`"origins": "${site}" is no site as browsers write it, such as "https://fleet.example.com"`);
  for (const address of [tiles.road, tiles.satellite]) {
    if (!address) continue;
    if (!/(?=.*\{z\})(?=.*\{x\}).*\{-?y\}/.test(address))
      faults.add(`"tiles": "${address}" needs {z}, {x} and {y}, which stand for the part of the map`);
    // an address without a host is on the app's own site
    if (!address.startsWith('https://') && /^[^/]*\w[.:][^/]*\//.test(address) && !isLocal(address))
      faults.add(`"tiles": "${address}" does not begin with https://`);
    if (address.includes('{s}'))
      faults.add(`"tiles": "${address}" has {s}: write the hosts instead, such as {a-c} for a, b and c`);
  }
  return [...faults];
}

/** Has TypeScript check the entries against the type `Settings`. */
function typeFaults(content: object): string[] {
  const keys = Object.keys(content);
  const entries = Object.entries(content)
    .map(entry => JSON.stringify(Object.fromEntries([entry])))
    // without quotes, because TypeScript suggests no correction for a misspelt key in quotes
    .map(json => json.replace(/(?<!\\)"([a-z]\w*)":/gi, '$1:'));
  const name = `${FOLDER}settings-file.ts`;
  const code = [
    ...entries.map(entry => `(${entry}) satisfies Settings;`),
    `import type { Settings } from './settings';`,
  ].join('\n');
  const file = ts.createSourceFile(name, code, ts.ScriptTarget.ES2022);
  const host = ts.createCompilerHost(OPTIONS);
  const read = host.getSourceFile;
  host.getSourceFile = (path, ...how) => (path === name ? file : read(path, ...how));
  return ts
    .createProgram([name], OPTIONS, host)
    .getSemanticDiagnostics(file)
    .map(({ start, messageText }) => {
      const { line } = file.getLineAndCharacterOfPosition(start!);
      const says = ts.flattenDiagnosticMessageText(messageText, ' ');
      return `"${keys[line]}": ${says.replace(/^Object literal may only specify known properties, (but|and) /, '')}`;
    });
}
