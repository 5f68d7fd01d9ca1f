/*
 * Registers the calls that answer with trips, speeding, stops, idling and movements. Most pass
 * `rows` a function that turns one vehicle and its period into rows, cutting the time into trips,
 * into stretches of one activity, or into runs of points that meet a condition. The stop and idle
 * reports share one filter for long stretches, and two movement calls share one way of building
 * rows. Requests for stops or idling that carry an entryPoint are passed on to the reports on
 * people.
 */
import type { FastifyInstance } from 'fastify';
import { fields } from '../http/request';
import {
  reportVehicles,
  timeOfPoint,
  compares,
  duration,
  inKilometres,
  nameInReport,
  placeAt,
  rows,
  runs,
  secondsOf,
  isTrue,
} from './report-rows';
import type { Service } from '../service';
import { DAY_MS, type Period } from '../time';
import { measure, stretchesBetween, tripsBetween } from '../trips';
import { driverAt, fromWallClock, record, statusWord, wallClock, type Activity, type Asset } from '../world';
import { idlePeople, peopleOutOfZone } from './people-reports';

/** Reports about driving: trips, stops and speeds. */
export function roadReportCalls(web: FastifyInstance, service: Service): void {
  const { now } = service;

  web.post('/report/tripBasedSummary', request => {
    const { address } = fields(request);
    return rows(service, request, (asset, { from, to }) =>
      tripsBetween(asset, from, to).map(trip => {
        // Measured over the trip's own span, so the distance and durations leave out the rest of
        // the period.
        const { running, idle, metres } = measure(asset, trip.from, trip.to);
        return {
          plateNo: nameInReport(asset),
          vin: asset.vin,
          startTime: wallClock(trip.from),
          endTime: wallClock(trip.to),
          startAddress: placeAt(asset, trip.from, address),
          stopAddress: placeAt(asset, trip.to, address),
          startLocation: placeAt(asset, trip.from),
          stopLocation: placeAt(asset, trip.to),
          odometer: inKilometres(metres),
          runningDuration: duration(running),
          idleDuration: duration(idle),
        };
      }),
    );
  });
  web.get('/report/operatorReport', async request => {
    // This report covers the 24 hours before the call and doesn't use a period from the request.
    // The clock is read inside the handler, so the window moves along with it.
    const from = new Date(+now() - DAY_MS);
    const to = now();
    return reportVehicles(service, request).flatMap(asset =>
      tripsBetween(asset, from, to).map(trip => ({
        PlateNo: nameInReport(asset),
        tripStartTime: wallClock(trip.from),
        tripStopTime: wallClock(trip.to),
        duration: duration(secondsOf(trip)),
        operatorName: driverAt(asset, trip.from),
      })),
    );
  });

  web.post('/report/overspeed', request =>
    rows(service, request, (asset, period) =>
      runs(asset, period, ({ vehicleStatus }) => vehicleStatus === 'Overspeed').map(({ points, from, to }) => {
        // The figures are taken over the points, with no weight for the time between them: 121,
        // 130 and 126 give min 121, max 130 and avg 377 / 3, rounded to 126. A run must have at
        // least one point, or the average would be NaN.
        const speeds = points.map(({ speed }) => speed);
        return {
          plateNo: nameInReport(asset),
          vin: asset.vin,
          duration: duration(secondsOf({ from, to })),
          start: wallClock(from),
          end: wallClock(to),
          min: Math.min(...speeds),
          max: Math.max(...speeds),
          avg: Math.round(speeds.reduce((sum, speed) => sum + speed, 0) / speeds.length),
        };
      }),
    ),
  );
  // each time above the limit has one row, about the moment of the highest speed
  web.get('/ReportController/SpeedReport/*', request => {
    const { speedLimit, speedCondition } = fields(request);
    const limit = Number(speedLimit);
    // An empty condition falls back to '<'. Points with speed 0 are left out whatever the
    // condition, so a standing vehicle makes no rows.
    return rows(service, request, (asset, period) =>
      runs(asset, period, ({ speed }) => speed > 0 && compares(speed, speedCondition || '<', limit)).map(
        ({ points }) => {
          const far = ({ speed }: { speed: number }) => Math.abs(speed - limit);
          // Picks the point furthest from the limit, on either side of it. With a limit of 80 and
          // speeds of 85, 97, 97 and 90 the distances are 5, 17, 17 and 10; the strict comparison
          // keeps the first 97, and the row's descripition is 17.
          const most = points.reduce((best, point) => (far(point) > far(best) ? point : best));
          const [date, time] = timeOfPoint(most).split(' ');
          return {
            plateNo: nameInReport(asset),
            speed: most.speed,
            time,
            date,
            operator: driverAt(asset, fromWallClock(`${date} ${time}`)),
            descripition: far(most),
            latlng: `${most.latitude},${most.longitude}`,
          };
        },
      ),
    );
  });

  // Keeps the stretches of one activity that last at least the given seconds. The bound is
  // inclusive: with 900, a stop of exactly 15 minutes stays.
  const long = (asset: Asset, { from, to }: Period, doing: Activity, seconds: number) =>
    stretchesBetween(asset, from, to).filter(part => part.doing === doing && secondsOf(part) >= seconds);
  web.get('/ReportController/StopReport/*', request => {
    const { seconds, showAddress, entryPoint } = fields(request);
    // Tested against undefined, so an empty entryPoint also leads to the report on people.
    if (entryPoint !== undefined) return peopleOutOfZone(service, request);
    // The names are seen from the drive: `end` is when the vehicle came to a halt, `begin` when
    // the stop was over, so `end` is the earlier time. Missing or unreadable seconds become 0,
    // which lets every stop through.
    return rows(service, request, (asset, period) =>
      long(asset, period, 'stop', Number(seconds) || 0).map(({ from, to }) => ({
        plateNo: nameInReport(asset),
        end: wallClock(from),
        begin: wallClock(to),
        stopDur: duration(secondsOf({ from, to })),
        endLocation: placeAt(asset, from, showAddress),
      })),
    );
  });
  web.get('/ReportController/IdealViolationReport/*', request => {
    const { idealViolation = '', showAddress, entryPoint } = fields(request);
    const [, minutes, seconds] = idealViolation.split(':').map(Number);
    // A text of 00:05:30 gives 5 * 60 + 30 = 330 seconds. An empty text leaves minutes undefined
    // and the sum NaN, which the fallback turns into 0, so that no idling is too short.
    const least = minutes * 60 + seconds || 0;
    if (entryPoint !== undefined) return idlePeople(service, request, least);
    return rows(service, request, (asset, period) =>
      long(asset, period, 'idle', least).map(({ from, to }) => ({
        'Plate No': nameInReport(asset),
        Begin: wallClock(from),
        'Begin At': placeAt(asset, from, showAddress),
        End: wallClock(to),
        'End At': placeAt(asset, to, showAddress),
        Idle: duration(secondsOf({ from, to })),
      })),
    );
  });

  // Makes one row for each stretch, with speed, driver and place as they were at its start.
  // `street` decides only what the address holds; emailAddress has the stretch's place either way.
  const movement = (asset: Asset, { from, to }: Period, street: boolean) => {
    let metres = 0; // the distance since the start of the period
    return stretchesBetween(asset, from, to).map(part => {
      const { speed } = record(asset, part.from);
      const row = {
        plateNo: nameInReport(asset),
        operatorName: driverAt(asset, part.from),
        timeStamp: wallClock(part.from),
        status: statusWord(asset.mode, part.doing),
        speed,
        ioEvent: inKilometres(metres),
        address: street ? part.place : placeAt(asset, part.from),
        emailAddress: part.place,
      };
      // Added after the row is built, so each row shows the distance covered before its stretch.
      // Stretches of 0, 5000 and 3000 metres show 0, 0 and 5000 metres, converted to kilometres.
      // This relies on map visiting the stretches in order.
      metres += part.metres;
      return row;
    });
  };
  web.get('/ReportController/MovementReport/*', request => {
    const street = isTrue(fields(request)['showAddress']);
    return rows(service, request, (asset, period) => movement(asset, period, street));
  });
  // Unlike the GET call, this one takes the stretch's place as the address without asking for
  // showAddress.
  web.post('/report/movement', request => rows(service, request, (asset, period) => movement(asset, period, true)));
}
