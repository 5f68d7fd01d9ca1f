/*
 * Registers the calls that answer with rows about single vehicles. Reports on a period go through
 * `rows`, which hands each callback an asset and its period; they start from the shared `total`,
 * so that the same period has the same sums in each of them. The remaining calls describe the
 * present state, joining the fleet's record of a vehicle with its papers, its device or its last
 * service.
 */
import { isWorkforce } from '../../src/app/domain/product-mode';
import type { FastifyInstance } from 'fastify';
import { fields } from '../http/request';
import {
  reportVehicles,
  datesIn,
  duration,
  idleOf,
  inKilometres,
  nameInReport,
  outing,
  placeAt,
  type ReplyRow,
  rows,
  runningOf,
} from './report-rows';
import type { Service } from '../service';
import type { Period } from '../time';
import { alerts, driverAt, faults, summary, wallClock, type Asset } from '../world';
import { silentPeople } from './people-reports';

/** Reports about single vehicles: their daily sums and their data. */
export function reportCalls(web: FastifyInstance, service: Service): void {
  const { fleet, now, vehicles, watches } = service;
  const everything = (company: string) => fleet.choose(company, 'All');
  const papers = (asset: Asset) => vehicles.of(asset).row;

  /** The sums of a period, as the dashboard and the vehicle's own page show them. */
  const total = (asset: Asset, period: Period) => {
    // The seconds are split off because idle and stop are replaced below, while the other sums
    // pass through unchanged.
    const { seconds, ...sums } = summary(asset, datesIn(period), now());
    const people = isWorkforce(asset.mode);
    // For people the time away is speed and tow together, and it also fills the towed column;
    // their driving counts as running and their stop is 0. With drive 3600, speed 600 and tow 300,
    // a person has running 3600 and towed 900, whereas a vehicle has towed 300.
    const away = seconds.speed + seconds.tow;
    return {
      ...sums,
      seconds: { ...seconds, idle: idleOf(asset, seconds), stop: people ? 0 : seconds.stop },
      running: people ? seconds.drive : runningOf(seconds),
      away,
      towed: people ? away : seconds.tow,
      ...outing(asset, period),
    };
  };

  web.post('/report/executiveSummary', request => {
    const { showAddress } = fields(request);
    return rows(service, request, (asset, period) => {
      const { seconds, metres, topSpeed, running, towed, away, from, to } = total(asset, period);
      // Counts by type: three IDLE alerts and one STOP make { IDLE: 3, STOP: 1 } with a totalCount
      // of 4. A type without alerts has no key at all.
      const alertCount: Record<string, number> = {};
      const told = alerts(asset, period.from, period.to, watches(asset));
      for (const { alertTypes } of told) alertCount[alertTypes] = (alertCount[alertTypes] ?? 0) + 1;
      return [
        {
          vin: asset.vin,
          plateNo: nameInReport(asset),
          operatorName: driverAt(asset, period.to),
          groupName: asset.group,
          begin: wallClock(from),
          beginLocation: placeAt(asset, from, showAddress),
          end: wallClock(to),
          endLocation: placeAt(asset, to, showAddress),
          maxSpeed: topSpeed,
          odometer: inKilometres(metres),
          runningDuration: duration(running),
          stopDuration: duration(seconds.stop),
          idleDuration: duration(seconds.idle),
          towedDuration: duration(towed),
          workingDuration: duration(seconds.drive),
          outofzoneDuration: duration(away),
          alertCount,
          totalCount: told.length,
        },
      ];
    });
  });

  // The wildcard stands for the request's record, which is sent as the end of the address. The
  // keys of the row differ from those of the executive summary, but the values come from the same
  // `total`.
  web.get('/ReportController/SummaryReport/*', request =>
    rows(service, request, (asset, period) => {
      const { seconds, metres, running, towed, from, to } = total(asset, period);
      return [
        {
          operatorName: driverAt(asset, period.to),
          'Plate No': nameInReport(asset),
          Group: asset.group,
          Odometer: inKilometres(metres),
          Begin: wallClock(from),
          'Begin At': placeAt(asset, from),
          End: wallClock(to),
          'End At': placeAt(asset, to),
          Stop: duration(seconds.stop),
          Towed: duration(towed),
          Running: duration(running),
          Idle: duration(seconds.idle),
        },
      ];
    }),
  );

  web.post('/report/driverBehaviour', request =>
    rows(service, request, (asset, period) => {
      const { seconds, metres, topSpeed } = total(asset, period);
      const [date] = datesIn(period);
      // Each kind of fault has its own weight in the score. Two brakings, one acceleration and one
      // belt fault give 100 - 10 - 4 - 4 = 82, and many faults stop at 0 instead of going
      // negative.
      const { braking, acceleration, drift, belt } = faults(asset, date, now());
      const moving = runningOf(seconds);
      // Hours with the engine on, which feed the fuel estimate next to the distance. With 7200 s
      // moving, 1800 s idle and 80,000 m, hours is 2.5, fuel is 80,000 / 8000 + 2.5 = 12.5 and the
      // average speed is 80,000 * 3.6 / 7200 = 40. A vehicle that never moved gets 0, which avoids
      // a division by zero.
      const hours = (moving + seconds.idle) / 3600;
      return [
        {
          plateNo: nameInReport(asset),
          driverName: driverAt(asset, period.to),
          Group: asset.group,
          HARSHBRAKING: braking,
          HARSHACCELERATION: acceleration,
          DRIFT: drift,
          TILT: 0,
          SEATBELT: belt,
          distanceTravelled: inKilometres(metres),
          engineOnDuration: duration(moving + seconds.idle),
          runningDuration: duration(moving),
          excessiveIdling: duration(seconds.idle),
          avgSpeed: moving ? Math.round((metres * 3.6) / moving) : 0,
          topSpeed,
          fuelConsumption: (metres / 8000 + hours).toFixed(1),
          overAllScore: Math.max(0, 100 - 5 * braking - 4 * acceleration - 6 * drift - 4 * belt),
        },
      ];
    }),
  );

  web.get('/ReportController/FleetSummaryReport/*', async request =>
    reportVehicles(service, request).map(asset => ({
      'Plate No': nameInReport(asset),
      'Operator Name': asset.operatorName,
      'Date Of Purchase': papers(asset).Dop,
      'Date Of Vehicle Associate': papers(asset).effFrom,
      Location: fleet.record(asset).location,
    })),
  );
  web.get('/ReportController/VehicleNoTransmissionReport/*', async request => {
    // One path serves two reports. The mere presence of entryPoint, even with an empty value, asks
    // for the one on people.
    if ('entryPoint' in fields(request)) return silentPeople(service, request);
    return reportVehicles(service, request).flatMap((asset): ReplyRow[] => {
      const { status, timeStamp } = fleet.record(asset);
      // An empty list makes flatMap drop the vehicle, so only those with the status 'No
      // Transmission' remain.
      if (status !== 'No Transmission') return [];
      // A vehicle without a device in stock keeps its row and has an empty simNo.
      return [
        {
          plateNumber: nameInReport(asset),
          ModelName: asset.model,
          imeiNo: asset.imeiNo,
          simNo: service.stock.deviceOf(request.session.company, asset)?.sim ?? '',
          lastTransTime: timeStamp,
          operatorName: asset.operatorName,
          ManufacturerName: asset.make,
          DateOfpurchase: papers(asset).Dop,
        },
      ];
    });
  });
  // The company is taken from the session; the companyId in the address is not read.
  web.get('/report/maintainenceReport/:companyId', async request =>
    everything(request.session.company).map(asset => {
      const { totalRuntime, preventiveMaintenance } = fleet.record(asset);
      const last = fleet.lastService(asset);
      // Turns minutes into signed hours and minutes: -135 becomes -02:15, and 15,000 becomes
      // 250:00, as the hours may outgrow two digits. A missing or unreadable value counts as 0 and
      // gives 00:00.
      const hours = (minutes: unknown) => {
        // The sign is taken off before dividing, because Math.floor and % would give wrong parts
        // for a negative number.
        const all = Math.abs(Math.round(Number(minutes) || 0));
        const sign = Number(minutes) < 0 ? '-' : '';
        return `${sign}${String(Math.floor(all / 60)).padStart(2, '0')}:${String(all % 60).padStart(2, '0')}`;
      };
      // A vehicle that was never serviced has blanks for its last service and the default interval
      // of 15,000 minutes. The due time is blank only when undefined, so a service due right now
      // still shows 00:00.
      return {
        'Asset Id': nameInReport(asset),
        'Asset Type': asset.icon,
        'Current Hours (HH:MM)': hours(totalRuntime),
        'Preventive Maintenance Interval (HH:MM)': hours(last?.interval ?? 15_000),
        'PM Due (Interval) (HH:MM)': preventiveMaintenance === undefined ? '' : hours(preventiveMaintenance),
        'Last PM Hours (HH:MM)': last ? hours(last.engine) : '',
        'Last PM Time': last ? wallClock(last.at) : '',
      };
    }),
  );
}
