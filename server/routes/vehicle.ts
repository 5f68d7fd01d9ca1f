import type { FastifyInstance, FastifyRequest } from 'fastify';
import type {
  DayCountRow,
  DeviceDetails,
  MaintenanceScheduleRecord,
  TemperatureChartReply,
  VehicleInformation,
  WeekOdometerReply,
} from '../../src/app/interfaces/vehicle';
import { fields, shared } from '../gate';
import type { Service } from '../service';
import { simOf } from '../stock';
import { dateAfter, dateOf, datesBetween } from '../time';
import { summary, temperature, top5, type Asset, type Top5Mode } from '../world';

/** What one vehicle's cards, widgets and detail pages ask for. */
export function vehicleCalls(web: FastifyInstance, { fleet, now }: Service): void {
  const schedules = new Map<string, MaintenanceScheduleRecord>();
  const asked = (request: FastifyRequest) => fleet.find(request.session.company, fields(request).vin);
  /** The last seven days, newest first. */
  const week = () => datesBetween(dateAfter(-6, now()), dateOf(now())).reverse();

  web.get('/device/live/json/:companyId/assets/:vin', shared, async request => {
    const asset = asked(request);
    return asset ? fleet.record(asset) : '';
  });

  web.get('/device/new/odometerdetails', async (request): Promise<WeekOdometerReply> => {
    const asset = asked(request);
    if (!asset) return { odometer: [] };
    const odometer = week().map(date => ({ date, odometer: summary(asset, date, now()).odometer }));
    return { odometer, plateNo: asset.plateNo };
  });

  /** How often something happened on each day: the figure that the top-five charts show too. */
  const daily = (mode: Top5Mode) => async (request: FastifyRequest) => {
    const asset = asked(request);
    if (!asset) return [];
    const company = fleet.company(request.session.company);
    return week().map((date): DayCountRow => {
      const [value = '0'] = Object.values(top5(company, mode, date, date, asset.vin, now()));
      return { date, count: parseInt(value, 10) || 0 };
    });
  };
  web.get('/device/dooropendata', daily('doorCount'));
  web.get('/device/powerfaildata', daily('powerFail'));

  web.post('/simcard/chartSummary/temperature', async (request): Promise<TemperatureChartReply | string> => {
    const asset = asked(request);
    const { fromDate = '' } = fields(request);
    if (!asset) return '';
    const hours = fromDate.slice(0, 10) < dateOf(now()) ? 24 : new Date(+now() + 3 * 3_600_000).getUTCHours() + 1;
    const each = <T>(value: (hour: number) => T) => Array.from({ length: hours }, (_, hour) => value(hour));
    const [temp1, temp2] = ([0, 1] as const).map(sensor => each(hour => temperature(asset, sensor, hour)));
    return [{ Hours: each(hour => `${hour}:00`) }, { temp1, temp2 }];
  });

  web.get('/site/get/Schedulemaintenance', async (request): Promise<MaintenanceScheduleRecord[]> => {
    const asset = asked(request);
    if (!asset) return [];
    const known = schedules.get(asset.vin) ?? firstSchedule(asset);
    return known ? [known] : [];
  });
  web.post('/site/add/Schedulemaintenance', async request => {
    const asset = asked(request);
    if (!asset) return { message: 'Unknown vehicle' };
    const { maintenanceType = '', timeToNextMaintenance = '', lastMaintenanceHours = '' } = fields(request);
    const lastUpdDt = dateOf(now());
    schedules.set(asset.vin, {
      vin: asset.vin,
      maintenanceType,
      timeToNextMaintenance,
      lastMaintenanceHours,
      lastUpdDt,
    });
    return { message: 'Added Successfully' };
  });

  web.get('/site/mobilealerts', async (request): Promise<DeviceDetails | ''> => {
    const asset = asked(request);
    if (!asset) return '';
    return {
      manufacture: asset.make,
      model: asset.model,
      simNo: simOf(asset),
      imeiNo: asset.imeiNo,
      plateNo: asset.plateNo,
    };
  });

  web.get('/site/vehicleInfo', async (request): Promise<VehicleInformation | ''> => {
    const asset = asked(request);
    if (!asset) return '';
    const inDays = (days: number) => dateAfter(days, now());
    return {
      'Plate No': asset.plateNo,
      'Asset type': asset.icon,
      Operator: asset.operatorName,
      Group: asset.group || '---',
      'Device model': asset.model,
      'IMEI No': asset.imeiNo,
      'TUV-ExpriyDate': asset.index % 4 === 3 ? '---' : inDays(20 + ((asset.index * 37) % 300)),
      'AVP-ExpriyDate': asset.index % 3 === 2 ? '---' : inDays(45 + ((asset.index * 53) % 300)),
    };
  });
}

/** Most vehicles have a schedule from the start; every seventh waits for its first. */
function firstSchedule({ vin, index }: Asset): MaintenanceScheduleRecord | undefined {
  if (index % 7 === 6) return undefined;
  const timeToNextMaintenance = String(152 + ((index * 211) % 2800) - (index % 9 === 8 ? 400 : 0));
  return {
    vin,
    maintenanceType: 'PreventiveMaintenance',
    timeToNextMaintenance,
    lastMaintenanceHours: '0',
    lastUpdDt: '',
  };
}
