import { createServer } from './app';
import type { Edition } from './client';

const { PORT = 4200, FLEET, EDITION } = process.env;
const { url, logins } = await createServer({
  port: Number(PORT),
  fleetSize: Number(FLEET) || undefined,
  edition: EDITION as Edition | undefined,
  log: console.log,
});

const entries = logins
  .filter(({ phone }) => !!phone === (EDITION === 'Tavrel'))
  .map(({ about, company, user, password, phone }) => {
    return { shows: about, company, user, password: phone ? 'the code that appears here' : password };
  });
console.log(`\nThe tracking client is at ${url}\n`);
console.table(entries);
console.log(`A shared track: ${url}/#/tracking/demo\n`);
