import type { FastifyInstance } from 'fastify';
import { isRecord } from '../../src/app/domain/reply';
import { managing, managingAndDeleting } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';

/** The company's employees and shifts. Employees are saved with the same calls as vehicles, in `vehicle-records.ts`. */
export function employeeCalls(web: FastifyInstance, { employees }: Service): void {
  web.get('/site/generateVin', async ({ session }) => employees.newId(session.company));

  web.post('/employe/getShiftDetails', async ({ session }) => employees.shifts(session.company));
  web.post('/employe/addShiftDetails', managing, async ({ session, body }) =>
    isRecord(body) && employees.saveShift(session.company, body) ? 'success' : 'failure',
  );
  web.delete('/employe/delShiftDetails', managingAndDeleting, async request =>
    employees.removeShift(request.session.company, fields(request)['id'] ?? '') ? 'success' : 'failure',
  );
}
