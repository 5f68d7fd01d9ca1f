import type { FastifyInstance, FastifyRequest } from 'fastify';
import { fields } from './access';
import type { SchoolKey } from '../rights';
import type { Service } from '../service';
import { SCHOOL } from '../world';

export type Calls = (web: FastifyInstance, service: Service) => void;

/** Children's data: only the school's own logins get an answer, and only those whose menu holds one of these keys. */
export const only =
  (keys: readonly SchoolKey[], calls: Calls): Calls =>
  (web, service) =>
    void web.register(async scope => {
      scope.addHook('preHandler', async ({ session: { company, user } }, reply) => {
        const menu = (company === SCHOOL && service.accounts.find(company, user)?.menu) || [];
        if (!keys.some(key => menu.includes(key))) return reply.code(403).send({ error: 'Forbidden' });
      });
      calls(scope, service);
    });

/** What a call gives, without blanks around it. */
export const sent = (request: FastifyRequest) => {
  const given = fields(request);
  return (name: string) => given[name]?.trim() ?? '';
};
export const added = (done: boolean) => ({ message: done ? 'Added Successfully' : 'Not added' });
export const updated = (done: boolean) => ({ message: done ? 'Updated Successfully' : 'Not updated' });
/** A deletion is confirmed with a bare word. */
export const gone = (done: boolean) => (done ? 'deleted' : { message: 'Not deleted' });
