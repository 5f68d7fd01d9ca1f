import type { EditionRow, OriginRow, Settings } from './settings';

/** The hosted service's own edition, for a settings file that names none. */
const MAIN: EditionRow = { mode: 'RIR', code: 'Halvo' };
const MAIN_LOGO = 'assets/loginLogo/Halvo.svg';
const BACKGROUND = 'assets/login-map.svg';

/** The addresses without which nothing works. */
const NEEDED = ['web', 'Admin', 'adminSocket'] as const;

/** Says which of them are missing, if any. */
export function missingAddresses(bases: Partial<Record<(typeof NEEDED)[number], string>>): string | undefined {
  const missing = NEEDED.filter(base => !bases[base]);
  return missing.length ? `settings.json does not tell this site's ${missing.join(', ')}` : undefined;
}

/** Which edition this build is. On Apple's phones the store knows it by another id. */
export function chooseEdition(
  { edition = '', editions = {}, packages = {}, defaultBackground }: Settings,
  agent: string,
) {
  const known = Object.hasOwn(editions, edition);
  const row = known ? editions[edition] : (editions['default'] ?? MAIN);
  const code = row.code ?? (known ? edition : MAIN.code!);
  const apple = /iphone|ipad|ipod/i.test(agent);
  return {
    ...row,
    code,
    loginImgUrl: row.loginImgUrl ?? (code === MAIN.code ? MAIN_LOGO : undefined),
    bgImage: row.bgImage ?? defaultBackground ?? BACKGROUND,
    package: (apple ? row.iosStoreId : undefined) ?? packages[code],
  };
}

/** The row of the customer at whose site the page lies, if there is one. */
export function chooseSite(settings: Settings, origin: string, agent: string, linked = false): OriginRow | undefined {
  const isMain = chooseEdition(settings, agent).localhost !== false && origin.includes('localhost');
  return settings.origins?.find(
    ({ origins, localhost, notShared }) =>
      !(notShared && linked) && (origins.includes(origin) || (localhost && isMain)),
  );
}
