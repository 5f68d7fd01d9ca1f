/*
 * Registers the web calls that report on temperatures, doors, power failures, fuel and driving
 * times. All but the week's odometer give rows a callback that turns one vehicle and a period into
 * the rows of the reply. No report keeps anything of its own: the figures are worked out at each
 * request from the vehicle's simulated day. Where a report reaches up to the present, it takes the
 * time from the service's clock.
 */
import type { FastifyInstance } from 'fastify';
import type { LiveVehicleRecord } from '../../src/app/interfaces/live';
import { fields } from '../http/request';
import {
  reportVehicles,
  compares,
  datesIn,
  duration,
  inKilometres,
  nameInReport,
  type ReplyRow,
  rows,
  secondsOf,
} from './report-rows';
import type { Service } from '../service';
import { dateAfter, dateOf, datesBetween, HOUR_MS, type Period } from '../time';
import { stretchesBetween } from '../trips';
import { alerts, dayOfDate, doorsOpened, momentAt, record, summary, wallClock, type Asset } from '../world';

/** How long a door stays open, and how long a power failure lasts. */
const OPEN_MS = 240_000;
/**
 * In milliseconds, so a power failure lasts 15 minutes.
 */
const WITHOUT_POWER_MS = 900_000;
/**
 * For one litre; the fuel report multiplies it by the litres used.
 */
const PRICE = 1.66;
const METRES_A_LITRE = 8000;

/** Reports about sensors, doors and tanks. */
export function sensorReportCalls(web: FastifyInstance, service: Service): void {
  const { now } = service;

  web.post('/report/temperature', request => {
    const { tempType = '', tempSign, tempValue } = fields(request);
    const limit = Number(tempValue);
    // Without a sign the report looks for values above the limit.
    const fits = (value: number) => compares(value, tempSign || '>', limit);
    // The keys of the second sensor are left out if the vehicle has none, so a search for its
    // values finds undefined and adds no row.
    const sensors = (live: LiveVehicleRecord) => {
      const { temprature1Val, temprature2Val, TEMPERATURESENSOR1, TEMPERATURESENSOR2 } = live;
      const first = { TEMPERATURESENSOR1, TEMPERATURESENSOR1value: temprature1Val };
      return TEMPERATURESENSOR2 ? { ...first, TEMPERATURESENSOR2, TEMPERATURESENSOR2value: temprature2Val } : first;
    };
    return rows(service, request, (asset, { from, to }) => {
      const found: ReplyRow[] = [];
      if (!record(asset, from).isTempSensor) return found;
      // Measures once an hour, counted from the start of the period and not from the full hour:
      // 08:30 to 11:00 gives 08:30, 09:30 and 10:30.
      for (let at = +from; at <= +to; at += HOUR_MS) {
        const row: ReplyRow = sensors(record(asset, new Date(at)));
        // The last character of tempType picks the sensor, so a type that ends in 2 reads
        // TEMPERATURESENSOR2value. An empty type matches no key and gives no rows.
        const value = row[`TEMPERATURESENSOR${tempType.at(-1)}value`];
        if (value !== undefined && fits(Number(value)))
          found.push({ PlateNo: nameInReport(asset), TimeStamp: wallClock(new Date(at)), ...row });
      }
      return found;
    });
  });

  /** The times at which a vehicle's door was opened within a period. */
  const doors = (asset: Asset, period: Period): Date[] =>
    datesIn(period)
      .map(dayOfDate)
      .flatMap(day => doorsOpened(asset, day).map(second => momentAt(day, second)))
      .filter(at => at >= period.from && at <= period.to);
  // Each opening lasts four minutes: a door opened at 07:10:00 closes at 07:14:00, even if the
  // period ends in between.
  web.post('/report/dooropen', request =>
    rows(service, request, (asset, period) =>
      doors(asset, period).map(from => ({
        plateNo: nameInReport(asset),
        timeStamp: wallClock(from),
        DoorStatus: 'Open',
        timeDuration: duration(OPEN_MS / 1000),
        startTimeStamp: wallClock(from),
        endTimeStamp: wallClock(new Date(+from + OPEN_MS)),
      })),
    ),
  );
  // Counts with the same function as the list above, so both reports agree.
  web.post('/report/dooropen/count', request =>
    rows(service, request, (asset, period) => [{ plateNo: nameInReport(asset), count: doors(asset, period).length }]),
  );
  web.post('/report/alarmsummary', request =>
    rows(service, request, (asset, { from, to }) =>
      alerts(asset, from, to, service.watches(asset))
        .filter(({ alertTypes }) => alertTypes === 'POWERCUT')
        .map(({ alertTypes, timeStamp }) => {
          // The alert's time is local text such as "2026-10-20 09:00:00"; with the T and the
          // offset it becomes an exact moment, here 06:00 UTC.
          const begun = +new Date(`${timeStamp.replace(' ', 'T')}+03:00`);
          // A failure that is still going on ends at the present for now. Begun at 11:50 and asked
          // for at 12:00, it is "Open" with 600 seconds; after 12:05 it is "Closed" with 900.
          const end = Math.min(begun + WITHOUT_POWER_MS, +now());
          return {
            plateNo: nameInReport(asset),
            AlertType: alertTypes,
            status: end < +now() ? 'Closed' : 'Open',
            startTime: timeStamp,
            endTime: wallClock(new Date(end)),
            duration: duration((end - begun) / 1000),
          };
        }),
    ),
  );

  web.post('/sensor/getfuelconsumptionreport', request =>
    rows(service, request, (asset, period) =>
      datesIn(period).map(date => {
        // One date at a time, so that each day gets its own row. A day of 120,000 metres takes
        // 15.0 litres and costs 24.90.
        const { metres } = summary(asset, [date], now());
        const litres = metres / METRES_A_LITRE;
        return {
          plateNo: nameInReport(asset),
          date,
          odometer: inKilometres(metres),
          fuelType: 'Diesel',
          price: PRICE.toFixed(2),
          consumeQuantity: litres.toFixed(1),
          consumePrice: (litres * PRICE).toFixed(2),
          mileage: inKilometres(METRES_A_LITRE),
        };
      }),
    ),
  );
  web.post('/report/weekodometer', async request => {
    const [asset] = reportVehicles(service, request);
    // Runs from six days ago to today. Without a vehicle the week is empty, so the line below
    // never asks for the summary of a missing one.
    const week = asset ? datesBetween(dateAfter(-6, now()), dateOf(now())) : [];
    return week.map(date => ({ date, odometer: inKilometres(summary(asset, [date], now()).metres) }));
  });
  // The air conditioner counts as running while the vehicle drives, so each stretch of driving
  // becomes a row.
  web.post('/sensor/getairconditionerreport', request =>
    rows(service, request, (asset, { from, to }) =>
      stretchesBetween(asset, from, to)
        .filter(part => part.doing === 'drive')
        .map(part => ({
          plateNo: nameInReport(asset),
          from: wallClock(part.from),
          to: wallClock(part.to),
          duration: duration(secondsOf(part)),
        })),
    ),
  );
}
