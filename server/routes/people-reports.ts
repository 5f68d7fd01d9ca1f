import type { FastifyInstance } from 'fastify';
import { fields } from '../gate';
import { duration, kilometres, rows, totals } from '../reports';
import type { Service } from '../service';
import { dateOf, datesBetween } from '../time';
import { person, zoneOf } from './reports';

const SHIFT = '07:00-15:00';
const WEEK = ['Friday', 'Saturday', 'Sunday'];
const LOTS = ['Lot1', 'Lot2', 'Lot3'];

/** How people worked. */
export function peopleReportCalls(web: FastifyInstance, service: Service): void {
  const { fleet, now } = service;
  const everybody = (company: string) => fleet.choose(company, 'All');

  web.get('/ReportController/SirvakReport/*', request =>
    rows(service, request, (asset, period) => {
      const { seconds, metres, begin, end } = totals(asset, period);
      return [
        {
          plateNo: asset.plateNo,
          type: asset.icon,
          startWorkTime: begin,
          totDur: duration(seconds.drive + seconds.idle),
          LotData: zoneOf(asset),
          zoneData: asset.group,
          endWorkTime: end,
          totOdo: kilometres(metres),
        },
      ];
    }).then(data => ({ data })),
  );

  web.get('/report/empDateOffReport*', async request =>
    everybody(request.session.company).map(asset => ({
      EmployeeId: asset.vin,
      EmployeeName: asset.plateNo,
      Imei: asset.imeiNo,
      Supervisor: person(asset).supervisor,
      RestDay: WEEK[asset.index % WEEK.length],
      WorkZone: zoneOf(asset),
    })),
  );

  web.get('/report/empDiscountReport*', request =>
    rows(service, request, (asset, { from, to }) =>
      datesBetween(dateOf(from), dateOf(to)).map(date => {
        const day = {
          from: new Date(`${date}T00:00+03:00`),
          to: new Date(Math.min(+new Date(`${date}T23:59+03:00`), +now())),
        };
        const { seconds } = totals(asset, day);
        return {
          ...person(asset),
          date,
          shiftTime: SHIFT,
          workZone: zoneOf(asset),
          totalWotkTime: duration(seconds.drive),
          totalIdleTime: duration(seconds.idle),
          geoZoneDuration: duration(seconds.tow),
          towedDuration: duration(seconds.tow),
          avgSalary: ((seconds.drive / 3600) * 24).toFixed(2),
        };
      }),
    ),
  );

  web.get('/report/empNoTransReport*', async request => {
    const { userId = '', fromDate = '' } = fields(request);
    return everybody(request.session.company)
      .filter(({ index }) => LOTS[index % LOTS.length] === userId && index % 5 === 0)
      .map(asset => ({
        employeeId: asset.vin,
        employeeName: asset.plateNo,
        zoneName: zoneOf(asset),
        date: fromDate,
        userId,
      }));
  });
}
