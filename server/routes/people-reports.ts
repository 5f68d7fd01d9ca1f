/*
 * Builds the reports about employees, who are assets like vehicles, with their name in the place
 * of a plate. Some reports go through rows, which calls the given function for each chosen asset
 * with the requested period. Others cover all of a company's assets and don't evaluate their
 * movements in a period. The helpers at the top supply the columns that the reports share, and
 * told decides whether times appear singly or as one sum.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { workZoneNames } from '../../src/app/domain/live-record';
import { firstAndLastName } from '../records/accounts';
import { fields } from '../http/request';
import {
  datesIn,
  duration,
  idleOf,
  inKilometres,
  nameInReport,
  outing,
  placeAt,
  type ReplyRow,
  rows,
  runs,
  secondsOf,
  isTrue,
} from './report-rows';
import type { Service } from '../service';
import type { Period } from '../time';
import { stretchesBetween } from '../trips';
import { summary, wallClock, type Asset } from '../world';

const LOTS = ['Lot1', 'Lot2', 'Lot3'];

/**
 * The areas are wrapped in the shape of a live record, so that the names are formed by the same
 * function as in the app.
 */
const zoneOf = ({ zones }: Service, asset: Asset) => workZoneNames({ empDetails: { workZone: zones.areasOf(asset) } });
/**
 * A manager whose account can't be found is left out, because flatMap drops the empty list.
 */
const supervisorOf = ({ accounts, vehicles }: Service, asset: Asset) =>
  vehicles
    .of(asset)
    .managers.flatMap(user => accounts.find(asset.company, user) ?? [])
    .map(firstAndLastName)
    .join(', ');
const person = (service: Service, asset: Asset) => ({
  empId: service.employees.of(asset).EmployeeID,
  empName: asset.plateNo,
  supervisor: supervisorOf(service, asset),
});

/** The times one by one or, if the request wants that, added up. */
function told(request: FastifyRequest, times: readonly Period[]): readonly (Period & { seconds: number })[] {
  const each = times.map(time => ({ ...time, seconds: secondsOf(time) }));
  // An empty list has to return here, since the merged row reads the first and the last time.
  if (!isTrue(fields(request)['isMerge']) || !each.length) return each;
  const seconds = each.reduce((sum, time) => sum + time.seconds, 0);
  // The merged row reaches from the first start to the last end, but its seconds count only the
  // parts. 8:00 to 8:10 and 9:00 to 9:05 become 8:00 to 9:05 with 900 seconds. This relies on the
  // times being in order.
  return [{ from: each[0].from, to: each.at(-1)!.to, seconds }];
}

/** Employees who were outside of their work zones. */
export function peopleOutOfZone(service: Service, request: FastifyRequest): Promise<ReplyRow[]> {
  // A missing or unreadable limit becomes 0, which keeps every absence.
  const least = Number(fields(request)['seconds']) || 0;
  return rows(service, request, (asset, period) => {
    const away = runs(asset, period, ({ vehicleStatus }) => vehicleStatus === 'Out_Of_Zone');
    const { seconds } = summary(asset, datesIn(period), service.now());
    // Short absences are removed before anything is added up. With a limit of 600, two absences of
    // 400 seconds give no row, even if the request wants them merged.
    const long = away.filter(time => secondsOf(time) >= least);
    return told(request, long).map(time => ({
      ...person(service, asset),
      workInIt: duration(seconds.drive),
      workInItLocation: placeAt(asset, outing(asset, period).from),
      outOfZoneDuration: duration(time.seconds),
      end: wallClock(time.to),
      endLocation: placeAt(asset, time.to),
      zoneName: zoneOf(service, asset),
    }));
  });
}

/** Employees who were idle for at least so many seconds. */
export const idlePeople = (service: Service, request: FastifyRequest, least: number) =>
  rows(service, request, (asset, { from, to }) => {
    const idle: Period[] = [];
    for (const part of stretchesBetween(asset, from, to)) {
      // Standing counts as idle too, as it does in idleOf.
      if (part.doing !== 'idle' && part.doing !== 'stop') continue;
      const last = idle.at(-1);
      // Stretches that touch are joined before the limit is applied: 20 minutes idle and then 30
      // minutes of stop are one time of 50 minutes, and pass a limit of 40 that neither would
      // reach alone. The plus signs compare the moments as numbers, since === on two dates
      // compares the objects. Changing the end is possible because the list holds new objects, not
      // the stretches themselves.
      if (last && +last.to === +part.from) last.to = part.to;
      else idle.push({ from: part.from, to: part.to });
    }
    const long = idle.filter(time => secondsOf(time) >= least);
    return told(request, long).map(time => ({
      ...person(service, asset),
      zone: zoneOf(service, asset),
      idleDuration: duration(time.seconds),
      Begin: wallClock(time.from),
      'Begin At': placeAt(asset, time.from),
      End: wallClock(time.to),
      'End At': placeAt(asset, time.to),
    }));
  });

/** Employees whose devices were silent. */
export const silentPeople = (service: Service, request: FastifyRequest) =>
  service.fleet.choose(request.session.company, 'All').flatMap((asset): ReplyRow[] => {
    // This report looks at the current state of each asset and ignores any period in the request.
    const { status, timeStamp } = service.fleet.record(asset);
    if (status !== 'No Transmission') return [];
    return [
      {
        ...person(service, asset),
        imeiNo: asset.imeiNo,
        simNo: service.stock.deviceOf(request.session.company, asset)?.sim ?? '',
        companyName: asset.company,
        lastTransmission: timeStamp,
        zoneName: zoneOf(service, asset),
      },
    ];
  });

/** How people worked. */
export function peopleReportCalls(web: FastifyInstance, service: Service): void {
  const { employees, fleet, now } = service;
  const everybody = (company: string) => fleet.choose(company, 'All');

  web.get('/ReportController/SirvakReport/*', async request => {
    const data = await rows(service, request, (asset, period) => {
      const { seconds, metres } = summary(asset, datesIn(period), now());
      // If there was no movement, outing returns the very period it was given. The comparison by
      // identity below depends on that, and a copy would show the limits of the period as working
      // hours.
      const work = outing(asset, period);
      const timeOf = (at: Date) => (work === period ? '' : wallClock(at)); // who did not work has no start and no end
      return [
        {
          plateNo: nameInReport(asset),
          type: asset.vehicleModel ?? asset.icon,
          startWorkTime: timeOf(work.from),
          totDur: duration(seconds.drive + seconds.idle),
          LotData: zoneOf(service, asset),
          zoneData: asset.group,
          endWorkTime: timeOf(work.to),
          totOdo: inKilometres(metres),
        },
      ];
    });
    return { data };
  });

  web.get('/report/empDateOffReport*', async request =>
    everybody(request.session.company).map(asset => ({
      EmployeeId: employees.of(asset).EmployeeID,
      EmployeeName: asset.plateNo,
      Imei: asset.imeiNo,
      Supervisor: supervisorOf(service, asset),
      RestDay: employees.of(asset).RestDay?.replace(/,$/, ''),
      WorkZone: zoneOf(service, asset),
    })),
  );

  web.get('/report/empDiscountReport*', request => {
    const merged = isTrue(fields(request)['isMerge']);
    return rows(service, request, (asset, period) => {
      const dates = datesIn(period);
      // Each inner list of dates makes one row. Three dates give one row if merged, and three
      // otherwise. The set in the date column keeps a single day from appearing as both start and
      // end.
      return (merged ? [dates] : dates.map(date => [date])).map(days => {
        // The salary follows from the driving time: 9,000 seconds at 20 per hour are 2.5 hours, or
        // "50.00". Without a rate it is "0.00".
        const { seconds } = summary(asset, days, now());
        return {
          ...person(service, asset),
          date: [...new Set([days[0], days.at(-1)])].join(' - '),
          shiftTime: employees
            .shiftsOf(asset)
            .map(({ shiftStartTime, shiftEndTime }) => `${shiftStartTime}-${shiftEndTime}`)
            .join(', '),
          workZone: zoneOf(service, asset),
          totalWotkTime: duration(seconds.drive),
          totalIdleTime: duration(idleOf(asset, seconds)),
          geoZoneDuration: duration(seconds.speed + seconds.tow),
          towedDuration: duration(seconds.tow),
          avgSalary: ((seconds.drive / 3600) * Number(employees.of(asset).avgSalaryPerHr ?? 0)).toFixed(2),
        };
      });
    });
  });

  web.get('/report/empNoTransReport*', async request => {
    const { userId = '', fromDate = '' } = fields(request);
    return everybody(request.session.company)
      .filter(({ index }) => LOTS[index % LOTS.length] === userId && index % 5 === 0)
      .map(asset => ({
        employeeId: employees.of(asset).EmployeeID,
        employeeName: asset.plateNo,
        zoneName: zoneOf(service, asset),
        date: fromDate,
        userId,
      }));
  });
}
