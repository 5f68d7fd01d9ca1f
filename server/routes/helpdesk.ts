import type { FastifyInstance, FastifyRequest } from 'fastify';
import { fields } from '../http/request';
import { HelpDesk } from '../records/helpdesk';
import type { Service } from '../service';

const PAGE = 30;
const page = <T>(list: readonly T[], number = '1') => list.slice((Number(number) - 1) * PAGE, Number(number) * PAGE);

const SIGNS: Record<string, string> = { '&lt;': '<', '&gt;': '>', '&amp;': '&' };
/** The text of what comes as HTML. */
const textOf = (html: string) =>
  html
    .replace(/<br>/g, '\n')
    .replace(/<[^>]*>/g, '')
    .replace(/&(lt|gt|amp);/g, sign => SIGNS[sign]);

/** The text and the files of an answer. */
function answer(request: FastifyRequest): { text: string; files: File[] } {
  const { form } = (request.body ?? {}) as { form?: FormData };
  const text = form ? form.get('body') : fields(request)['body'];
  return { text: textOf(String(text ?? '')), files: (form?.getAll('attachments[]') ?? []) as File[] };
}

/**
 * The help desk, as far as the app uses it. It is a separate service, which does not know the tracking server's logins.
 */
export function helpDeskCalls(web: FastifyInstance, { now }: Service): void {
  const desk = new HelpDesk(now);

  web.get('/contacts', async request => page(desk.contacts, fields(request)['page']));
  web.post('/contacts', async request => {
    const { name = '', email = '', mobile = '' } = fields(request);
    return desk.addContact(name, email, mobile);
  });

  web.get('/tickets', async request => page(desk.ticketsOf(Number(fields(request)['requester_id']))));
  web.post('/tickets', async request => {
    const { subject = '', description = '', requester_id } = fields(request);
    return desk.open(Number(requester_id), subject.trim(), textOf(description));
  });

  web.get('/tickets/:id/conversations', async (request, reply) => {
    const { id, page: number } = fields(request);
    const said = desk.conversation(Number(id));
    return said ? page(said, number) : reply.code(404).send();
  });
  web.post('/tickets/:id/reply', async (request, reply) => {
    const id = Number(fields(request)['id']);
    const { text, files } = answer(request);
    if (!desk.conversation(id)) return reply.code(404).send();
    if (!text) return reply.code(400).send({ description: 'Validation failed' });
    return desk.say(id, text, { incoming: true, files: await Promise.all(files.map(file => desk.keep(file))) });
  });

  web.get('/files/:id', async (request, reply) => {
    const file = desk.file(Number(fields(request)['id']));
    if (!file) return reply.code(404).send();
    // somebody may have uploaded a web page: it must not run scripts at the app's own address
    reply.headers({ 'content-security-policy': "script-src 'none'", 'x-content-type-options': 'nosniff' });
    const name = encodeURIComponent(file.name).replaceAll("'", '%27'); // browsers drop a name with an apostrophe
    reply.header('content-disposition', `inline; filename*=UTF-8''${name}`);
    return reply.type(file.content_type).send(file.body);
  });
}
