/*
 * Registers the calls for a company's maintenance reminders, its expenses and the vehicles it
 * hires out. The handlers are thin: they take the company from the session, pass the request's
 * data to the upkeep service and turn its result into the answer that the client expects. Deleting
 * and hiring out need extra rights, which are checked before the handler runs.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { ExpenseRecord, MaintenanceReminderRecord } from '../../src/app/interfaces/upkeep';
import { deleting, managing } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';
import { HIRERS } from '../records/upkeep';

/** A company to which no vehicles can be hired out. */
const BARRED = 'Barred Trading';

/** Reminders, expenses, and vehicles that are hired out. */
export function upkeepCalls(web: FastifyInstance, { upkeep }: Service): void {
  const company = (request: FastifyRequest) => request.session.company;

  web.post('/device/maintenancedata', async request => upkeep.reminders(company(request)));
  // The end of the path is a wildcard and isn't read: whatever follows, the answer is the list for
  // the session's company.
  web.get('/api/rir/company/branch/assets/maintenance/*', async request => upkeep.reminders(company(request)));
  web.post('/device/maintenance', async request =>
    upkeep.saveReminder(company(request), request.body as MaintenanceReminderRecord),
  );
  web.delete('/device/deletemaintenance', deleting, async (request, reply) => {
    const gone = upkeep.deleteReminder(company(request), fields(request)['eventId'] ?? '');
    // Success is a bare word here and failure a 404, whereas deleting an expense answers with a
    // message in both cases.
    return gone ? 'deleted' : reply.code(404).send('no such reminder');
  });

  web.get('/expense/getExpense', async request => upkeep.expenses(company(request)));
  // Serves both routes below. The wording depends on the record and not on the path: one without
  // an id is reported as added, one with an id as updated.
  const save = async (request: FastifyRequest) => {
    const record = request.body as ExpenseRecord;
    if (!upkeep.saveExpense(company(request), record)) return { message: 'Not saved' };
    return { message: record.id === undefined ? 'Added Successfully' : 'Updated Successfully' };
  };
  web.post('/expense/addExpense', save);
  web.post('/expense/updateExpense', save);
  web.delete('/expense/deleteExpense', deleting, async request => {
    const gone = upkeep.deleteExpense(company(request), fields(request)['id'] ?? '');
    return { message: gone ? 'Deleted Successfully' : 'No such expense' };
  });

  web.get('/company/getHiringCompanyAndGrid', async (request, reply) => {
    const companyGrid = upkeep.hired(company(request));
    // The object is turned into text by hand and sent as plain text, so the client has to parse it
    // itself.
    return reply.type('text/plain').send(JSON.stringify({ companyGrid, companyNames: HIRERS }));
  });
  web.post('/company/savehiringCompanyeData', managing, async request => {
    const { vin, companyName } = request.body as { vin: string[]; companyName: string };
    // vin must be a list, even for a single vehicle. Both refusals come before anything is stored.
    if (companyName === BARRED || !Array.isArray(vin)) return 'failure';
    // The signed-in user is passed along with the vehicles and the hirer.
    upkeep.hire(company(request), vin, companyName, request.session.user);
    return 'success';
  });
}
