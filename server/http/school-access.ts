import type { SchoolKey } from '../rights';
import type { Calls } from '../service';
import { SCHOOL_ID } from '../world';

/**
 * Registers routes with data of children. They are only open to the school's own logins whose menu has one of these
 * keys.
 */
export const forSchoolMenus =
  (keys: readonly SchoolKey[], calls: Calls): Calls =>
  (web, service) =>
    void web.register(async scope => {
      scope.addHook('preHandler', async ({ session: { company, user } }, reply) => {
        const menu = (company === SCHOOL_ID && service.accounts.find(company, user)?.menu) || [];
        if (!keys.some(key => menu.includes(key))) return reply.code(403).send({ error: 'Forbidden' });
      });
      calls(scope, service);
    });
