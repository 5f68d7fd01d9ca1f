import type { FastifyInstance } from 'fastify';
import { fields } from '../gate';
import type { Service } from '../service';

const PAGE = 30;

interface Ticket {
  id: number;
  requester_id: number;
  subject: string;
  status: number;
  created_at: string;
  updated_at: string;
  conversation: Entry[];
}

interface Entry {
  id: number;
  ticket_id: number;
  body_text: string;
  incoming: boolean;
  created_at: string;
  attachments: { name: string }[];
}

/** The outside help desk, as far as the client speaks with it. It knows nothing of the tracking server's logins. */
export function helpDeskCalls(desk: FastifyInstance, { now }: Service): void {
  const contacts: { id: number; name: string; email: string; mobile: string }[] = [];
  const tickets: Ticket[] = [];
  let lastId = 1000;

  const page = <T>(list: T[], number = '1') => list.slice((Number(number) - 1) * PAGE, Number(number) * PAGE);
  const entry = (ticket: Ticket, text: string, incoming: boolean, files: string[] = []): Entry => {
    const created_at = now().toISOString();
    const attachments = files.map(name => ({ name }));
    const made = { id: ++lastId, ticket_id: ticket.id, body_text: text, incoming, created_at, attachments };
    ticket.conversation.push(made);
    ticket.updated_at = created_at;
    return made;
  };

  desk.get('/contacts', async request => page(contacts, fields(request)['page']));
  desk.post('/contacts', async request => {
    const { name = '', email = '', mobile = '' } = fields(request);
    const contact = { id: ++lastId, name, email, mobile };
    contacts.push(contact);
    return contact;
  });

  desk.get('/tickets', async request => {
    const theirs = tickets.filter(ticket => ticket.requester_id === Number(fields(request)['requester_id']));
    return page(theirs).map(({ conversation: _, ...ticket }) => ticket);
  });
  desk.post('/tickets', async request => {
    const { subject = '', description = '', requester_id } = fields(request);
    const at = now().toISOString();
    const about = {
      id: ++lastId,
      requester_id: Number(requester_id),
      subject,
      status: 2,
      created_at: at,
      updated_at: at,
    };
    const ticket: Ticket = { ...about, conversation: [] };
    tickets.push(ticket);
    entry(ticket, description, true);
    return about;
  });

  desk.get('/tickets/:id/conversations', async (request, reply) => {
    const { id, page: number } = fields(request);
    const ticket = tickets.find(one => one.id === Number(id));
    return ticket ? page(ticket.conversation, number) : reply.code(404).send();
  });
  desk.post('/tickets/:id/reply', async (request, reply) => {
    const ticket = tickets.find(one => one.id === Number(fields(request)['id']));
    if (!ticket) return reply.code(404).send();
    // a form with files arrives as text
    const files = typeof request.body === 'string' ? [...request.body.matchAll(/filename="([^"]*)"/g)] : [];
    return entry(
      ticket,
      fields(request)['body'] ?? '.',
      true,
      files.map(([, name]) => name),
    );
  });
}
