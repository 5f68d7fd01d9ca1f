/*
 * Signs users in and out, confirms codes and lets people change their own account. A code is sent
 * first, then confirmed, and finally spent by the login of a phone number or by the change of a
 * password. Phone accounts file their codes under the number, other accounts under user@company,
 * and each step must build the same key or the code is not found. Accounts, codes and sessions are
 * shared through the service, so a change made by one route is seen by the next request.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { AccountRecord } from '../../src/app/interfaces/account';
import type { Account, Person } from '../records/accounts';
import { allUsers, open } from '../http/access';
import { bearer, PARENT_COOKIE, cookieOf, fields } from '../http/request';
import { loginReply, VERSION } from './login-reply';
import type { Service } from '../service';
import { dateOf } from '../time';

/** Where a code was sent for an account: to its mailbox. */
const mailbox = (company = '', user = '') => `${user}@${company}`;

/** The cookie with the token of a phone number's login. A phone's app uses it when it starts again. */
const RESTART = 'restart';

export function loginCalls(web: FastifyInstance, service: Service): void {
  const { accounts, codes, now, sessions } = service;

  /**
   * Whether a phone number may sign in: with a code that was just confirmed or, to renew a session, with its old token.
   */
  const phoneMayEnter = (account: Account, request: FastifyRequest) =>
    sessions.isLoginOf(account, bearer(request) ?? cookieOf(request.headers, RESTART)) || codes.spend(account.user);

  // Both login addresses share this handler. Every refusal gives the same answer, whether the
  // account is unknown, the password is wrong, the last day has passed or the code is missing.
  const login = async (request: FastifyRequest, reply: FastifyReply) => {
    const { username = '', password = '', corpid = '', platform } = fields(request);
    const account = accounts.find(corpid, username);
    // Dealers are turned away here even with the right password.
    const known = accounts.check(account, password) && account.role !== 'Dealer';
    // The last day itself still counts: an account expires when that day lies before today.
    // Without a last day it does not expire.
    const expired = !!account?.lastDay && account.lastDay < dateOf(now());
    // The phone check stands last because it may spend a code. A wrong password or an expired
    // account stops the evaluation earlier and leaves the code usable.
    const welcome = known && !expired && (!account.phone || phoneMayEnter(account, request));
    if (!welcome) return [{ error: 'Invalid credential' }];
    // Opens the session, so it must come after the refusal above.
    const granted = loginReply(service, account);
    if (account.phone && platform === 'mobile')
      void reply.header('set-cookie', `${RESTART}=${granted[1].token}; Path=/; HttpOnly; SameSite=Strict`);
    return granted;
  };
  web.post('/login/company', open, login);
  web.post('/login/company/login', open, login);

  web.post('/login/logOut', open, async (request, reply) => {
    const { session } = request;
    // all tabs of a browser have the same cookie: another parent may have signed in since this tab was opened
    if (!session || (session.parent && session.user !== fields(request)['userId'])) return 'Success';
    // The session is closed before a parent's cookie is dropped with Max-Age=0. Browsers match
    // cookies by path too, so the path must be the one with which the cookie was set.
    sessions.close(session.token);
    if (session.parent) void reply.header('set-cookie', `${PARENT_COOKIE}=; Path=/; Max-Age=0`);
    return 'Success';
  });

  web.get('/login/trackversion', open, async () => VERSION);
  web.get('/login/test', open, async () => ['Hi Web....!']);
  web.post('/user/branch/InitialPageuser', allUsers, async ({ session: { company, user } }) => {
    return accounts.find(company, user)?.startPage ?? 'dashboard';
  });

  web.get('/parentapp/otp', open, async request => {
    const { contact } = fields(request);
    // Allows an optional plus sign and then 6 to 15 digits: 9876512345 passes, while +12345 has
    // only five digits and fails before a code is sent.
    if (!contact || !/^\+?\d{6,15}$/.test(contact)) return { message: 'Invalid number' };
    codes.send(contact);
    return { message: 'sent' };
  });
  web.get('/parentapp/otp/confirm', open, async request => {
    const { contact = '', otp = '' } = fields(request);
    return { message: codes.confirm(contact, otp, accounts.accountOf(contact)) ? 'confirmed' : 'refused' };
  });
  web.get('/login/checkcompany/:number', open, async request => {
    const { number = '' } = fields(request);
    const account = accounts.accountOf(number);
    return account === number ? 'Unchanged' : account;
  });

  web.post('/login/company/branch/user/forgetpassword', open, async request => {
    const { corpid = '', username = '' } = fields(request);
    const account = accounts.find(corpid, username);
    // Accounts with a phone number get the same answer as unknown ones. They sign in with a code,
    // and their password is not replaced below either.
    if (!account || account.phone) return { error: 'Unknown account' };
    codes.send(mailbox(corpid, username), 6);
    return accountRecord(account);
  });
  web.post('/login/company/branch/user/forgetpassword/confirm', open, async request => {
    const { corpid, username, otp = '' } = fields(request);
    return { message: codes.confirm(mailbox(corpid, username), otp) ? 'confirmed' : 'refused' };
  });
  /**
   * Users change their own account here. Without a login, a confirmed code is enough to replace a forgotten password.
   */
  web.post('/user/set/userdetail', open, async request => {
    const { companyId = '', userName = '', userPassword = '', ...sent } = fields(request);
    const account = accounts.find(companyId, userName);
    const { company, user, view } = request.session ?? {};
    // Without a session, company and user are undefined and never equal the sent texts, which
    // default to empty ones. A session with view set does not count as the user's own.
    const own = company === companyId && user === userName && !view;
    // The blank password is refused before the code is looked at, so a mistyped form does not use
    // it up. Users who change their own account need no code, but must still send a password.
    if (!account || !userPassword.trim() || !(own || codes.spend(mailbox(companyId, userName)))) return 'Not updated';
    if (!account.phone) account.password = userPassword;
    // A confirmed code alone replaces just the password. Personal data changes only from the
    // user's own session.
    if (own) Object.assign(account, personFrom(sent, account));
    return 'successfully Updated';
  });
}

/**
 * A field that was not sent keeps its old value, while an empty text overwrites it. The mail
 * address arrives as fax, as accountRecord sends it.
 */
const personFrom = (sent: Record<string, string | undefined>, before: Person): Person => ({
  firstName: sent['firstName'] ?? before.firstName,
  lastName: sent['lastName'] ?? before.lastName,
  address1: sent['addressLine1'] ?? before.address1,
  address2: sent['addressLine2'] ?? before.address2,
  city: sent['addressCity'] ?? before.city,
  country: sent['countryCode'] ?? before.country,
  contact: sent['contact'] ?? before.contact,
  mail: sent['fax'] ?? before.mail,
});

/**
 * The counterpart of personFrom under the app's field names, with one difference: the contact
 * leaves as contactNo but comes back as contact. The password is left out.
 */
export const accountRecord = (account: Account): AccountRecord => ({
  firstName: account.firstName,
  lastName: account.lastName,
  emailAddress: account.user,
  company_companyId: account.company,
  countryCode: account.country,
  addressLine1: account.address1,
  addressLine2: account.address2,
  fax: account.mail,
  contactNo: account.contact,
  addressId: '1',
  addressCity: account.city,
});
