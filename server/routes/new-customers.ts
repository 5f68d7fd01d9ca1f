import type { FastifyInstance } from 'fastify';
import { type Account, person } from '../account-seeds';
import { dealersAlone, fields } from '../gate';
import { catalogueOf, firstMenu, keysOf } from '../rights';
import type { Service } from '../service';

/** A dealer's new customer: the company first, then its two logins. */
export function newCustomerCalls(web: FastifyInstance, { accounts, dealers }: Service): void {
  web.post('/user/provider/company', dealersAlone, async request => {
    const { companyID: id = '', companyName: name = '', providerName, password } = fields(request);
    if (!id || !password || providerName !== request.session.company) return { 'Error Message': 'Details missing.' };
    if (dealers.customers.has(id) || !dealers.isFree(id)) return { 'Error Message': 'Company already exist.' };
    dealers.addCustomer({ id, name, user: id, dealer: request.session.dealer! });
    return { Message: 'Company added successfully.' };
  });

  /** Callers write some names in two ways. */
  const add = (sent: Record<string, string | undefined>, login: Pick<Account, 'user' | 'role' | 'menu'>) => {
    const { companyId: company = '', password } = sent;
    if (!password || !dealers.customers.has(company) || accounts.find(company, login.user)) return false;
    const { firstName = company, useraddress1 = '', useraddress2 = '', userCountry = '' } = sent;
    const contact = sent['contactNo'] ?? sent['contact'] ?? '';
    const mail = sent['emailId'] ?? sent['email'] ?? '';
    const about = { ...person(login.user, firstName), contact, mail, country: userCountry };
    accounts.all.push({ ...about, ...login, company, password, address1: useraddress1, address2: useraddress2 });
    return true;
  };
  web.post('/global/newFleetCreation', dealersAlone, async request => {
    const sent = fields(request);
    const added = add(sent, { user: sent['userName'] ?? '', role: 'FleetManager', menu: firstMenu('RIR') });
    return { result: added ? 'added successfully' : 'failed' };
  });
  web.post('/global/companyCreation', dealersAlone, async request => {
    const sent = fields(request);
    const { common, below } = keysOf(catalogueOf('RIR'));
    const added = add(sent, { user: sent['userId'] ?? '', role: 'CompanyAdmin', menu: [...common, ...below] });
    return { result: added ? 'updated successfully' : 'failed' };
  });
}
