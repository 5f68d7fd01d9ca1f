/*
 * Tests the two checks that tools/build.mjs makes on settings.json: the messages of settingsFaults
 * end the build, those of settingsHints are printed after it. The cases pass settings in as
 * objects and compare the messages that come back. They spread the sound constants below and
 * change single parts, so a message can be traced to its cause. Where a whole list is compared, an
 * additional message or another order fails too.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { Settings } from '../src/environments/settings';
import { settingsFaults, settingsHints } from './settings-faults';

/**
 * Complete addresses of a server, for an edition or a site to spread.
 */
const bases = { web: 'https://a.example.com', Admin: 'https://a.example.com', adminSocket: 'wss://a.example.com' };
/**
 * An edition named default is used without an "edition" entry; the test with fleet shows the other
 * case.
 */
const editions = { default: { mode: 'RIR', ...bases } };

test('the settings that the README shows are sound', () => {
  // Takes the first JSON block of the README. The path is relative, so the tests have to run in
  // the project's root. Without such a block, exec returns null and the test fails here.
  const [, example] = /```json\n(.*?)```/s.exec(readFileSync('README.md', 'utf8'))!;
  expect(settingsFaults(JSON.parse(example))).toEqual([]);
  expect(settingsHints(JSON.parse(example))).toEqual([]);
});

test('each unknown key and each wrong value is named', () => {
  // "editons" is misspelled on purpose, beside a correct "editions".
  const faults = settingsFaults({
    editons: editions,
    editions: { default: { ...editions.default, logo: 'a.png' } },
    tiles: 'https://a.example.com',
  });
  expect(faults).toEqual([
    expect.stringMatching(/^"editons": .*Did you mean to write 'editions'/),
    expect.stringMatching(/^"editions": 'logo' does not exist/),
    expect.stringMatching(/^"tiles": Type 'string'/),
  ]);
});

// The number is the count of faults: all missing addresses of one edition or site share one
// message.
test.each([
  ['an edition without its server', { edition: 'Own', editions: { Own: { mode: 'RIR', web: bases.web } } }, 1],
  ['sites that bring their servers', { origins: [{ origins: ['https://b.example.com'], ...bases }] }, 0],
  ['a site that brings none', { origins: [{ origins: ['https://b.example.com'] }] }, 1],
])('an edition or a site without the addresses of its server is named: %s', (_, settings, count) => {
  const faults = settingsFaults(settings);
  expect(faults).toHaveLength(count);
  // The first case has its web address, so only the last one's message names web. With a count of
  // 0 this loop checks nothing, and the line above does the work.
  for (const fault of faults) expect(fault).toMatch(/does not tell this site's (web, )?Admin, adminSocket/);
});

test('if no edition is chosen, that is named, not its addresses', () => {
  const fleet = { editions: { fleet: editions.default } };
  // The list has one entry, so no message about missing addresses may come with it.
  expect(settingsFaults(fleet)).toEqual([expect.stringContaining('"editions" has only "fleet"')]);
  expect(settingsFaults({ ...fleet, edition: 'fleet' })).toEqual([]);
});

test('a help desk may be at the site of the app, and a blank in an address is named', () => {
  const withDesk = (ticketUrl: string) => settingsFaults({ editions: { default: { ...editions.default, ticketUrl } } });
  expect(withDesk('/helpdesk')).toEqual([]);
  // Browsers read two slashes at the start as another host, not as a path of this site.
  expect(withDesk('//help.example.com')).toHaveLength(1);
  expect(withDesk('https://help.example.com ')).toEqual([expect.stringContaining('has a blank')]);
});

test('addresses that would never be answered are named', () => {
  const wrongBases = { web: 'a.example.com/fleettracking/', adminSocket: 'https://a.example.com' };
  // wrongBases comes last and replaces web and adminSocket, while Admin stays sound.
  const own = { mode: 'RIR', ...bases, ...wrongBases, ticketUrl: 'http://help.example.com' };
  const origins = ['https://b.example.com', 'capacitor://localhost', 'http://localhost:4200'];
  // Browsers name an origin without a slash at the end, in small letters and without the default
  // port, so none of these could equal one.
  const wrong = ['https://c.example.com/', 'd.example.com', 'https://E.example.com', 'https://f.example.com:443'];
  const site = { origins: [...origins, ...wrong], ...bases, Admin: 'http://a.example.com' };
  const tiles = { road: 'https://a.example.com/{x}/{y}.png', satellite: '{s}.example.com/{z}/{x}/{-y}.png' };
  // The three sound origins must not appear. "web" comes twice, as both its beginning and its end
  // are wrong, and so does the satellite address.
  expect(settingsFaults({ editions: { default: own }, origins: [site], tiles })).toEqual([
    '"web": "a.example.com/fleettracking/" does not begin with https://',
    '"adminSocket": "https://a.example.com" does not begin with wss://',
    '"ticketUrl": "http://help.example.com" does not begin with https://',
    '"web": "a.example.com/fleettracking/" must not end with /',
    '"Admin": "http://a.example.com" does not begin with https://',
    ...wrong.map(address => expect.stringContaining(`"origins": "${address}" is no site`)),
    expect.stringMatching(/^"tiles": "https:\/\/a.example.com\/{x}\/{y}.png" needs {z}/),
    expect.stringMatching(/^"tiles": "{s}.*" does not begin with https/),
    expect.stringMatching(/^"tiles": "{s}.*" has {s}/),
  ]);
  // Unlike servers, tiles may have relative addresses.
  const ownTiles = { road: 'tiles/{z}/{x}/{y}.png', satellite: '../{z}/{x}/{y}.png' };
  expect(settingsFaults({ editions, tiles: ownTiles })).toEqual([]);
});

// A slash at the end is only a hint for these addresses, while for "web" it is a fault in the test
// above.
test.each([
  ['no tiles', { editions }, ['"tiles" has no "road"']],
  ['only satellite pictures', { editions, tiles: { satellite: '{z}/{x}/{y}.jpg' } }, ['"tiles" has no "road"']],
  [
    'addresses with a slash at the end',
    {
      editions: { default: { ...editions.default, adminSocket: 'wss://a.example.com/', ticketUrl: '/helpdesk/' } },
      origins: [{ origins: [], Admin: 'https://b.example.com/' }],
      tiles: { road: '{z}/{x}/{y}.png' },
    },
    [
      '"adminSocket": "wss://a.example.com/" ends with /',
      '"ticketUrl": "/helpdesk/" ends with /',
      '"Admin": "https://b.example.com/" ends with /',
    ],
  ],
])('an operator is told about %s, but the settings are sound', (_, settings, hints) => {
  expect(settingsFaults(settings)).toEqual([]);
  // The cast only satisfies the type checker; the line above has shown that the settings have no
  // faults.
  expect(settingsHints(settings as Settings)).toEqual(hints.map(hint => expect.stringContaining(hint)));
});
