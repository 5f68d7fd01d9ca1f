import type { FastifyInstance, FastifyRequest } from 'fastify';
import { fields } from '../gate';
import { chosen, duration, kilometres, periodOf, rows, secondsOf, totals } from '../reports';
import type { Service } from '../service';
import { dateAfter, dateOf, datesBetween } from '../time';
import { stretches } from '../trips';
import { temperature, top5, wallClock, type Asset, type Top5Mode } from '../world';

/** What sensors, doors and tanks tell over a period. */
export function sensorReportCalls(web: FastifyInstance, service: Service): void {
  const { fleet, now } = service;
  const days = (request: FastifyRequest) => {
    const period = periodOf(request, now());
    return period ? datesBetween(dateOf(period.from), dateOf(period.to)) : [];
  };
  const count = (asset: Asset, mode: Top5Mode, date: string) => {
    const [value = '0'] = Object.values(top5(fleet.company(asset.company), mode, date, date, asset.vin, now()));
    return parseInt(value, 10) || 0;
  };

  web.post('/report/temperature', async request => {
    const { tempSign, tempValue } = fields(request);
    const fits = (value: number) =>
      tempSign === '<'
        ? value < Number(tempValue)
        : tempSign === '='
          ? value === Number(tempValue)
          : value > Number(tempValue);
    return chosen(service, request).flatMap(asset =>
      days(request).flatMap(date =>
        Array.from({ length: 24 }, (_, hour) => {
          const [one, two] = [temperature(asset, 0, hour), temperature(asset, 1, hour)];
          return {
            PlateNo: asset.plateNo,
            TimeStamp: `${date} ${String(hour).padStart(2, '0')}:00:00`,
            TEMPERATURESENSOR1: { name: 'Box', min: -20, max: 8 },
            TEMPERATURESENSOR1value: one,
            TEMPERATURESENSOR2: { name: 'Door', min: 0, max: 25 },
            TEMPERATURESENSOR2value: two,
          };
        }).filter(row => fits(row.TEMPERATURESENSOR1value)),
      ),
    );
  });

  /** A door opens where its vehicle stands. */
  const doors = (asset: Asset, { from, to }: { from: Date; to: Date }) =>
    stretches(asset, from, to).filter(part => part.doing === 'stop' && secondsOf(part) > 300);
  web.post('/report/dooropen', request =>
    rows(service, request, (asset, period) =>
      doors(asset, period).map(part => {
        const closed = new Date(+part.from + 240_000);
        return {
          plateNo: asset.plateNo,
          timeStamp: wallClock(part.from),
          DoorStatus: 'Open',
          timeDuration: duration(240),
          startTimeStamp: wallClock(part.from),
          endTimeStamp: wallClock(closed),
        };
      }),
    ),
  );
  web.post('/report/dooropen/count', request =>
    rows(service, request, (asset, period) => [{ plateNo: asset.plateNo, count: doors(asset, period).length }]),
  );
  web.post('/report/alarmsummary', request =>
    rows(service, request, (asset, { from, to }) =>
      datesBetween(dateOf(from), dateOf(to))
        .filter(date => count(asset, 'powerFail', date) > 0)
        .map(date => ({
          plateNo: asset.plateNo,
          AlertType: 'POWERCUT',
          status: 'Closed',
          startTime: `${date} 04:10:00`,
          endTime: `${date} 04:25:00`,
          duration: duration(900),
        })),
    ),
  );
  web.post('/sensor/getfuelconsumptionreport', request =>
    rows(service, request, (asset, { from, to }) =>
      datesBetween(dateOf(from), dateOf(to)).map(date => {
        const day = {
          from: new Date(`${date}T00:00+03:00`),
          to: new Date(Math.min(+new Date(`${date}T23:59+03:00`), +to)),
        };
        const { metres } = totals(asset, day);
        const litres = metres / 8000;
        return {
          plateNo: asset.plateNo,
          date,
          odometer: kilometres(metres),
          fuelType: 'Diesel',
          price: '1.66',
          consumeQuantity: litres.toFixed(1),
          consumePrice: (litres * 1.66).toFixed(2),
          mileage: '8.0',
        };
      }),
    ),
  );
  web.post('/report/weekodometer', async request => {
    const [asset] = chosen(service, request);
    if (!asset) return [];
    return datesBetween(dateAfter(-6, now()), dateOf(now())).map(date => ({
      date,
      odometer: kilometres(
        totals(asset, {
          from: new Date(`${date}T00:00+03:00`),
          to: new Date(Math.min(+new Date(`${date}T23:59+03:00`), +now())),
        }).metres,
      ),
    }));
  });
  web.post('/sensor/getairconditionerreport', request =>
    rows(service, request, (asset, { from, to }) =>
      stretches(asset, from, to)
        .filter(part => part.doing === 'drive')
        .map(part => ({
          plateNo: asset.plateNo,
          from: wallClock(part.from),
          to: wallClock(part.to),
          duration: duration(secondsOf(part)),
        })),
    ),
  );

  // A company without a school has no children to tell of.
  web.post('/report/studentAlertReport', async () => []);
  web.post('/report/attendenceReport', async () => []);
  web.get('/routetrip/getRoutename', async () => []);
}
