/*
 * Registers new customers, either for a signed-in dealer or for a newcomer with a confirmed phone
 * number. The steps depend on each other: the company comes first, because add refuses a login for
 * an unknown one, then the fleet manager and last the company's administrator. A newcomer has no
 * session, which is how the handlers tell the two cases apart.
 */
import type { FastifyInstance } from 'fastify';
import { type Account, personNamed, phoneLogin } from '../records/account-seeds';
import { dealersAndNewcomers } from '../http/access';
import { fields } from '../http/request';
import { catalogueOf, firstMenu, keysOf } from '../rights';
import type { Service } from '../service';

/** The dealer and the company for people who register by themselves. */
const HOUSE = { dealer: '21', company: 'xarp' };

/** Creates a company and then its two logins. A company with a phone number as its id has only one. */
export function newCustomerCalls(web: FastifyInstance, { accounts, dealers }: Service): void {
  web.get('/global/validate/contact', dealersAndNewcomers, async request => {
    const { contactNo } = fields(request);
    const taken = accounts.all.some(({ contact }) => contact === contactNo);
    // The answer is about the account and not about the number: 'Available' means that some
    // account already has this contact.
    return { message: taken ? 'Available' : 'Not Available' };
  });

  // Copies the shared options and adds newIds, so that the other routes with these options stay as
  // they are.
  const makes = { config: { ...dealersAndNewcomers.config, newIds: true } };
  web.post('/user/provider/company', makes, async request => {
    const { companyID: id = '', companyName: name = '', providerName, password } = fields(request);
    const { dealer = '', company } = request.session ?? HOUSE;
    // The provider must be the dealer's own company or, without a session, the house company.
    if (!id || !password || providerName !== company) return { 'Error Message': 'Details missing.' };
    if (dealers.customers.has(id) || !dealers.isFree(id)) return { 'Error Message': 'Company already exist.' };
    dealers.addCustomer({ id, name, user: id, dealer });
    return { Message: 'Company added successfully.' };
  });

  /** The app has two spellings for some of the fields. */
  const add = (
    sent: Record<string, string | undefined>,
    user = '',
    login: Pick<Account, 'role' | 'menu' | 'phone'>,
  ) => {
    const { companyId: company = '', password } = sent;
    // Nothing is stored without a password, for an unknown company or for a user who already
    // exists there, so a repeated call adds no second login.
    if (!password || !dealers.customers.has(company) || accounts.find(company, user)) return false;
    const { firstName = company, useraddress1 = '', useraddress2 = '', userCountry = '' } = sent;
    const contact = sent['contactNo'] ?? sent['contact'] ?? '';
    const mail = sent['emailId'] ?? sent['email'] ?? '';
    const about = { ...personNamed(firstName), contact, mail, country: userCountry };
    accounts.all.push({ ...about, ...login, user, company, password, address1: useraddress1, address2: useraddress2 });
    return true;
  };
  web.post('/global/newFleetCreation', dealersAndNewcomers, async request => {
    const sent = fields(request);
    // A newcomer's single login is a phone login and gets its role and menu from phoneLogin.
    const login = request.session ? ({ role: 'FleetManager', menu: firstMenu('RIR') } as const) : phoneLogin();
    return { result: add(sent, sent['userName'], login) ? 'added successfully' : 'failed' };
  });
  web.post('/global/companyCreation', dealersAndNewcomers, async request => {
    const sent = fields(request);
    const { userId = '', companyId = '' } = sent;
    const { common, below } = keysOf(catalogueOf('RIR'));
    let isThere = !!accounts.find(companyId, userId);
    // Only a dealer's request creates an administrator. For a newcomer this step merely finds the
    // login made before: with the number as userId it succeeds, and without that login it fails.
    if (!isThere && request.session) isThere = add(sent, userId, { role: 'CompanyAdmin', menu: [...common, ...below] });
    return { result: isThere ? 'updated successfully' : 'failed' };
  });
}
