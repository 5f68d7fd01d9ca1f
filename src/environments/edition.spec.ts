/*
 * Checks how an edition's key, the settings and the browser's user agent together give the edition
 * record. The table covers known and unknown keys, the last test the built-in fallbacks.
 */
import { chooseEdition } from './edition';
import type { Settings } from './settings';

const settings: Settings = {
  defaultBackground: 'default.jpg',
  packages: { Halvo: 'com.example.halvo' },
  editions: {
    default: { mode: 'RIR', code: 'Halvo', web: 'https://fleet.example.com', bgImage: 'new.jpg' },
    Tavrel: { mode: 'RIR', iosStoreId: 'id1' },
    VAV: { mode: 'VAV' },
  },
};
const android = 'Mozilla/5.0 (Linux; Android 15; Pixel 9)';

// Keys are case-sensitive: "tavrel" falls to the row "default" and its code "Halvo". "constructor"
// does too, because inherited property names don't count as editions.
test.each([
  ['Tavrel', android, { code: 'Tavrel', package: undefined, bgImage: 'default.jpg' }],
  ['Tavrel', 'Mozilla/5.0 (IPHONE; CPU)', { code: 'Tavrel', package: 'id1' }],
  ['VAV', android, { code: 'VAV', mode: 'VAV', package: undefined }],
  ['tavrel', android, { code: 'Halvo', package: 'com.example.halvo', bgImage: 'new.jpg' }],
  ['constructor', android, { code: 'Halvo', mode: 'RIR' }],
])('the key %s on %s', (edition, agent, row) =>
  expect(chooseEdition({ ...settings, edition }, agent)).toMatchObject(row),
);

test('without any settings the app is the main edition, with its logo and picture', () => {
  const pictures = { loginImgUrl: 'assets/loginLogo/Halvo.svg', bgImage: 'assets/login-map.svg' };
  expect(chooseEdition({}, android)).toMatchObject({ code: 'Halvo', mode: 'RIR', ...pictures });
  // The built-in logo belongs to the code "Halvo" alone; other editions get none by default.
  expect(chooseEdition({ ...settings, edition: 'Tavrel' }, android).loginImgUrl).toBeUndefined();
});
