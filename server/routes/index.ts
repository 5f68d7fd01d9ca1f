/*
 * All calls that the server answers. To add one, write it into the file of its area, or into a new one that is listed
 * here. Only fleet users may call it, unless its options say something else: see `http/access.ts`.
 */
import { alertCalls } from './alerts';
import { alertRuleCalls, ruleCacheCalls } from './alert-rules';
import { chartCalls } from './charts';
import { commandCalls, switchCalls } from './commands';
import { consolidatedReportCalls } from './consolidated-report';
import { dealerCustomerCalls } from './dealer-customers';
import { dealerListCalls } from './dealer-lists';
import { dealerLoginCalls } from './dealer-login';
import { dealerStockCalls } from './dealer-stock';
import { dealerVehicleCalls } from './dealer-vehicles';
import { deviceStateCalls, diagnosticCalls } from './diagnostics';
import { driverCalls } from './drivers';
import { employeeCalls } from './employees';
import { fleetCalls } from './fleet';
import { fleetFormCalls } from './fleet-form';
import { helpDeskCalls } from './helpdesk';
import { loginCalls } from './login';
import { logoCalls } from './logos';
import { nearbyCalls, placeSearch } from './nearby';
import { newCustomerCalls } from './new-customers';
import { parentCalls } from './parents';
import { peopleReportCalls } from './people-reports';
import { preferenceCalls } from './preferences';
import { reportCalls } from './reports';
import { reportMailCalls } from './report-mails';
import { roadReportCalls } from './road-reports';
import { schoolCalls } from './school';
import { schoolTripCalls } from './school-trips';
import { sensorReportCalls } from './sensor-reports';
import { settingsCalls } from './settings';
import { shareCalls } from './share';
import { stockCalls } from './stock';
import { trackCalls } from './track';
import { tripCalls } from './trips';
import { upkeepCalls } from './upkeep';
import { userCalls } from './users';
import { vehicleCalls } from './vehicle';
import { vehicleRecordCalls } from './vehicle-records';
import { zoneCacheCalls, zoneLinkCalls } from './zone-links';
import { zoneCalls } from './zones';
import type { Calls } from '../service';

/**
 * Ties one base address to the route groups below it. A file may feed two bases: the alert rules,
 * commands, diagnostics and zone links each export one group for /fleettracking and another for
 * /Admin, and the nearby file exports its place search for /places. The open flag is either true
 * or left out, so a base without it keeps the usual sign-in rule.
 */
interface Base {
  /**
   * Goes in front of the paths that the groups register. The fleet group's /device/expiry is thus
   * reached at /fleettracking/device/expiry, and the place search, which registers a bare slash,
   * at /places. Write it with a leading slash and without a trailing one, because the groups' own
   * paths begin with a slash.
   */
  address: string;
  /**
   * Each function gets the Fastify instance and the shared service, and registers its routes on
   * that instance. Two groups of the same base must not register the same method and path, because
   * Fastify refuses a duplicate route with an error. The same path below another base is no
   * conflict.
   */
  calls: readonly Calls[];
  /** Nobody has to sign in. */
  open?: true;
}

/** The calls below each base address. */
export const BASES: readonly Base[] = [
  {
    address: '/fleettracking',
    calls: [
      loginCalls,
      preferenceCalls,
      fleetCalls,
      chartCalls,
      alertCalls,
      alertRuleCalls,
      vehicleCalls,
      switchCalls,
      trackCalls,
      tripCalls,
      shareCalls,
      zoneCalls,
      zoneLinkCalls,
      nearbyCalls,
      stockCalls,
      vehicleRecordCalls,
      reportCalls,
      roadReportCalls,
      consolidatedReportCalls,
      peopleReportCalls,
      sensorReportCalls,
      reportMailCalls,
      settingsCalls,
      upkeepCalls,
      driverCalls,
      userCalls,
      employeeCalls,
      fleetFormCalls,
      logoCalls,
      schoolCalls,
      schoolTripCalls,
      diagnosticCalls,
      parentCalls,
      dealerLoginCalls,
      dealerCustomerCalls,
      dealerListCalls,
      dealerStockCalls,
      dealerVehicleCalls,
      newCustomerCalls,
    ],
  },
  { address: '/Admin', calls: [commandCalls, ruleCacheCalls, zoneCacheCalls, deviceStateCalls] },
  { address: '/helpdesk/api/v2', calls: [helpDeskCalls], open: true },
  { address: '/places', calls: [placeSearch], open: true },
];
