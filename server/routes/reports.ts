import type { FastifyInstance, FastifyRequest } from 'fastify';
import { fields, open } from '../gate';
import { chosen, duration, kilometres, pointAt, rows, type Row, secondsOf, totals } from '../reports';
import type { Service } from '../service';
import { simOf } from '../stock';
import { dateAfter, dateOf, datesBetween, type Period } from '../time';
import { stretches, tripsBetween } from '../trips';
import { alerts, record, track, wallClock, type Asset } from '../world';

const PAUSE = 15 * 60;
/** The one file that the sheet's address may name. */
const SHEET = '/home/ubuntu/imagesdirectory/ConsolidateSummaryReport.xls';
const yes = (text?: string) => /^true$/i.test(text ?? '');
const STATUS = { drive: 'Running', idle: 'Idle', stop: 'Stop', tow: 'Towed' } as const;

/** What vehicles did: summaries, trips, speeds and stops, all views of the simulated day. */
export function reportCalls(web: FastifyInstance, service: Service): void {
  const { fleet, now } = service;
  const each =
    (work: (asset: Asset, period: Period, asked: Record<string, string | undefined>) => Row[]) =>
    async (request: FastifyRequest) =>
      rows(service, request, (asset, period) => work(asset, period, fields(request)));

  web.post(
    '/report/executiveSummary',
    each((asset, period) => {
      const { seconds, metres, parts: _, ...day } = totals(asset, period);
      const told = alerts(asset, period.from, period.to);
      const counts: Record<string, number> = {};
      for (const { alertTypes } of told) counts[alertTypes] = (counts[alertTypes] ?? 0) + 1;
      return [
        {
          vin: asset.vin,
          plateNo: asset.plateNo,
          operatorName: asset.operatorName,
          groupName: asset.group,
          ...day,
          odometer: kilometres(metres),
          runningDuration: duration(seconds.drive),
          stopDuration: duration(seconds.stop),
          idleDuration: duration(seconds.idle),
          towedDuration: duration(seconds.tow),
          workingDuration: duration(seconds.drive),
          outofzoneDuration: duration(seconds.tow),
          alertCount: counts,
          totalCount: told.length,
        },
      ];
    }),
  );

  web.post(
    '/report/tripBasedSummary',
    each((asset, { from, to }, { address }) =>
      tripsBetween(asset, from, to, PAUSE).map(trip => {
        const { seconds, metres, beginLocation, endLocation } = totals(asset, trip);
        const [startLocation, stopLocation] = [pointAt(asset, trip.from), pointAt(asset, trip.to)];
        return {
          plateNo: asset.plateNo,
          vin: asset.vin,
          startTime: wallClock(trip.from),
          endTime: wallClock(trip.to),
          startAddress: yes(address) ? beginLocation : startLocation,
          stopAddress: yes(address) ? endLocation : stopLocation,
          startLocation,
          stopLocation,
          odometer: kilometres(metres),
          runningDuration: duration(seconds.drive),
          idleDuration: duration(seconds.idle),
        };
      }),
    ),
  );

  web.post(
    '/report/driverBehaviour',
    each((asset, period) => {
      const { seconds, metres, maxSpeed } = totals(asset, period);
      const told = alerts(asset, period.from, period.to);
      const count = (type: string) => told.filter(({ alertTypes }) => alertTypes === type).length;
      const faults = {
        HARSHBRAKING: count('HARSHBRAKING'),
        SEATBELT: count('SEATBELT'),
        OVERSPEED: count('OVERSPEED'),
      };
      const hours = (seconds.drive + seconds.idle) / 3600;
      return [
        {
          plateNo: asset.plateNo,
          driverName: asset.operatorName,
          Group: asset.group,
          ...faults,
          HARSHACCELERATION: Math.floor(faults.HARSHBRAKING / 2),
          DRIFT: 0,
          TILT: 0,
          distanceTravelled: kilometres(metres),
          engineOnDuration: duration(seconds.drive + seconds.idle),
          runningDuration: duration(seconds.drive),
          excessiveIdling: duration(seconds.idle),
          avgSpeed: seconds.drive ? Math.round(metres / 1000 / (seconds.drive / 3600)) : 0,
          topSpeed: maxSpeed,
          fuelConsumption: (metres / 8000 + hours).toFixed(1),
          overAllScore: Math.max(0, 100 - 6 * faults.HARSHBRAKING - 4 * faults.SEATBELT - 5 * faults.OVERSPEED),
        },
      ];
    }),
  );

  web.get(
    '/ReportController/SummaryReport/*',
    each((asset, period) => {
      const { seconds, metres, begin, end } = totals(asset, period);
      return [
        {
          operatorName: asset.operatorName,
          'Plate No': asset.plateNo,
          Group: asset.group,
          Odometer: kilometres(metres),
          Begin: begin,
          'Begin At': pointAt(asset, period.from),
          End: end,
          'End At': pointAt(asset, period.to),
          Stop: duration(seconds.stop),
          Towed: duration(seconds.tow),
          Running: duration(seconds.drive),
          Idle: duration(seconds.idle),
        },
      ];
    }),
  );

  /** Unbroken times above a speed. */
  const fast = (asset: Asset, { from, to }: Period, limit: number) => {
    const runs: { points: ReturnType<typeof track> }[] = [];
    let above = false;
    for (const point of track(asset, from, to)) {
      if (point.speed > limit) {
        if (!above) runs.push({ points: [] });
        runs.at(-1)!.points.push(point);
      }
      above = point.speed > limit;
    }
    return runs.map(({ points }) => points);
  };
  web.post(
    '/report/overspeed',
    each((asset, period) =>
      fast(asset, period, 120).map(points => {
        const speeds = points.map(({ speed }) => speed);
        return {
          plateNo: asset.plateNo,
          duration: duration(points.length * 30),
          start: points[0].timeStamp,
          end: points.at(-1)!.timeStamp,
          min: Math.min(...speeds),
          max: Math.max(...speeds),
          avg: Math.round(speeds.reduce((sum, speed) => sum + speed, 0) / speeds.length),
        };
      }),
    ),
  );
  web.get(
    '/ReportController/SpeedReport/*',
    each((asset, { from, to }, { speedLimit = '50', speedCondition }) => {
      const limit = Number(speedLimit);
      const fits = (speed: number) =>
        speedCondition === '>' ? speed > limit : speedCondition === '=' ? speed === limit : speed < limit;
      return track(asset, from, to)
        .filter(({ speed }) => speed && fits(speed))
        .map(({ speed, timeStamp, latitude, longitude }) => ({
          plateNo: asset.plateNo,
          speed,
          time: timeStamp.slice(11),
          date: timeStamp.slice(0, 10),
          operator: asset.operatorName,
          descripition: `${speed - limit} km/h`,
          latlng: `${latitude},${longitude}`,
        }));
    }),
  );

  const long = (asset: Asset, { from, to }: Period, doing: 'stop' | 'idle', seconds: number) =>
    stretches(asset, from, to).filter(part => part.doing === doing && secondsOf(part) >= seconds);
  web.get('/ReportController/StopReport/*', async request => {
    const asked = fields(request);
    if (asked.entryPoint === 'VAV')
      return rows(service, request, (asset, period) =>
        stretches(asset, period.from, period.to)
          .filter(part => part.doing === 'tow' || part.doing === 'idle')
          .map(part => ({
            ...person(asset),
            workInIt: duration(totals(asset, period).seconds.drive),
            workInItLocation: pointAt(asset, period.from),
            outOfZoneDuration: duration(secondsOf(part)),
            end: wallClock(part.to),
            endLocation: pointAt(asset, part.to),
            zoneName: zoneOf(asset),
          })),
      );
    return rows(service, request, (asset, period) =>
      long(asset, period, 'stop', Number(asked.seconds) || 0).map(part => ({
        plateNo: asset.plateNo,
        end: wallClock(part.from),
        begin: wallClock(part.to),
        stopDur: duration(secondsOf(part)),
        endLocation: yes(asked.showAddress) ? part.place : pointAt(asset, part.from),
      })),
    );
  });
  web.get('/ReportController/IdealViolationReport/*', async request => {
    const { idealViolation = '', showAddress, entryPoint } = fields(request);
    const [, minutes = '0', seconds = '0'] = idealViolation.split(':');
    const least = Number(minutes) * 60 + Number(seconds);
    return rows(service, request, (asset, period) =>
      long(asset, period, 'idle', least).map(part => {
        const where = (at: Date) => (yes(showAddress) ? part.place : pointAt(asset, at));
        const times = {
          Begin: wallClock(part.from),
          'Begin At': where(part.from),
          End: wallClock(part.to),
          'End At': where(part.to),
        };
        return entryPoint === 'VAV'
          ? { ...person(asset), zone: zoneOf(asset), idleDuration: duration(secondsOf(part)), ...times }
          : { 'Plate No': asset.plateNo, ...times, Idle: duration(secondsOf(part)) };
      }),
    );
  });

  const movement = (asset: Asset, period: Period, address: boolean) =>
    stretches(asset, period.from, period.to).map(part => ({
      plateNo: asset.plateNo,
      operatorName: asset.operatorName,
      timeStamp: wallClock(part.from),
      status: STATUS[part.doing],
      speed: record(asset, part.from).speed,
      ioEvent: kilometres(part.metres),
      address: address ? part.place : pointAt(asset, part.from),
      emailAddress: part.place,
    }));
  web.get(
    '/ReportController/MovementReport/*',
    each((asset, period, { showAddress }) => movement(asset, period, yes(showAddress))),
  );
  web.post(
    '/report/movement',
    each((asset, period) => movement(asset, period, true)),
  );

  /** The last consolidated summary, which the server also keeps as a sheet. */
  let sheet: readonly Row[] = [];
  web.get('/ReportController/CommonReport/*', async request => {
    const { isArabic, showAddress } = fields(request);
    const place = (asset: Asset, at: Date, words: string) => (yes(showAddress) ? words : pointAt(asset, at));
    const base = (asset: Asset, date: string) => ({
      'Plate No': asset.plateNo,
      Group: asset.group,
      Operator: asset.operatorName,
      Date: date,
    });
    const days = (period: Period) => datesBetween(dateOf(period.from), dateOf(period.to));
    const wholeDay = (date: string, { from, to }: Period): Period => ({
      from: new Date(Math.max(+new Date(`${date}T00:00:00+03:00`), +from)),
      to: new Date(Math.min(+new Date(`${date}T23:59:59+03:00`), +to)),
    });
    const summary = await rows(service, request, (asset, period) =>
      days(period).map(date => {
        const day = wholeDay(date, period);
        const { seconds, metres, maxSpeed, beginLocation, endLocation } = totals(asset, day);
        return {
          ...base(asset, date),
          Odometer: kilometres(metres),
          'Alert Count': alerts(asset, day.from, day.to).length,
          'Max Speed': maxSpeed,
          'Running Duration': duration(seconds.drive),
          'Stop Duration': duration(seconds.stop),
          'Idle Duration': duration(seconds.idle),
          'Towed Duration': duration(seconds.tow),
          'Begin Location': place(asset, day.from, beginLocation),
          'End Location': place(asset, day.to, endLocation),
        };
      }),
    );
    const violations = (limit: number) =>
      rows(service, request, (asset, period) =>
        days(period).flatMap(date => {
          const runs = fast(asset, wholeDay(date, period), limit);
          return runs.slice(0, 1).map(points => {
            const top = points.reduce((a, b) => (b.speed > a.speed ? b : a));
            return {
              ...base(asset, date),
              'Violation Place': `${top.latitude},${top.longitude}`,
              'Violation Count': runs.length,
              'Violation Speed': top.speed,
              'Violation Time': top.timeStamp,
              'Max Speed': top.speed,
            };
          });
        }),
      );
    sheet = summary;
    const names = yes(isArabic)
      ? ['الملخص', 'فوق 120 كم/س', 'فوق 140 كم/س']
      : ['Summary', 'Above 120 km/h', 'Above 140 km/h'];
    return { [names[0]]: summary, [names[1]]: await violations(120), [names[2]]: await violations(140) };
  });

  web.get('/NewRirServlet', open, async (request, reply) => {
    const { mode, url, filename = 'report.xls' } = fields(request);
    if (mode !== 'reportDownload' || url !== SHEET || !sheet.length) return reply.code(404).send('');
    const cells = [Object.keys(sheet[0]), ...sheet.map(row => Object.values(row))];
    const name = encodeURIComponent(filename);
    reply.header('content-disposition', `attachment; filename*=UTF-8''${name}`).type('application/vnd.ms-excel');
    return reply.send(cells.map(row => row.map(cell => String(cell).replace(/\s/g, ' ')).join('\t')).join('\n'));
  });

  web.post('/VehicleController/getVehicleDetails', async request =>
    fleet.choose(request.session.company, 'All').map(asset => ({
      'Vehicle Number': asset.vin,
      'Plate Number': asset.plateNo,
      'IMEI Number': asset.imeiNo,
      Group: asset.group.split(',').at(-1),
      iconUrl: asset.icon,
      regNo: `R${String(asset.index + 1).padStart(5, '0')}`,
      branch: asset.company,
      workingStatus: fleet.record(asset).status === 'No Transmission' ? 'Not working' : 'Working',
    })),
  );

  web.get('/ReportController/FleetSummaryReport/*', async request =>
    chosen(service, request).map(asset => ({
      'Plate No': asset.plateNo,
      'Operator Name': asset.operatorName,
      'Date Of Purchase': dateAfter(-400 - (asset.index % 900), now()),
      'Date Of Vehicle Associate': dateAfter(-300 - (asset.index % 700), now()),
      Location: fleet.record(asset).location,
    })),
  );
  web.get('/ReportController/VehicleNoTransmissionReport/*', async request => {
    const { entryPoint } = fields(request);
    const people = entryPoint === 'VAV';
    const asked = people ? fleet.choose(request.session.company, 'All') : chosen(service, request);
    return asked.flatMap((asset): Row[] => {
      const { status, timeStamp } = fleet.record(asset);
      if (status !== 'No Transmission') return [];
      const simNo = simOf(asset);
      return people
        ? [
            {
              ...person(asset),
              imeiNo: asset.imeiNo,
              simNo,
              companyName: asset.company,
              lastTransmission: timeStamp,
              zoneName: zoneOf(asset),
            },
          ]
        : [
            {
              plateNumber: asset.plateNo,
              ModelName: asset.model,
              imeiNo: asset.imeiNo,
              simNo,
              lastTransTime: timeStamp,
              operatorName: asset.operatorName,
              ManufacturerName: asset.make,
              DateOfpurchase: dateAfter(-400 - (asset.index % 900), now()),
            },
          ];
    });
  });
  web.get('/report/maintainenceReport/:companyId', async request =>
    fleet.choose(request.session.company, 'All').map(asset => {
      const { totalRuntime, preventiveMaintenance } = fleet.record(asset) as Record<string, unknown>;
      const hours = (minutes: unknown) => {
        const all = Math.max(0, Math.round(Number(minutes) || 0));
        return `${String(Math.floor(all / 60)).padStart(2, '0')}:${String(all % 60).padStart(2, '0')}`;
      };
      return {
        'Asset Id': asset.plateNo,
        'Asset Type': asset.icon,
        'Current Hours (HH:MM)': hours(totalRuntime),
        'Preventive Maintenance Interval (HH:MM)': '250:00',
        'PM Due (Interval) (HH:MM)': hours(preventiveMaintenance),
        'Last PM Hours (HH:MM)': hours(Number(totalRuntime) + Number(preventiveMaintenance) - 15_000),
        'Last PM Time': `${dateAfter(-20 - (asset.index % 60), now())} 09:00:00`,
      };
    }),
  );
  web.get('/report/operatorReport', async request => {
    const today = { from: new Date(+now() - 86_400_000), to: now() };
    return chosen(service, request).flatMap(asset =>
      tripsBetween(asset, today.from, today.to, PAUSE).map(trip => ({
        PlateNo: asset.plateNo,
        tripStartTime: wallClock(trip.from),
        tripStopTime: wallClock(trip.to),
        duration: duration(secondsOf(trip)),
        operatorName: asset.operatorName,
      })),
    );
  });
}

export const zoneOf = ({ workZone = '' }: Asset) =>
  workZone
    .split(',')
    .map(zone => zone.split('#')[1] ?? zone)
    .join(', ');
export const person = (asset: Asset) => ({
  empId: asset.vin,
  empName: asset.plateNo,
  supervisor: ['Faisal Al Harbi', 'Noura Al Qahtani'][asset.index % 2],
});
