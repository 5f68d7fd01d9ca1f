import type { FastifyInstance, FastifyRequest } from 'fastify';
import { activates } from './activation';
import { dealersToo, open } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';

/** A company's logo. */
export function logoCalls(web: FastifyInstance, { accounts, dealers, logos }: Service): void {
  const mayChange = ({ session: { company, user } }: FastifyRequest) => {
    const account = accounts.find(company, user);
    return !!account && logos.mayChange(account);
  };

  web.put('/site/insert/s3', dealersToo, async request => {
    const { file, data } = (request.body as { parts?: { file?: File; data?: string } } | null)?.parts ?? {};
    // the pictures that dealers upload are documents of their customers, and no logos
    const { dealer } = request.session;
    if (dealer) return { message: file && activates(dealers, dealer, data) ? 'Success' : 'Failed' };
    if (!mayChange(request) || !file?.type.startsWith('image/')) return { message: 'Failed' };
    const body = Buffer.from(await file.arrayBuffer());
    logos.keep(request.session.company, file.name, { type: file.type, body });
    return { message: 'Success' };
  });
  web.post('/global/updatesuperAdminlogo', async request => {
    const { suffix = '', logoUrl = '' } = fields(request);
    const { company } = request.session;
    return mayChange(request) && suffix === company && logos.choose(company, logoUrl) ? 'updated' : 'failed';
  });
  /** Open to everybody, because a picture in a page is requested without a token. */
  web.get<{ Params: Record<'owner' | 'name', string> }>('/site/logo/:owner/:name', open, async (request, reply) => {
    const picture = logos.picture(request.params.owner, request.params.name);
    if (!picture) return reply.code(404).send();
    // an SVG drawing may contain scripts: they must not run
    return reply.type(picture.type).header('content-security-policy', "default-src 'none'").send(picture.body);
  });
}
