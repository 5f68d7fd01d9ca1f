import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isRecord } from '../../src/app/domain/reply';
import type { TokenSession } from '../records/sessions';
import type { Service } from '../service';
import { bearer, cookieOf, fields } from './request';

/** The kinds of users. A newcomer has no login yet, only a phone number whose code was just confirmed. */
type Caller = 'newcomer' | 'share link' | 'parent' | 'dealer' | 'fleet user';

declare module 'fastify' {
  interface FastifyRequest {
    /** The session of the user who asks. Always there, except for routes that are open to everybody or to newcomers. */
    session: TokenSession;
  }
  interface FastifyContextConfig {
    /** Open to everybody, without a login. */
    open?: boolean;
    /** Who may call the route. Without this list, only fleet users may. */
    callers?: readonly Caller[];
    /** Shows or changes something under "Manage": only open to fleet users who have it in their menu. */
    manages?: boolean;
    /** Deletes something: only open to fleet users who have "Delete" in their menu. */
    deletes?: boolean;
    /** The request has an id for a new company. The route itself checks whether it is taken. */
    newIds?: boolean;
  }
}

const openTo = (...callers: Caller[]) => ({ config: { callers } });

// The options of routes. A route without any of them is open to fleet users.
export const open = { config: { open: true } };
export const shared = openTo('fleet user', 'share link');
export const sharedAndParents = openTo('fleet user', 'share link', 'parent');
export const allUsers = openTo('fleet user', 'dealer', 'parent');
export const parentsAlone = openTo('parent');
export const dealersToo = openTo('fleet user', 'dealer');
export const dealersAlone = openTo('dealer');
export const dealersAndNewcomers = openTo('dealer', 'newcomer');
export const managing = { config: { manages: true } };
export const deleting = { config: { deletes: true } };
export const managingAndDeleting = { config: { manages: true, deletes: true } };
/** For dealers who send the id of a new company. */
export const newIds = { config: { ...dealersAlone.config, newIds: true } };

/** `unknown` asks the user to sign in (401), `forbidden` does not (403). */
type Decision = 'allowed' | 'unknown' | 'forbidden';

/** Checks each request before its route answers it. */
export function checkAccess(web: FastifyInstance, service: Service): void {
  web.decorateRequest('session');
  web.addHook('preHandler', async (request, reply) => {
    const session = service.sessions.find(bearer(request) ?? cookieOf(request.headers));
    if (session) request.session = session;
    const decision = decide(request, session, service);
    if (decision === 'unknown') return reply.code(401).send({ error: 'Unauthorized' });
    if (decision === 'forbidden') return reply.code(403).send({ error: 'Forbidden' });
  });
}

/**
 * Who may call what: each kind of user has a function below. The data of children has one more lock: see
 * `school-access.ts`.
 */
function decide(request: FastifyRequest, session: TokenSession | undefined, service: Service): Decision {
  if (request.routeOptions.config.open) return 'allowed';
  if (!session) return forNobody(request, service);
  if (session.view) return forShareLink(request, session);
  if (session.parent) return forParent(request, session, service);
  if (session.dealer) return forDealer(request, session, service);
  return forFleetUser(request, session, service);
}

/** Without a login, only newcomers get answers, and only about the phone number that they have confirmed. */
function forNobody(request: FastifyRequest, { codes }: Service): Decision {
  if (!isOpenTo('newcomer', request)) return 'unknown';
  const sent = fields(request);
  const number = sent['contactNo'] ?? sent['contact'] ?? '';
  if (!codes.isConfirmed(number)) return 'unknown';
  // the id of a newcomer's company is this number, and never empty
  const companies = Object.keys(sent).filter(name => COMPANY.test(name));
  if (!companies.every(name => sent[name] === number)) return 'unknown';
  return 'allowed';
}

/** A share link shows one vehicle of the company whose user has made it. */
function forShareLink(request: FastifyRequest, session: TokenSession): Decision {
  if (!isOpenTo('share link', request)) return 'forbidden';
  if (!companiesIn(request).every(company => isOwn(company, session))) return 'forbidden';
  if (!vehiclesIn(request).every(vin => vin === session.view?.vin)) return 'forbidden';
  return 'allowed';
}

/** Parents are known by their phone number, and see the buses of their children. */
function forParent(request: FastifyRequest, { user }: TokenSession, { parents }: Service): Decision {
  // all tabs of a browser have the same cookie: another parent may have signed in since this tab was opened
  if (!companiesIn(request).every(({ id }) => id === user)) return 'unknown';
  if (!isOpenTo('parent', request)) return 'forbidden';
  const buses = parents.buses(user);
  if (!vehiclesIn(request).every(vin => vin === 'All' || buses.has(vin))) return 'forbidden';
  return 'allowed';
}

/** Dealers may ask about their own company and their customers, in their own name. */
function forDealer(request: FastifyRequest, session: TokenSession, { dealers }: Service): Decision {
  if (!isOpenTo('dealer', request)) return 'forbidden';
  const { dealer = '' } = session;
  const mayReach = (company: SentId) => isOwn(company, session) || dealers.mayReach(dealer, company.id);
  // dealers also send lists whose records name their customers
  const list = Array.isArray(request.body) ? request.body.filter(isRecord) : [];
  for (const record of [fields(request), ...list]) {
    if (!companiesIn(request, record).every(mayReach)) return 'forbidden';
    if (!idsIn(record, DEALER).every(({ id }) => id === dealer)) return 'forbidden';
  }
  return 'allowed';
}

/** Fleet users may ask about their own company. What they may change depends on their menu. */
function forFleetUser(request: FastifyRequest, session: TokenSession, { accounts }: Service): Decision {
  if (!isOpenTo('fleet user', request)) return 'forbidden';
  if (!companiesIn(request).every(company => isOwn(company, session))) return 'forbidden';
  const { manages, deletes } = request.routeOptions.config;
  const account = accounts.find(session.company, session.user);
  // users who sign in by phone number own their vehicles, and may change them without "Manage"
  if (manages && !account?.phone && !account?.menu.includes('Manage')) return 'forbidden';
  if (deletes && !account?.menu.includes('Delete')) return 'forbidden';
  return 'allowed';
}

function isOpenTo(caller: Caller, request: FastifyRequest): boolean {
  const { callers = ['fleet user'] } = request.routeOptions.config;
  return callers.includes(caller);
}

/**
 * The names under which requests give the company's id: `companyId`, `compName`, `corpid`, `brnchName`, `compnyID` and
 * others. `companyName` is not among them: it is the company that hires vehicles.
 */
const COMPANY = /^(company|compny|comp|corp|branch|brnch|school|parent)id$|^(comp|corp|brnch)name$/i;
const BRANCH = /^branchid$/i;
const VEHICLE = /^(vin|vehicleNo)$/;
const DEALER = /^(suffix|createBy)$/i;

interface SentId {
  /** The field in which it was sent. */
  name: string;
  id: string;
}

/** The ids of one kind. Empty fields ask about nothing. */
const idsIn = (record: object, kind: RegExp): SentId[] =>
  Object.entries(record)
    .map(([name, value]) => ({ name, id: String(value ?? '') }))
    .filter(({ name, id }) => id && kind.test(name));

const vehiclesIn = (request: FastifyRequest) => idsIn(fields(request), VEHICLE).map(({ id }) => id);

/** The companies that a request asks about. A new id belongs to nobody yet. */
const companiesIn = (request: FastifyRequest, record: object = fields(request)) =>
  request.routeOptions.config.newIds ? [] : idsIn(record, COMPANY);

/**
 * Whether a company is the user's own. In requests about reminders, the user's name stands in the place of a branch.
 */
function isOwn({ name, id }: SentId, { company, user }: TokenSession): boolean {
  return id === company || (id === user && BRANCH.test(name));
}
