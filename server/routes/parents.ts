/*
 * Answers the requests of parents, from the check of a phone number to attendance and the track of
 * a bus. The login exchanges a number and its code for a session, whose token travels in a cookie.
 * The calls behind parentsAlone that concern a parent's children take the number from that session
 * and not from the request.
 */
import type { FastifyInstance } from 'fastify';
import type { AttendanceSummary, SchoolAboutRecord } from '../../src/app/interfaces/parent';
import { open, parentsAlone } from '../http/access';
import { PARENT_COOKIE, fields } from '../http/request';
import type { Service } from '../service';
import { readPeriod } from '../time';
import { SCHOOL_ID, track, wallClock } from '../world';

const ABOUT: SchoolAboutRecord = {
  schoolName: 'City School',
  mailId: 'office@cityschool.example.com',
  contactNo: '0114120900',
  address: 'King Abdullah Rd, Al Olaya, Riyadh',
  describe: 'From kindergarten to middle school. The office is open from Sunday to Thursday, 7 am to 2 pm.',
};
/**
 * The month needs two digits from 01 to 12: 09 fits, but 9 and 13 don't.
 */
const MONTH = /^\d{4}-(0[1-9]|1[0-2])$/;

/** Routes for parents. They sign in with a code, and are identified by a cookie: their requests have no token. */
export function parentCalls(web: FastifyInstance, { codes, fleet, now, parents, sessions }: Service): void {
  web.get('/parentapp/checkUser', open, async request => {
    const isKnown = parents.numbers().includes(fields(request)['parentId'] ?? '');
    return JSON.stringify({ message: isKnown ? 'Available' : 'Not available' });
  });
  web.get('/parentapp/login', open, async (request, reply) => {
    const { parentId = '', otp = '' } = fields(request);
    // The code is only tried for a known number. An unknown number and a wrong code get the same
    // empty list and no cookie, so the answer doesn't tell which of them failed.
    if (!parents.numbers().includes(parentId) || !codes.confirm(parentId, otp)) return [];
    const { token } = sessions.open(SCHOOL_ID, parentId, { parent: true });
    // Scripts in the page can't read the cookie. Without an expiry date, it lasts as long as the
    // browser's session.
    void reply.header('set-cookie', `${PARENT_COOKIE}=${token}; Path=/; HttpOnly; SameSite=Strict`);
    return [{ mainmenu: JSON.stringify(['About', 'Log-Out']) }];
  });

  web.get('/parentapp/dashboard', parentsAlone, async ({ session }) => parents.cards(session.user));
  web.get('/parentapp/routeMap', parentsAlone, async ({ session }) => parents.timelines(session.user));
  web.get('/parentapp/about', parentsAlone, async () => JSON.stringify(ABOUT));
  web.get('/parentapp/getPreferences', parentsAlone, async request =>
    fields(request)['key'] === 'ParentappAlerts' ? parents.alerts(request.session.user) : [],
  );
  web.get('/parentapp/routes', parentsAlone, async request =>
    parents.stops(request.session.user, fields(request)['vin'] ?? ''),
  );

  web.get('/parentapp/attendance', parentsAlone, async (request, reply) => {
    const { stin = '', period = '' } = fields(request);
    // The child is looked up for the signed-in parent, so the number of somebody else's child
    // finds nothing and ends in the same 403 as a malformed month.
    const child = parents.child(request.session.user, stin);
    return child && MONTH.test(period)
      ? parents.attendance(child, period)
      : reply.code(403).send({ error: 'Forbidden' });
  });
  web.get('/parentapp/attendanceReport', parentsAlone, async (request, reply) => {
    const child = parents.child(request.session.user, fields(request)['stin'] ?? '');
    if (!child) return reply.code(403).send({ error: 'Forbidden' });
    // The first seven characters of the local time are the year and the month, in the form that
    // attendance expects.
    const month = wallClock(now()).slice(0, 7);
    const { present, absent } = parents.attendance(child, month);
    const summary: AttendanceSummary = { present: present.length, absent: absent.length, week: '', month };
    return summary;
  });

  web.post('/device/trackhistory', parentsAlone, async request => {
    const { vin, fromDate, toDate } = fields(request);
    const bus = fleet.find(SCHOOL_ID, vin);
    const period = readPeriod(fromDate, toDate, now());
    return { routeGeometry: bus && period ? track(bus, period.from, period.to) : [] };
  });
}
