/*
 * Starts the demo server from environment variables and then prints where to find it and how to
 * sign in. The edition is checked first, so an unknown one ends the process before a server
 * exists. The logins that the server returns become a console table, whose columns depend on the
 * edition.
 */
import { createServer } from './app';
import { EDITIONS } from './http/client';

const { PORT = 4200, FLEET, EDITION, CLIENT } = process.env;
const edition = EDITIONS.find(name => name === EDITION);
if (EDITION && !edition) {
  console.error(`There is no edition "${EDITION}". There are: ${EDITIONS.join(', ')}`);
  process.exit(1);
}
/**
 * A FLEET that is unset, zero or not a number is passed as undefined.
 */
const { url, logins, parents } = await createServer({
  port: Number(PORT),
  fleetSize: Number(FLEET) || undefined,
  edition,
  client: CLIENT,
  log: console.log,
});

const byPhone = edition === 'Tavrel';
/**
 * The double negation turns a missing phone into false, so that it can equal the boolean.
 */
const offered = logins.filter(({ phone }) => !!phone === byPhone);
const table = byPhone
  ? [['To see', 'Phone number', 'Code'], ...offered.map(({ about = '', user }) => [about, user, 'appears here'])]
  : [
      ['To see', 'Sign in as', 'Company ID', 'Username', 'Password'],
      ...offered.map(({ about = '', role, company, user, password }) => {
        // the name of the tab on the login page
        const kind = role === 'Dealer' ? 'Dealer' : 'User';
        return [about, kind, company, user, password];
      }),
    ];
/**
 * Two spaces separate columns: a longest cell of 12 characters gives a width of 14.
 */
const widths = table[0].map((_, column) => 2 + Math.max(...table.map(row => row[column].length)));

console.log(`\nThe tracking client is at ${url}\n`);
for (const row of table) console.log(`  ${row.map((text, column) => text.padEnd(widths[column])).join('')}`.trimEnd());
console.log(`\nA parent signs in as "Parent" with the phone number ${parents[0]}; the code appears here.`);
console.log(`A track that was shared with you, without a login: ${url}/#/tracking/demo`);
console.log('Ctrl+C ends the server.\n');
