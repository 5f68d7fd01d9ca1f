/*
 * Answers the calls that list, add, change and delete alert rules, and the admin server's call to
 * reload them. The rule calls take the asking company and user from the session, add whether that
 * user is an administrator, and leave the work to the rules records.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { parsed } from '../../src/app/domain/reply';
import type { AlertConfigRequest } from '../../src/app/interfaces/alert-rules';
import { fields } from '../http/request';
import type { RuleUser } from '../records/rules';
import type { Service } from '../service';

/** `'V1','V2'` */
const VEHICLES = /^'[^'\\]*'(,'[^'\\]*')*$/;

export function alertRuleCalls(web: FastifyInstance, { accounts, rules }: Service): void {
  const asker = ({ session: { company, user } }: FastifyRequest): RuleUser => ({
    company,
    user,
    admin: accounts.find(company, user)?.role === 'CompanyAdmin',
  });

  web.post('/Alert/DCData', async request => {
    const rows = rules.rows(asker(request), (fields(request)['Where'] ?? '').split(','));
    // Finding no rows is answered with an empty text, not with an empty list.
    return rows.length ? rows : '';
  });

  web.post('/Alert/add', async (request, reply) => {
    const { mode, addalertJson, multi } = (request.body ?? {}) as Record<string, unknown>;
    const asks = asker(request);
    const sent = (Array.isArray(multi) ? multi : [addalertJson]).map(text =>
      parsed<AlertConfigRequest | null>(text, null),
    );
    // One rule without a type, or of another company, rejects the whole request before anything is
    // stored. The first test also catches null, so companyId is only read from a real rule.
    if (sent.some(rule => !rule?.alerttype || rule.companyId !== asks.company))
      return reply.code(400).send({ error: 'Bad Request' });
    const requests = sent as AlertConfigRequest[];
    // Anything but 'new', even a missing mode, means a change.
    if (mode !== 'new')
      return rules.change(asks, requests) ? 'persisted' : reply.code(409).send({ error: 'Rule deleted' });
    return requests.every(rule => rules.add(asks, rule)) ? 'persisted' : 'Alerts Already Exits,Not persisted';
  });

  web.post('/Alert/delete', async request => {
    const { alertType = '', alertVin = '', userId = '' } = fields(request);
    rules.remove(asker(request), alertType, alertVin, userId);
    return 'deleted';
  });

  web.get('/logins/preference/*', async () => ({}));
}

/**
 * Has the admin server read the alert rules again. This server has only one table of rules, so there is nothing to do.
 */
export function ruleCacheCalls(admin: FastifyInstance, { fleet }: Service): void {
  admin.post('/api/alerts/config', async request => {
    const { method, vin = '' } = fields(request);
    // Held as functions so that only the named check runs: several vehicles need a quoted list, a
    // single one must be in the fleet, and the whole company needs an empty vin.
    const isKnown = {
      alertconfigCacheByMultiVins: () => VEHICLES.test(vin),
      alertconfigCache: () => !!fleet.find(request.session.company, vin),
      alertconfigCompanyCache: () => !vin,
    }[method as string];
    return isKnown?.() ? 'Done' : 'Error';
  });
}
