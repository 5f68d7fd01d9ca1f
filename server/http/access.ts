import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isRecord } from '../../src/app/domain/reply';
import { bearer, cookieOf, fields } from './request';
import type { Service } from '../service';
import type { Session } from '../records/sessions';

declare module 'fastify' {
  interface FastifyRequest {
    /** The session of the user who asks. Always there, except for routes that are `open`. */
    session: Session;
  }
  interface FastifyContextConfig {
    /** Open to everybody, without a login. */
    open?: boolean;
    /** Also open to share links, for the vehicle that they show. */
    shared?: boolean;
    /** Open to dealers: only to them, or to fleet users, too. */
    dealers?: 'alone' | 'too';
    /** Open to parents: only to them, or to others, too. */
    parents?: 'alone' | 'too';
    /** Also open without a login for a phone number whose code was just confirmed. */
    newcomers?: boolean;
    /** Changes something under "Manage": only open to logins that have it in their menu. */
    manages?: boolean;
    /** Deletes something: only open to logins that have "Delete" in their menu. */
    deletes?: boolean;
    /** The request has an id for a new company. The route itself checks whether it is taken. */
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
export const deleting = { config: { deletes: true } };
export const managingAndDeleting = { config: { manages: true, deletes: true } };
/** Options for routes where dealers send the id of a new company. */
export const newIds = { config: { dealers: 'alone', newIds: true } } as const;
export const dealersAndNewcomers = { config: { dealers: 'alone', newcomers: true } } as const;

/**
 * The names under which requests give the company's id: `companyId`, `compName`, `corpid`, `brnchName`, `compnyID` and
 * others. `companyName` is not among them: it is the company that hires vehicles.
 */
const COMPANY = /^(company|compny|comp|corp|branch|brnch|school|parent)id$|^(comp|corp|brnch)name$/i;
const BRANCH = /^branchid$/i;
const VEHICLE = /^(vin|vehicleNo)$/;
const DEALER = /^(suffix|createBy)$/i;

/**
 * Checks each request: the user must have signed in, and may only ask about their own company. Dealers may also ask
 * about their customers.
 */
export function checkAccess(web: FastifyInstance, { accounts, codes, dealers, parents, sessions }: Service): void {
  /** Whether a user without an account may ask: all ids in the request must be the confirmed phone number */
  const isNewcomer = (request: FastifyRequest) => {
    const { contact = '', contactNo = contact, ...sent } = fields(request);
    return (
      codes.isConfirmed(contactNo) && Object.keys(sent).every(name => !COMPANY.test(name) || sent[name] === contactNo)
    );
  };
  web.decorateRequest('session');
  web.addHook('preHandler', async (request, reply) => {
    const { config } = request.routeOptions;
    const { open, shared, newcomers, newIds, manages, deletes, dealers: serves, parents: family } = config;
    const session = sessions.find(bearer(request) ?? cookieOf(request.headers));
    if (session) request.session = session;
    if (open) return;
    if (!session && newcomers && isNewcomer(request)) return;
    if (!session) return reply.code(401).send({ error: 'Unauthorized' });

    const { company, user, view, dealer, parent } = session;
    const asked = [...Object.entries(fields(request)), ...(dealer ? listed(request) : [])].filter(([, value]) => value);
    // a parent's only id is the phone number; in requests about reminders, the user's name stands in the place of a
    // branch
    const reaches = (name: string, id: string) => {
      if (parent) return id === user;
      if (dealer && dealers.mayReach(dealer, id)) return true;
      return id === company || (id === user && BRANCH.test(name));
    };
    const served = parent ? family : family !== 'alone' && (dealer ? serves : serves !== 'alone');
    const foreign = asked.some(
      ([name, value]) =>
        (!newIds && COMPANY.test(name) && !reaches(name, value!)) ||
        (!!dealer && DEALER.test(name) && value !== dealer),
    );
    // parents may see the buses of their children
    const buses = parent && parents.buses(user);
    const otherBus =
      buses && asked.some(([name, value]) => VEHICLE.test(name) && value !== 'All' && !buses.has(value!));
    // all tabs of a browser have the same cookie: another parent may have signed in since this tab was opened
    if (parent && foreign) return reply.code(401).send({ error: 'Unauthorized' });
    const hidden = view && (!shared || asked.some(([name, value]) => VEHICLE.test(name) && value !== view.vin));
    const own = accounts.find(company, user);
    // users who sign in by phone number own their vehicles, and may change them without "Manage"
    const mayNotManage = manages && !dealer && !own?.phone && !own?.menu.includes('Manage');
    const mayNotDelete = deletes && !dealer && !own?.menu.includes('Delete');
    const refused = foreign || otherBus || hidden || mayNotManage || mayNotDelete;
    if (!served || refused) return reply.code(403).send({ error: 'Forbidden' });
  });
}

/** The ids in the records of a list. */
const listed = ({ body }: FastifyRequest) =>
  (Array.isArray(body) ? body.filter(isRecord) : [])
    .flatMap(record => Object.entries(record))
    .map(([name, value]): [string, string] => [name, String(value ?? '')]);
