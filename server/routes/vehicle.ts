/*
 * Answers what the cards and pages of a single vehicle ask for: live data, daily counts,
 * temperatures, maintenance, device and description. Nearly every handler starts with `asked`,
 * which looks for the vehicle within the session's company, and gives an empty reply if there is
 * none. The live record comes from `fleet.record`, whereas past days and moments are worked out
 * from the vehicle and a time.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isCashMachines, isWorkforce } from '../../src/app/domain/product-mode';
import type {
  DayCountRow,
  DeviceDetails,
  MaintenanceScheduleRecord,
  TemperatureChartReply,
  VehicleInformation,
  WeekOdometerReply,
} from '../../src/app/interfaces/vehicle';
import { shared } from '../http/access';
import { fields } from '../http/request';
import { inKilometres } from './report-rows';
import type { Service } from '../service';
import { dateAfter, dateOf, datesBetween, HOUR_MS } from '../time';
import { dayOfDate, momentAt, record, summary, temperature, top5, type Top5Mode } from '../world';

/** Routes for the cards and pages about a single vehicle. */
export function vehicleCalls(web: FastifyInstance, { fleet, now, stock, upkeep }: Service): void {
  const asked = (request: FastifyRequest) => fleet.find(request.session.company, fields(request)['vin']);
  /** The last seven dates, the newest first. */
  const week = () => datesBetween(dateAfter(-6, now()), dateOf(now())).reverse();

  web.get('/device/live/json/:companyId/assets/:vin', shared, async request => {
    const asset = asked(request);
    if (!asset) return '';
    const { view } = request.session;
    if (!view) return fleet.record(asset);
    // whoever opens a share link sees neither the driver's name, nor where the vehicle went after the link's period
    const { to = now() } = view;
    // The earlier of the period's end and the present is used, so a link whose period is still
    // running shows the present and not a moment to come. Setting `operatorName` to undefined
    // after the spread removes it from the reply, since JSON leaves out undefined values.
    return { ...record(asset, to < now() ? to : now()), operatorName: undefined };
  });

  web.get('/device/new/odometerdetails', async (request): Promise<WeekOdometerReply> => {
    const asset = asked(request);
    if (!asset) return { odometer: [] };
    const odometer = week().map(date => ({ date, odometer: inKilometres(summary(asset, [date], now()).metres) }));
    return { odometer, plateNo: asset.plateNo };
  });

  /** How often something happened on each of the last days. The dashboard's charts have the same values. */
  const daily = (mode: Top5Mode) => async (request: FastifyRequest) => {
    const asset = asked(request);
    if (!asset) return [];
    const company = fleet.company(request.session.company);
    return week().map((date): DayCountRow => {
      // The range is one day and one vehicle, so the first value is the one wanted. If there is
      // none, "0" takes its place, and a text without a leading number also ends as 0.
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
    // A past day has all 24 hours, today the ones that have begun. Adding three hours before
    // reading the UTC hour gives local time: at 07:42 UTC it is hour 10, so there are 11 values,
    // from 0:00 to 10:00. Dates written as year-month-day compare correctly as text.
    const hours = fromDate.slice(0, 10) < dateOf(now()) ? 24 : new Date(+now() + 3 * HOUR_MS).getUTCHours() + 1;
    const each = <T>(value: (hour: number) => T) => Array.from({ length: hours }, (_, hour) => value(hour));
    const labels = { Hours: each(hour => `${hour}:00`) };
    const day = dayOfDate(fromDate);
    // Cash machines have one series, read from the record at the start of each hour; other
    // vehicles have two sensors. Labels and series have the same length because both use `each`.
    if (isCashMachines(asset.mode)) {
      return [labels, { temp1: each(hour => Number(record(asset, momentAt(day, hour * 3600)).temprature1Val)) }];
    }
    const [temp1, temp2] = ([0, 1] as const).map(sensor => each(hour => temperature(asset, sensor, day, hour)));
    return [labels, { temp1, temp2 }];
  });

  /** The hours until the next maintenance, which the live record has in minutes. */
  web.get('/site/get/Schedulemaintenance', async (request): Promise<MaintenanceScheduleRecord[]> => {
    const asset = asked(request);
    const minutes = asset && fleet.record(asset).preventiveMaintenance;
    // Compared with undefined on purpose: 0 minutes is a real value and gives an entry with "0".
    if (!asset || minutes === undefined) return [];
    const schedule = { maintenanceType: 'PreventiveMaintenance', lastMaintenanceHours: '0', lastUpdDt: '' };
    // Cuts towards zero: 150 minutes become 2 hours, and -90 become -1.
    return [{ vin: asset.vin, timeToNextMaintenance: String(Math.trunc(Number(minutes) / 60)), ...schedule }];
  });
  web.post('/site/add/Schedulemaintenance', async request => {
    const asset = asked(request);
    const hours = Number(fields(request)['timeToNextMaintenance']);
    // Written as a negation so that NaN, from a missing or unreadable number, is refused along
    // with zero and negative values.
    if (!asset || !(hours > 0)) return { message: 'Not added' };
    // The form sends hours and the fleet counts minutes: 250 hours are passed on as 15000.
    fleet.countToService(asset, hours * 60);
    return { message: 'Added Successfully' };
  });

  web.get('/site/mobilealerts', async (request): Promise<DeviceDetails | ''> => {
    const asset = asked(request);
    const device = asset && stock.deviceOf(request.session.company, asset);
    if (!device) return '';
    return {
      manufacture: device.maker,
      model: device.model,
      simNo: device.sim,
      imeiNo: device.imei,
      plateNo: asset.plateNo,
    };
  });

  web.get('/site/vehicleInfo', async (request): Promise<VehicleInformation | ''> => {
    const asset = asked(request);
    if (!asset) return '';
    // The live record's model goes first; the vehicle's own is the fallback when the record has
    // none.
    const { model = asset.model } = fleet.record(asset);
    const device = { Group: asset.group || '---', 'Device model': model, 'IMEI No': asset.imeiNo };
    // For a workforce the "vehicle" is a person, whose name stands in `plateNo`. Such a reply has
    // no operator and no inspection dates.
    if (isWorkforce(asset.mode))
      return { 'Employee Name': asset.plateNo, 'Employee type': asset.vehicleModel ?? '---', ...device };
    return {
      'Plate No': asset.plateNo,
      'Asset type': asset.icon,
      Operator: asset.operatorName,
      ...device,
      'TUV-ExpriyDate': upkeep.until(asset, 'TUV') ?? '---',
      'AVP-ExpriyDate': upkeep.until(asset, 'AVP') ?? '---',
    };
  });
}
