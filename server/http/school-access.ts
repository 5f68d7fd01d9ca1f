import type { FastifyRequest } from 'fastify';
import { fields } from './request';
import type { SchoolKey } from '../rights';
import type { Calls } from '../service';
import { SCHOOL_ID } from '../world';

/**
 * Registers routes with data of children. They are only open to the school's own logins whose menu has one of these
 * keys.
 */
export const only =
  (keys: readonly SchoolKey[], calls: Calls): Calls =>
  (web, service) =>
    void web.register(async scope => {
      scope.addHook('preHandler', async ({ session: { company, user } }, reply) => {
        const menu = (company === SCHOOL_ID && service.accounts.find(company, user)?.menu) || [];
        if (!keys.some(key => menu.includes(key))) return reply.code(403).send({ error: 'Forbidden' });
      });
      calls(scope, service);
    });

/** All values of a request, without blanks around them. */
export const sent = (request: FastifyRequest) => {
  const given = fields(request);
  return (name: string) => given[name]?.trim() ?? '';
};
export const added = (done: boolean) => ({ message: done ? 'Added Successfully' : 'Not added' });
export const updated = (done: boolean) => ({ message: done ? 'Updated Successfully' : 'Not updated' });
/** The answer to a deletion: a bare word if it worked. */
export const gone = (done: boolean) => (done ? 'deleted' : { message: 'Not deleted' });
