/*
 * Registers the web calls with which a school's office lists, adds, changes and deletes its
 * classes, parents, tags, gates and students. Most writes share one save helper per group, which
 * trims the fields and hands them to the school's records, and the boolean that comes back becomes
 * the reply. Groups that the student form also needs are open to its menu, with onlyWith closing
 * their updates and deletions again. Parents are written here directly, because a changed number
 * also concerns their children and open sessions.
 */
import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { ParentListRow } from '../../src/app/interfaces/school';
import { fields } from '../http/request';
import { routeNames } from '../records/school';
import { forSchoolMenus, onlyWith } from '../http/school-access';
import { additionReply, deletionReply, trimmedFields, updateReply } from './school-replies';
import type { Calls } from '../service';
import { SCHOOL_ID } from '../world';

// the form of a student also adds classes, parents and tags, but changes and deletes none
const classes = forSchoolMenus(['Class details', 'Student details'], (web, { school }) => {
  web.get('/class/getClass', async () => [...school.classes.values()]);
  // The flag isNew tells saveClass whether to add or to change, so that an addition does not
  // overwrite a class with the same classId and sectionId.
  const save = (request: FastifyRequest, isNew: boolean) => {
    const of = trimmedFields(request);
    const classId = of('classId');
    const sectionId = of('sectionId');
    const tutor = of('tutor');
    return school.saveClass({ classId, sectionId, tutor, classDescription: of('classDescription') }, isNew);
  };
  web.post('/class/addClass', async request => additionReply(save(request, true)));
  // The group also lets in users who have just the student menu; onlyWith narrows this call to
  // those with the class menu.
  web.post('/class/updateClass', onlyWith('Class details'), async request => updateReply(save(request, false)));
  web.delete('/class/deleteClass', onlyWith('Class details'), async request => {
    const { classId = '', sectionId = '' } = fields(request);
    return deletionReply(school.removeClass({ classId, sectionId }));
  });
});

const parents = forSchoolMenus(['Parent-details', 'Student details'], (web, { school, sessions }) => {
  /** Signs out everybody who has signed in with this parent's number. */
  const signOut = ({ contactNo }: ParentListRow) => sessions.closeAll(SCHOOL_ID, contactNo);
  web.post('/parent/parentdetails', async () => [...school.parents.values()]);
  web.post('/parent/addparent', async request => {
    const of = trimmedFields(request);
    // The number has to be free, and the parent needs a first name; otherwise nothing is stored.
    const contactNo = of('parentContactNo');
    const parentFsName = of('parentFname');
    const parentLsName = of('parentLname');
    if (!parentFsName || !school.isFreeNumber(contactNo)) return additionReply(false);
    // a new id, so that the parent does not get the children of an earlier one with the same number
    const emailAddress = randomUUID();
    // The random id fills emailAddress, which is also the key of the map. The mail address from
    // the form is kept in fax.
    school.parents.set(emailAddress, {
      emailAddress,
      role: 'Parent',
      parentFsName,
      parentLsName,
      contactNo,
      fax: of('parentEmail'),
      address: of('parentAddress'),
      city: of('parentCity'),
      state: of('parentState'),
      pin: of('pinCode'),
    });
    return additionReply(true);
  });
  web.post('/parent/updateparent', onlyWith('Parent-details'), async request => {
    const of = trimmedFields(request);
    // The parent is looked up by id, so the number may change. Passing the parent to isFreeNumber
    // below keeps his own present number from counting as taken.
    const parent = school.parents.get(of('emailAddress'));
    if (!parent || !of('firstName') || !school.isFreeNumber(of('contactNo'), parent)) return updateReply(false);
    // children for whom this parent's number was stored as the contact get the new one
    for (const child of school.childrenOf(parent.emailAddress))
      if (child.contactNo === parent.contactNo) child.contactNo = of('contactNo');
    // Has to come before the assignment below, since signOut closes sessions by the number still
    // in the record; afterwards it would look for the new one. The children above are compared
    // with the old number for the same reason. An unchanged number leaves the parent signed in.
    if (parent.contactNo !== of('contactNo')) signOut(parent);
    // City, state and pin are not touched. A field missing from the request is read as empty text,
    // so leaving out addressLine1 clears the address.
    Object.assign(parent, {
      parentFsName: of('firstName'),
      parentLsName: of('lastName'),
      contactNo: of('contactNo'),
      address: of('addressLine1'),
      fax: of('fax'),
    });
    return updateReply(true);
  });
  web.delete('/parent/deleteParent', onlyWith('Parent-details'), async request => {
    const parent = school.parents.get(fields(request)['emailAddress'] ?? '');
    if (!parent) return { message: 'failed' };
    school.parents.delete(parent.emailAddress);
    // The record is out of the map, but the variable still holds it, and with it the number whose
    // sessions are closed.
    signOut(parent);
    return { message: 'success' };
  });
});

const tags = forSchoolMenus(['Tag details', 'Student details'], (web, { school }) => {
  web.get('/tag/getTag', async () => school.tagRows());
  // Sent as text that holds a JSON list, so the client has to parse it itself.
  web.get('/tag/tagId', async () => JSON.stringify(school.freeTags()));
  const save = (request: FastifyRequest, isNew: boolean) => {
    const of = trimmedFields(request);
    return school.saveTag(of('tagId'), of('tagType'), isNew);
  };
  web.post('/tag/addtag', async request => additionReply(save(request, true)));
  web.post('/tag/updateTag', onlyWith('Tag details'), async request => updateReply(save(request, false)));
  web.delete('/tag/deletetag', onlyWith('Tag details'), async request =>
    deletionReply(school.tags.delete(fields(request)['tagId'] ?? '')),
  );
});

const gates = forSchoolMenus(['Gate details'], (web, { school }) => {
  web.get('/gate/getGate', async () => [...school.gates.values()]);
  // Without an id a gate is added. The update below turns a missing or unreadable gateid into -1
  // so that it does not become an addition.
  const save = (request: FastifyRequest, id?: number) => {
    const of = trimmedFields(request);
    const gateName = of('gateName');
    const location = of('location');
    return school.saveGate({ gateName, location, description: of('description'), deviceimei: of('deviceimei') }, id);
  };
  web.post('/gate/addGate', async request => additionReply(save(request)));
  web.post('/gate/updateGate', async request => updateReply(save(request, Number(fields(request)['gateid']) || -1)));
  web.delete('/gate/deleteGate', async request =>
    deletionReply(school.gates.delete(Number(fields(request)['gateid']))),
  );
});

const students = forSchoolMenus(['Student details'], (web, { school }) => {
  const { trips } = school;
  // A set keeps the first of equal values in their order: the classes 1 A, 1 B and 2 A give the
  // classIds 1 and 2.
  const distinct = (values: readonly string[]) => [...new Set(values)];
  web.get('/student/getStudent', async () => school.childRows());
  web.get('/student/getParentname', async () => [...school.parentNames().values()].sort());
  web.get('/student/classIds', async () => distinct([...school.classes.values()].map(({ classId }) => classId)));
  web.get('/student/SectionIds', async () => distinct([...school.classes.values()].map(({ sectionId }) => sectionId)));
  // The same stop may be on several trips, and the form is to offer it once.
  web.get('/student/stop', async () => distinct(trips.stopRows().map(({ stopName }) => stopName)));
  web.get('/student/route', async () => routeNames());

  const save = (request: FastifyRequest, stin?: string) => {
    const of = trimmedFields(request);
    // An empty messageAlert becomes 0 as a number and then null, as does text that is no number;
    // "3" becomes 3.
    const child = {
      rollNo: of('rollNo'),
      studentName: of('studentName'),
      sex: of('sex'),
      contactNo: of('contactNo'),
      classId: of('classId'),
      sectionId: of('sectionId'),
      tagId: of('tagId'),
      parentName: of('parentName'),
      pickupRoute: of('pickupRoute'),
      pickupTrip: of('pickupTrip'),
      pickupStop: of('pickupStop'),
      dropRoute: of('dropRoute'),
      dropTrip: of('dropTrip'),
      dropStop: of('dropStop'),
      messageAlert: Number(of('messageAlert')) || null,
    };
    return school.saveChild(child, stin);
  };
  web.post('/student/addStudent', async request => additionReply(save(request)));
  // Without the word "none", a missing or empty stin would reach saveChild as no id at all, and
  // the update would add a child.
  web.post('/student/updateStudent', async request => updateReply(save(request, fields(request)['stin'] || 'none')));
  web.delete('/student/deletestudent', async request =>
    deletionReply(school.children.delete(fields(request)['stin'] ?? '')),
  );
});

/** The records of the school's office. */
export const schoolCalls: Calls = (web, service) => {
  for (const calls of [classes, parents, tags, gates, students]) calls(web, service);
};
