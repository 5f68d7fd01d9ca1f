import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { OperatorInfoRecord } from '../../src/app/interfaces/drivers';
import { managing, managingAndDeleting } from '../http/access';
import { fields } from '../http/request';
import type { Service } from '../service';

/** The company's drivers, whom these calls name operators. */
export function driverCalls(web: FastifyInstance, { drivers, vehicles }: Service): void {
  const company = (request: FastifyRequest) => request.session.company;

  const list = (request: FastifyRequest) => drivers.rows(company(request), vehicles.driven(company(request)));

  web.post('/operator/operatorinfo', async (request, reply) =>
    reply.type('text/plain').send(JSON.stringify(list(request))),
  );
  web.get('/api/rir/company/operator/*', async request => list(request));
  web.post('/VehicleController/UnUsedOperator', async request =>
    drivers.free(company(request), vehicles.driven(company(request))),
  );

  // whoever adds a vehicle may add its driver
  web.put('/operator/addOperatorInfo', async request => {
    const added = drivers.save(company(request), { ...(request.body as OperatorInfoRecord), optId: false });
    return added ? 'persisted' : '{}';
  });
  /** An empty answer means that it worked. */
  web.post('/operator/updateOperatorInfo', managing, async request => {
    const kept = drivers.save(company(request), { ...(request.body as OperatorInfoRecord), optId: true });
    if (kept) vehicles.rename(company(request), kept);
    return kept ? '' : '{}';
  });
  web.delete('/operator/deleteOperatorInfo', managingAndDeleting, async (request, reply) => {
    const { operatorID = '' } = fields(request);
    if (vehicles.driven(company(request)).has(operatorID)) return 'Operator is already Associated';
    return drivers.remove(company(request), operatorID) ? 'success' : reply.code(404).send('no such driver');
  });
}
