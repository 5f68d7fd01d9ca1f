/*
 * Keeps the schedules for report mails in memory, so they are gone after a restart. Saving one
 * ties it to the account of the session, and listing, stopping, starting and deleting compare that
 * account with the one of the current request.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { RecurrenceRecord } from '../../src/app/domain/reports/schedule';
import { open } from '../http/access';
import { fields } from '../http/request';
import type { Account } from '../records/accounts';
import type { Service } from '../service';
import { wallClock } from '../world';

/** Mail to this address is refused. */
const UNKNOWN = 'nobody@example.com';

/** Schedules for reports by mail. This server stores them, but sends no mail. */
export function reportMailCalls(web: FastifyInstance, { accounts, now }: Service): void {
  /** The owner is an account, and not its name, which may change. */
  const schedules = new Map<string, RecurrenceRecord & { owner?: Account }>();
  // The number only goes up, so the id of a deleted schedule is not given out again.
  let next = 11;
  const owner = ({ session: { company, user } }: FastifyRequest) => accounts.find(company, user);
  const text = (reply: FastifyReply, value: unknown) => reply.type('text/plain').send(JSON.stringify(value));

  web.get('/alert/emailvalidation/*', open, async (request, reply) => {
    // One refused address among several, separated by commas, makes the whole status false.
    const addresses = (fields(request)['email1'] ?? '').split(',').filter(Boolean);
    return text(reply, { status: !addresses.includes(UNKNOWN) });
  });
  web.get('/ReportController/SaveRecurrence/*', async (request, reply) => {
    const { reportType = '', multivins = '', email = '' } = fields(request);
    const id = String(next++);
    const emailAddress = email.replace(/,$/, '');
    const record = {
      id,
      status: 'Started',
      createdon: wallClock(now()),
      type: reportType,
      plateno: multivins,
      emailAddress,
    };
    schedules.set(id, { ...record, owner: owner(request) });
    return reply.type('text/plain').send('persisted');
  });
  web.get('/ReportController/getRecurrencedata/*', async (request, reply) => {
    // Accounts are compared as objects, so a schedule stays with its owner as long as the lookup
    // returns the same object.
    const own = [...schedules.values()].filter(schedule => schedule.owner === owner(request));
    return text(
      reply,
      own.map(({ owner: _, ...schedule }) => schedule),
    );
  });

  // Wraps an action so that it runs for each id in a list such as "11,12,". Schedules of another
  // account are passed over, and the answer is still "Success".
  const change =
    (act: (id: string, start: boolean) => void) => async (request: FastifyRequest, reply: FastifyReply) => {
      const { id = '', start } = fields(request);
      for (const one of id.split(',').filter(Boolean))
        if (schedules.get(one)?.owner === owner(request)) act(one, start === 'start');
      return text(reply, { message: 'Success' });
    };
  // The same route also resumes a schedule: a start parameter with the value "start" sets it to
  // Started, any other value or none to Stopped.
  web.get(
    '/ReportController/stoprecurrence/*',
    change((id, start) => (schedules.get(id)!.status = start ? 'Started' : 'Stopped')),
  );
  web.get(
    '/ReportController/deletrecurrencedata/*',
    change(id => schedules.delete(id)),
  );
}
