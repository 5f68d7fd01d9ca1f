import type { SchoolKey } from '../rights';
import type { Calls } from '../service';
import { SCHOOL_ID } from '../world';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** The only key that opens this route, in place of those of its group. */
    schoolKey?: SchoolKey;
  }
}
export const onlyWith = (schoolKey: SchoolKey) => ({ config: { schoolKey } });

/**
 * Registers routes with data of children. They are only open to the school's own logins whose menu has one of these
 * keys.
 */
export const forSchoolMenus =
  (keys: readonly SchoolKey[], calls: Calls): Calls =>
  (web, service) =>
    void web.register(async scope => {
      scope.addHook('preHandler', async ({ session: { company, user }, routeOptions }, reply) => {
        const menu = (company === SCHOOL_ID && service.accounts.find(company, user)?.menu) || [];
        const { schoolKey } = routeOptions.config;
        if (!(schoolKey ? [schoolKey] : keys).some(key => menu.includes(key)))
          return reply.code(403).send({ error: 'Forbidden' });
      });
      calls(scope, service);
    });
