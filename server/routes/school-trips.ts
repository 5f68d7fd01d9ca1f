/*
 * Registers the web calls with which a school keeps its closed days, bus trips and stops, sends
 * broadcasts and reports on messages and attendance. Each group of calls is bound to the menus
 * named in its forSchoolMenus call, and the function at the end hands the web server and the
 * service to the groups one after another. The handlers turn request fields into trimmed text or
 * numbers, let the school's records decide, and translate the outcome into a short reply. A stored
 * change to the closed days is followed by a call that makes the trips drive by them.
 */
import type { FastifyRequest } from 'fastify';
import { fields } from '../http/request';
import { SCHOOL_KEYS } from '../rights';
import { routeNames } from '../records/school';
import { forSchoolMenus } from '../http/school-access';
import { additionReply, deletionReply, trimmedFields, updateReply } from './school-replies';
import { DROP, PICKUP } from '../records/school-trips';
import type { Calls } from '../service';
import { dateOf } from '../time';

/** The school's named lists. */
const lists = forSchoolMenus(SCHOOL_KEYS, (web, { school }) => {
  // The lists are functions, so the trip names are read at each request and a trip added meanwhile
  // appears.
  const named: Record<string, () => string[]> = {
    Lycalert: () => ['1 - SMS', '2 - App', '3 - SMS and app', '4 - No messages'],
    trip: () => school.trips.names(),
    Triptype1: () => [PICKUP, DROP],
    Triptype: () => [PICKUP, DROP, 'Both'],
  };
  web.get('/student/getPreferences', async request => {
    const { key = '' } = fields(request);
    // Without the own-key check, a key such as "toString" would reach a method that every object
    // inherits. An unknown key gives an empty list.
    return Object.hasOwn(named, key) ? named[key]() : [];
  });
});

const days = forSchoolMenus(['School E&D'], (web, { school }) => {
  // The parameters type and reason are names of fields, not their values, because the two forms
  // send them under different names. Without an id the range is a new one.
  const save = (request: FastifyRequest, type: string, reason: string, id?: number) => {
    const of = trimmedFields(request);
    const range = { fromDate: of('fromDate'), toDate: of('toDate'), type: of(type), reason: of(reason) };
    const done = school.days.save(range, id);
    if (done) school.trips.drive();
    return done;
  };
  web.get('/schoolEnableDisable/getschooldisabledate', async () => [...school.days.rows.values()]);
  web.post('/schoolEnableDisable/addschooldisabledate', async request =>
    save(request, 'schoolDateType', 'schoolDateReason') ? 'Success' : 'Failure',
  );
  // A missing or unreadable id becomes -1, not undefined, since undefined would turn the update
  // into an addition.
  web.post('/schoolEnableDisable/updateschooldisabledate', async request =>
    updateReply(save(request, 'type', 'reason', Number(fields(request)['id']) || -1)),
  );
  web.delete('/schoolEnableDisable/deleteschooldisabledate', async request => {
    const done = school.days.rows.delete(Number(fields(request)['id']));
    if (done) school.trips.drive();
    return deletionReply(done);
  });
});

const messages = forSchoolMenus(['Broadcast sms'], (web, { now, school }) => {
  web.get('/report/getbrodcastSms', async () => school.messages);
  web.post('/report/broadcastsms', async request => {
    const of = trimmedFields(request);
    return school.broadcast(of('routeName'), of('tripType'), of('message'), now()) ? 'Success' : 'Failure';
  });
});

const trips = forSchoolMenus(['Route n Trip', 'Student details'], (web, { school }) => {
  const { trips } = school;
  web.get('/routetrip/getRoute', async () => trips.tripRows());
  web.get('/routetrip/getVehiclename', async () => trips.plates());
  web.get('/routetrip/getstopName', async () => trips.places());
  web.get('/routetrip/getBusstop', async () => trips.stopRows());

  const saveTrip = (request: FastifyRequest, id?: number) => {
    const of = trimmedFields(request);
    const trip = {
      plateNo: of('plateNo'),
      tripName: of('tripName'),
      routetype: of('routetype'),
      type: of('type'),
      tripStarttime: of('tripStarttime'),
      tripEndtime: of('tripEndtime'),
    };
    return school.saveTrip(trip, id);
  };
  web.post('/routetrip/addroute', async request => additionReply(saveTrip(request)));
  web.post('/routetrip/updateroute', async request =>
    updateReply(saveTrip(request, Number(fields(request)['tripId']) || -1)),
  );
  // Removal goes through the school and not straight to its trips, because children who ride on
  // the trip have to lose it too.
  web.delete('/routetrip/deleteRoute', async request =>
    deletionReply(school.removeTrip(Number(fields(request)['tripid']))),
  );

  // The stop's name, time and trip are passed on; a position in the request is not read.
  web.post('/routetrip/addBusstop', async request => {
    const of = trimmedFields(request);
    return additionReply(
      trips.saveStop(of('stopName'), of('arrivalTime'), { trip: Number(of('tripId')) || undefined }),
    );
  });
  // The stop is found by its own id, and no trip is passed, so this call does not move a stop to
  // another trip.
  web.post('/routetrip/updateBusstop', async request => {
    const of = trimmedFields(request);
    return updateReply(trips.saveStop(of('stopName'), of('arrivalTime'), { id: Number(of('stopPointId')) || -1 }));
  });
  web.delete('/routetrip/deleteBusstop', async request =>
    deletionReply(trips.removeStop(Number(fields(request)['stopPointId']))),
  );
});

/**
 * Kept apart from the trips so that the broadcast menu opens the route names without opening the
 * calls that change trips.
 */
const routes = forSchoolMenus(['Route n Trip', 'Student details', 'Broadcast sms'], web => {
  web.get('/routetrip/getRoutename', async () => routeNames());
});

/** The types of messages to parents, for the morning and the evening. */
const TOLD = ['ABS(M)', 'BATAT(M)', 'SPFST(E)', 'ABS(E)'];

const reports = forSchoolMenus(['Student details'], (web, { now, school }) => {
  web.post('/report/studentAlertReport', async request => {
    const route = fields(request)['routeType'];
    // A child who rides the route both ways is listed once. A messageAlert of 4 is "No messages"
    // in the Lycalert list, so such a child gets "notsent" for all four types.
    return [...school.children.values()]
      .filter(({ pickupRoute, dropRoute }) => pickupRoute === route || dropRoute === route)
      .map(({ studentName, contactNo, messageAlert }) => ({
        StudentName: studentName,
        Contactno: contactNo,
        Alerts: TOLD.map(type => ({ type, status: messageAlert === 4 ? 'notsent' : 'sent' })),
      }));
  });
  web.post('/report/attendenceReport', async request => {
    // Today stands in when no date is sent. A free day gives an empty list, so nobody counts as
    // absent on it.
    const { date = dateOf(now()) } = fields(request);
    if (school.days.isFree(date)) return [];
    return [...school.children.values()].map(child => ({
      rollNo: child.rollNo,
      firstName: child.studentName,
      classId: child.classId,
      sectionId: child.sectionId,
      mode: school.isAbsent(child, date) ? 'Absent' : 'Present',
    }));
  });
});

/** Routes for the school's open days, its bus trips and its messages to parents. */
export const schoolTripCalls: Calls = (web, service) => {
  for (const calls of [lists, days, messages, trips, routes, reports]) calls(web, service);
};
