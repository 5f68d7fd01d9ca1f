import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { AccountRecord } from '../../src/app/interfaces/account';
import type { Account } from '../accounts';
import { bearer, fields, open } from '../gate';
import { loginReply, VERSION } from '../login-reply';
import type { Service } from '../service';

/** What a code was sent for: a phone number, or the mailbox of an account. */
const mailbox = (company = '', user = '') => `${user}@${company}`;

export function loginCalls(web: FastifyInstance, service: Service): void {
  const { accounts, codes, sessions } = service;

  /** A phone number signs in with a code that was just confirmed, and renews with the token that it had. */
  const phoneMayEnter = ({ user }: Account, request: FastifyRequest) =>
    sessions.isLoginOf(user, bearer(request)) || codes.spend(user);

  const login = async (request: FastifyRequest) => {
    const { username = '', password = '', corpid = '' } = fields(request);
    const account = accounts.find(corpid, username);
    const welcome = accounts.check(account, password) && (!account.phone || phoneMayEnter(account, request));
    return welcome ? loginReply(service, account) : [{ error: 'Invalid credential' }];
  };
  web.post('/login/company', open, login);
  web.post('/login/company/login', open, login);

  web.post('/login/logOut', open, async request => {
    if (request.session) sessions.close(request.session.token);
    return 'Success';
  });

  web.get('/login/trackversion', open, async () => VERSION);
  web.get('/login/test', open, async () => ['Hi Web....!']);
  web.post('/user/branch/InitialPageuser', async ({ session: { company, user } }) => {
    return accounts.find(company, user)?.startPage ?? 'dashboard';
  });

  web.get('/parentapp/otp', open, async request => {
    const { contact } = fields(request);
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
    if (!account || account.phone) return { error: 'Unknown account' };
    codes.send(mailbox(corpid, username), 6);
    return accountRecord(account);
  });
  web.post('/login/company/branch/user/forgetpassword/confirm', open, async request => {
    const { corpid, username, otp = '' } = fields(request);
    return { message: codes.confirm(mailbox(corpid, username), otp) ? 'confirmed' : 'refused' };
  });
  web.post('/user/set/userdetail', open, async request => {
    const { companyId = '', userName = '', userPassword = '' } = fields(request);
    const account = accounts.find(companyId, userName);
    if (!account || !userPassword.trim() || !codes.spend(mailbox(companyId, userName))) return 'Not updated';
    account.password = userPassword;
    return 'successfully Updated';
  });
}

/** `fax` is where mail reaches the user; one has no address. */
export function accountRecord({ company, user }: Account): AccountRecord {
  const [firstName, lastName = ''] = user.split('.');
  return {
    firstName,
    lastName,
    emailAddress: user,
    company_companyId: company,
    countryCode: 'SA',
    addressLine1: 'King Fahd Rd',
    addressLine2: 'Al Olaya',
    fax: user === 'cash.manager' ? '' : mailbox(`${company}.example`, user),
    contactNo: '0112345678',
    addressId: '1',
    addressCity: 'Riyadh',
  };
}
