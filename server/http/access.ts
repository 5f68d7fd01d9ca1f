import type { IncomingHttpHeaders } from 'node:http';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isRecord } from '../../src/app/domain/reply';
import type { Service } from '../service';
import type { Session } from '../records/sessions';

declare module 'fastify' {
  interface FastifyRequest {
    /** Always there, but in calls that are open. */
    session: Session;
  }
  interface FastifyContextConfig {
    /** Answers without a login. */
    open?: boolean;
    /** Answers a share link's token too, for its own vehicle. */
    shared?: boolean;
    /** Answers dealers: them alone, or companies as well. */
    dealers?: 'alone' | 'too';
    /** Answers parents: them alone, or others as well. */
    parents?: 'alone' | 'too';
    /** Answers, without a login too, for a phone number whose code was just confirmed. */
    newcomers?: boolean;
    /** Changes what stands under "Manage": only logins that hold it get an answer. */
    manages?: boolean;
    /** Is given ids for new companies, and says itself whether one is taken. */
    newIds?: boolean;
  }
}

export const open = { config: { open: true } };
export const shared = { config: { shared: true } };
export const sharedAndParents = { config: { shared: true, parents: 'too' } } as const;
export const parentsAlone = { config: { parents: 'alone' } } as const;
export const everybody = { config: { dealers: 'too', parents: 'too' } } as const;
export const dealersAlone = { config: { dealers: 'alone' } } as const;
export const dealersToo = { config: { dealers: 'too' } } as const;
export const managing = { config: { manages: true } };
export const managingAndDealers = { config: { manages: true, dealers: 'too' } } as const;
/** Dealers alone, with ids that new companies may get. */
export const newIds = { config: { dealers: 'alone', newIds: true } } as const;
export const dealersAndNewcomers = { config: { dealers: 'alone', newcomers: true } } as const;

/**
 * The names under which calls give the company: `companyId`, `compName`, `corpid`, `brnchName`, `compnyID` and
 * others. A `companyName` is another one's: who hires vehicles.
 */
const COMPANY = /^(company|compny|comp|corp|branch|brnch|school|parent)id$|^(comp|corp|brnch)name$/i;
const BRANCH = /^branchid$/i;
const VEHICLE = /^(vin|vehicleNo)$/;
const DEALER = /^(suffix|createBy)$/i;

export const bearer = (request: FastifyRequest) => /^Bearer (\S+)$/.exec(request.headers.authorization ?? '')?.[1];

/** Keeps a parent's token: their calls carry none. */
export const COOKIE = 'parent';
export const cookieOf = ({ cookie = '' }: IncomingHttpHeaders, name = COOKIE) =>
  new RegExp(`(?:^|; )${name}=([\\w-]+)`).exec(cookie)?.[1];

/** What a call gives, in its address and its body, as texts. */
export function fields(request: FastifyRequest): Record<string, string | undefined> {
  const { body, query, params } = request;
  const record = typeof body === 'object' && !Array.isArray(body) ? body : {};
  const texts: Record<string, string> = {};
  const asked = { ...(query as object), ...(params as object), ...written(params), ...record };
  for (const [name, value] of Object.entries(asked))
    if (value != null) texts[name] = typeof value === 'string' ? value : JSON.stringify(value);
  return texts;
}

/** Some calls write their record as JSON behind the path. */
export function written(params: unknown): object | undefined {
  const text = (params as Record<string, string> | null)?.['*'];
  if (!text?.startsWith('{')) return undefined;
  try {
    return JSON.parse(text) as object;
  } catch {
    return undefined;
  }
}

/** Bodies are JSON whatever they call themselves; what isn't JSON stays text. Files come in `parts`, or all of them in `form`. */
export function readAnyBody(app: FastifyInstance): void {
  const json = app.getDefaultJsonParser('error', 'error');
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('*', { parseAs: 'string' }, (request, body, done) => {
    if (/^\s*[[{]/.test(String(body))) json(request, String(body), done);
    else done(null, body);
  });
  app.addContentTypeParser(
    'multipart/form-data',
    { parseAs: 'buffer' },
    async ({ headers }: FastifyRequest, body: Buffer) => {
      const sent = new Response(new Uint8Array(body), {
        headers: { 'content-type': headers['content-type']! },
      });
      const form = await sent.formData();
      return { parts: Object.fromEntries(form), form };
    },
  );
}

/** Lets in who has signed in, and only to their own company; a dealer also to customers. */
export function checkAccess(web: FastifyInstance, { accounts, codes, dealers, parents, sessions }: Service): void {
  /** Everything that they ask for is called by their number. */
  const isNewcomer = (request: FastifyRequest) => {
    const { contact = '', contactNo = contact, ...sent } = fields(request);
    return (
      codes.isConfirmed(contactNo) && Object.keys(sent).every(name => !COMPANY.test(name) || sent[name] === contactNo)
    );
  };
  web.decorateRequest('session');
  web.addHook('preHandler', async (request, reply) => {
    const { open, shared, newcomers, newIds, manages, dealers: serves, parents: family } = request.routeOptions.config;
    const session = sessions.find(bearer(request) ?? cookieOf(request.headers));
    if (session) request.session = session;
    if (open) return;
    if (!session && newcomers && isNewcomer(request)) return;
    if (!session) return reply.code(401).send({ error: 'Unauthorized' });

    const { company, user, view, dealer, parent } = session;
    const asked = [...Object.entries(fields(request)), ...(dealer ? listed(request) : [])].filter(([, value]) => value);
    // parents are called by their number alone; reminders have the user's name in the place of a branch
    const reaches = (name: string, id: string) =>
      parent
        ? id === user
        : id === company || (id === user && BRANCH.test(name)) || (!!dealer && dealers.mayReach(dealer, id));
    const served = parent ? family : family !== 'alone' && (dealer ? serves : serves !== 'alone');
    const foreign = asked.some(
      ([name, value]) =>
        (!newIds && COMPANY.test(name) && !reaches(name, value!)) ||
        (!!dealer && DEALER.test(name) && value !== dealer),
    );
    // a parent sees the buses that the children ride
    const buses = parent && parents.buses(user);
    const others = buses && asked.some(([name, value]) => VEHICLE.test(name) && value !== 'All' && !buses.has(value!));
    // a browser's tabs share the cookie: in this one somebody had signed in before
    if (parent && foreign) return reply.code(401).send({ error: 'Unauthorized' });
    const hidden = view && (!shared || asked.some(([name, value]) => VEHICLE.test(name) && value !== view.vin));
    const own = accounts.find(company, user);
    // who signs in by phone number owns the vehicles
    const watches = manages && !dealer && !own?.phone && !own?.menu.includes('Manage');
    if (!served || foreign || others || hidden || watches) return reply.code(403).send({ error: 'Forbidden' });
  });
}

/** What the records of a list give. */
const listed = ({ body }: FastifyRequest) =>
  (Array.isArray(body) ? body.filter(isRecord) : [])
    .flatMap(record => Object.entries(record))
    .map(([name, value]): [string, string] => [name, String(value ?? '')]);
