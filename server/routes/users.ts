/*
 * Registers the routes with which a company's users are listed, added, changed, deleted and given
 * rights. The company always comes from the session, and the asking user's account is looked up
 * anew for each request, so changed rights apply without a new login here. Deleting or renaming a
 * user also closes that user's sessions, and a rename hands over what is stored under the old
 * name.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { parsed } from '../../src/app/domain/reply';
import type { UserAccountRecord } from '../../src/app/interfaces/users';
import { modeOf } from '../records/accounts';
import { managing } from '../http/access';
import { fields } from '../http/request';
import { catalogueOf } from '../rights';
import type { Service } from '../service';
import { SCHOOL_ID } from '../world';

/** A company's users and what each of them may see. */
export function userCalls(web: FastifyInstance, { accounts, fleet, rules, sessions, vehicles, zones }: Service): void {
  const company = (request: FastifyRequest) => request.session.company;
  const asker = ({ session: { company, user } }: FastifyRequest) => accounts.find(company, user);
  // Returning the reply after it has been sent ends the request, so the route's handler does not
  // run. Returning nothing lets it go on.
  const administrates = async (request: FastifyRequest, reply: FastifyReply) => {
    const own = asker(request);
    const may = own?.role === 'CompanyAdmin' || own?.menu.includes('usersManage');
    if (!may) return reply.code(403).send({ error: 'Forbidden' });
  };
  const guarded = { ...managing, preHandler: administrates };
  /** Signs a user out. The open app gets to know it at once. */
  const signOut = (company: string, user: string) => {
    // The sessions are closed before the change is announced, so that whoever reacts to it finds
    // them closed already.
    sessions.closeAll(company, user);
    fleet.changed();
  };
  const remove = (request: FastifyRequest): boolean => {
    const { userName = '' } = fields(request);
    if (userName === request.session.user) return false; // the company may have no other administrator
    // The right is checked first, so without it nothing is removed. An unknown name gives false as
    // well, and nobody is signed out then.
    const gone = !!asker(request)?.menu.includes('Delete') && accounts.remove(company(request), userName);
    if (gone) signOut(company(request), userName);
    return gone;
  };

  const rows = async (request: FastifyRequest) => accounts.rows(company(request));
  web.post('/UserDetailsControll/getAllUserdetails', guarded, async request => ({ status: await rows(request) }));
  web.post('/user/branch/user', guarded, rows);
  web.get('/api/rir/company/branch/user/*', guarded, rows);

  web.post('/UserDetailsControll/insertNewUser', guarded, async request => {
    const added = accounts.add(company(request), request.body as UserAccountRecord);
    return { status: added ? 'persisted' : 'already exist' };
  });
  web.post('/UserDetailsControll/editNewUser', guarded, async request => {
    const sent = request.body as UserAccountRecord;
    // `change` hands back the account as it was before, which is what makes a rename visible:
    // night.shift before and nadia in the request. With an equal name the user stays signed in.
    const before = accounts.change(company(request), sent);
    if (!before) return 'failed';
    if (before.user !== sent.userName) {
      signOut(before.company, before.user);
      // what belongs to the user is stored under the name, and moves to the new one
      for (const all of [rules, vehicles, zones]) all.passOn(before.company, before.user, sent.userName);
    }
    return '{}';
  });
  // Both delete routes share `remove` and differ in how they report a refusal: this one with
  // status 409, the next with "failed" in a normal reply.
  web.delete('/user/delete/user', guarded, async (request, reply) =>
    remove(request) ? 'deleted' : reply.code(409).send('not deleted'),
  );
  web.delete('/UserDetailsControll/deleteUser', guarded, async request => ({
    status: remove(request) ? 'deleted' : 'failed',
  }));

  web.get('/global/getUserFeutures', guarded, async (request, reply) => {
    const user = accounts.find(company(request), fields(request)['userId'] ?? '');
    if (!user) return reply.code(404).send({ error: 'No such user' });
    return catalogueOf(modeOf(user), user.phone, user.company === SCHOOL_ID);
  });
  /** The user gets the new rights with the next login. */
  web.put('/user/setUserMainMenu', guarded, async request => {
    const { email = '', mainMenu } = fields(request);
    const user = accounts.find(company(request), email);
    // The menu arrives as JSON text. An empty list counts as a failure, so a user is never left
    // with no rights at all through this call, and the old menu stays.
    const menu = parsed<string[]>(mainMenu, []);
    if (!user || !menu.length) return 'failed';
    user.menu = menu;
    return 'success';
  });
}
