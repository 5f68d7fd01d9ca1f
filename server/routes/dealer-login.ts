/*
 * Checks a dealer's company, user and password and answers with what the app needs to start, such
 * as the menu, the logo, the device lists and a session token. The session is opened only after
 * the check and carries the dealer's suffix, by which the dealer routes tell whose data to use.
 */
import type { FastifyInstance } from 'fastify';
import type { DealerLoginRecord } from '../../src/app/interfaces/dealer';
import { assetsOf } from './dealer-records';
import { open } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';

/** The login for dealers. The app also uses it to check a dealer's password. */
export function dealerLoginCalls(web: FastifyInstance, service: Service): void {
  const { accounts, dealers, logos, now, sessions } = service;

  web.post('/global/checkAuthenticateDealer', open, async request => {
    const { userId = '', password = '', companyId = '', version } = fields(request);
    // Another version gets this plain text instead of an object, before any account is looked up.
    if (version !== 'v2') return 'Update';
    const dealer = [...dealers.all.values()].find(({ company, user }) => company === companyId && user === userId);
    const account = accounts.find(companyId, userId);
    if (!dealer || !accounts.check(account, password)) return { message: 'Invalid User' };
    const { suffix, name } = dealer;
    const record: DealerLoginRecord = {
      companyId,
      companySuffix: suffix,
      companyName: name,
      userId,
      password,
      mainmenu: JSON.stringify(account.menu),
      token: sessions.open(companyId, userId, { dealer: suffix }).token,
      logo: logos.of(companyId),
      assets: assetsOf(dealers, suffix, now()),
    };
    return record;
  });
}
