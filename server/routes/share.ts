/*
 * Hands out short links to a vehicle's track and turns them back into full ones. A client first
 * gets a token for a session with an empty view, builds a full link with it, and sends that link
 * to be shortened. Shortening ties the session to one vehicle and period, and the full link is
 * then kept in memory under a random id. The demo link takes a shorter way: it is built on the
 * server when it is first asked for.
 */
import { randomBytes } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import { open } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { HOUR_MS, readMoment } from '../time';
import { measure } from '../trips';
import { wallClock } from '../world';

const DEMO_LINK = 'demo';
const HALF_A_DAY_MS = 12 * HOUR_MS;

/** Routes for links that show a vehicle's track without a login. */
export function shareCalls(web: FastifyInstance, { accounts, fleet, now, sessions }: Service): void {
  const links = new Map<string, string>();

  /**
   * The share link that exists from the start. It shows the last twelve hours of the first demo vehicle that has moved
   * in them.
   */
  const demoLink = () => {
    const { company, user } = accounts.all[0];
    const from = new Date(+now() - HALF_A_DAY_MS);
    const to = now();
    const vehicles = fleet.choose(company);
    // When no vehicle has covered any distance in the period, the first one is used, so the link
    // exists anyway.
    const { vin } = vehicles.find(asset => measure(asset, from, to).metres) ?? vehicles[0];
    const { token } = sessions.open(company, user, { view: { vin, from, to } });
    const period = [from, to].map(at => wallClock(at).replace(' ', 'T')).join('#');
    return ['http:', '', 'localhost', '#', 'trackhistory', vin, period, 'RIR', company, token].join('/');
  };

  web.post('/authenticatebyuser', async request => {
    const { companyname = '', username = '', password = '' } = fields(request);
    const account = accounts.find(companyname, username);
    return accounts.check(account, password) ? { token: sessions.open(companyname, username, { view: {} }).token } : {};
  });

  web.post('/device/trackApigenerate', async request => {
    const { fullURL = '' } = fields(request);
    // Split at "/", the link gives "http:", "", the host, "#" and "trackhistory" before the VIN,
    // so slice(5) starts at the VIN. The skipped part is "RIR".
    const [vin, period = '', , company, token] = fullURL.split('/').slice(5);
    const [from, to] = period.split('#').map(readMoment);
    const view = sessions.find(token);
    // The token's session must have a view without a vehicle. Once a link is made, the view has a
    // VIN, so the same token can't be used for a second link.
    const known = view?.view && !view.view.vin && view.company === company && fleet.find(request.session.company, vin);
    if (!known || !from || !to || company !== request.session.company) return { error: 'Not a link' };
    view.view = { vin, from, to };
    const shortURL = randomBytes(6).toString('base64url');
    links.set(shortURL, fullURL);
    return { shortURL };
  });

  web.get('/device/trackGetFullApi/:id', open, async request => {
    const { id = '' } = fields(request);
    // Built once and then kept, so the twelve hours are counted back from the first request and
    // not from each one.
    if (id === DEMO_LINK && !links.has(id)) links.set(id, demoLink());
    return { fullURL: links.get(id) ?? 'Error' };
  });
}
