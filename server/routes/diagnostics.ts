import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { DeviceState, DiagnosisPreference } from '../../src/app/interfaces/diagnostics';
import type { LiveVehicleRecord } from '../../src/app/interfaces/live';
import { rawFrames } from './raw-frames';
import { fields } from '../http/request';
import type { Service } from '../service';
import { readPeriod } from '../time';

/**
 * The checks that the app offers, and the questions that each model of device understands. The model FMB120 has none.
 */
export const DIAGNOSIS_NAMES: DiagnosisPreference = {
  mobile: ['Asset Diagnosis', 'Advanced Asset Diagnosis', 'Alarm Diagnosis'],
  web: ['Asset Diagnosis', 'Alarm Diagnosis'],
  M1_FMB920: 'getstatus',
  M1_TK003: 'STATUS#',
};

/** What devices have sent, and what is known about them. */
export function diagnosticCalls(web: FastifyInstance, { accounts, fleet, now, stock }: Service): void {
  const guarded = {
    preHandler: async ({ session: { company, user } }: FastifyRequest, reply: FastifyReply) => {
      const may = accounts.find(company, user)?.menu.includes('Device Debug');
      if (!may) return reply.code(403).send({ error: 'Forbidden' });
    },
  };
  const holder = (company: string, imei: string) =>
    fleet.company(company).vehicles.find(({ imeiNo }) => imeiNo === imei);

  web.get('/device/getDebuggingImei', guarded, async ({ session }) =>
    JSON.stringify(stock.all(session.company).map(({ imei }) => imei)),
  );
  web.post('/report/loggingReport', guarded, async (request, reply) => {
    const { company } = request.session;
    const { imei = '', fromDate, toDate } = fields(request);
    if (!stock.hasDevice(company, imei)) return reply.code(403).send({ error: 'Forbidden' });
    const asset = holder(company, imei);
    const period = readPeriod(fromDate, toDate, now());
    return [imei, asset && period ? rawFrames(asset, period.from, period.to) : []];
  });

  /** Answers with a JSON text that holds JSON. */
  web.post('/simcard/get/Diagnosis', async (request, reply) => {
    const { company } = request.session;
    const { imeiNo = '' } = fields(request);
    const device = stock.deviceOf(company, { imeiNo });
    if (!device) return reply.code(403).send({ error: 'Forbidden' });
    const asset = holder(company, imeiNo);
    const live: Partial<LiveVehicleRecord> = asset ? fleet.record(asset) : {};
    const { status, timeStamp, location, latitude, longitude, odometer, gps, gsmSignalStrength, batteryvoltage } = live;
    const record = {
      imeiNo,
      manufacture: device.maker,
      model: device.model,
      simNo: device.sim,
      devicePassword: '0000',
      plateNo: asset?.plateNo,
      status,
      timeStamp,
      location,
      latitude,
      longitude,
      odometer,
      gps,
      gsmSignalStrength,
      batteryvoltage,
    };
    return JSON.stringify(JSON.stringify(record));
  });
}

/** The same under the admin base. */
export function deviceStateCalls(admin: FastifyInstance, { fleet }: Service): void {
  admin.get('/api/diagnosis/:companyId/:vin', async (request): Promise<DeviceState | ''> => {
    const asset = fleet.find(request.session.company, fields(request)['vin']);
    if (!asset) return '';
    const { gps, gsmSignalStrength, powerSupplyVoltage, batteryvoltage, timeStamp } = fleet.record(asset);
    // a beacon has a battery of its own, and no power supply
    const power = asset.life.kind !== 'beacon' && { powerSupplyVoltage };
    return { gps, gsmSignalStrength, ...power, batteryvoltage, timeStamp };
  });

  admin.get('/api/PushNotification/*', async request => {
    const { vin, userId } = fields(request);
    const { company, user } = request.session;
    return userId === user && fleet.find(company, vin) ? 'send' : 'failed';
  });
}
