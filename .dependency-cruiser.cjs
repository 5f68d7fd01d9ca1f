const floors = ['interfaces', 'domain', 'environments', 'services', 'shared-mod', 'components']; // lowest first
const at = (...names) => `^src/(app/)?(${names.join('|')})/`;
const lazily = { dependencyTypesNot: ['dynamic-import'] };

module.exports = {
  forbidden: [
    // a floor knows only the floors below it; areas, which stand on top, are out of its reach
    ...floors.map((floor, i) => ({
      name: `${floor}-imports-only-from-lower-floors`,
      severity: 'error',
      from: { path: at(floor) },
      to: { path: '^src/', pathNot: at(...floors.slice(0, i + 1)) },
    })),
    // an area may open another one's screens by `import()`
    {
      name: 'areas-share-only-what-is-on-lower-floors',
      severity: 'error',
      from: { path: '^src/app/([^/]+)/', pathNot: at(...floors) },
      to: { path: '^src/app/[^/]+/', pathNot: [at(...floors), '^src/app/$1/'], ...lazily },
    },
    {
      name: 'rules-know-no-framework',
      severity: 'error',
      from: { path: at('domain', 'interfaces') },
      to: { path: '@angular|@ionic' },
    },
    {
      name: 'servers-are-asked-in-*-api.ts',
      severity: 'error',
      from: { path: '^src/app/', pathNot: [at('services'), '-api\\.ts$', '\\.spec\\.ts$'] },
      to: { path: '^src/app/services/(ajax\\.service|server/rest)' },
    },
    { name: 'no-circles', severity: 'error', from: {}, to: { circular: true, viaOnly: lazily } },
  ],
  options: {
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    doNotFollow: { path: 'node_modules' },
  },
};
