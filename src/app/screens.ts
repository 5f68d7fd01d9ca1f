import { screens as alerts } from './alerts-tab/screens';
import { screens as assetInfo } from './asset-info/screens';
import { screens as cameras } from './camera/screens';
import { screens as changeNumber } from './change-number/screens';
import { screens as dashboard } from './dashboard/screens';
import { screens as dealers } from './delar-application/screens';
import { screens as devices } from './device/screens';
import { screens as rawData } from './device-IMEI/screens';
import { screens as diagnosis } from './diagnosis/screens';
import { screens as userDiagnosis } from './diagnosis-user/screens';
import { screens as geofence } from './geofence/screens';
import { screens as grid } from './gridview-tab/screens';
import { screens as livetrack } from './livetrack/screens';
import { screens as login } from './login/screens';
import { screens as school } from './lyc/screens';
import { screens as maintanence } from './maintanence/screens';
import { screens as manageFleet } from './manage-fleet/screens';
import { screens as manage } from './managefleets/screens';
import { screens as map } from './mapview-tab/screens';
import { screens as nearby } from './nearby/screens';
import { screens as ownPosition } from './poc-geolocation/screens';
import { screens as parents } from './parent-app/screens';
import { screens as profile } from './profile/screens';
import { screens as reports } from './reports/screens';
import type { Screen } from './services/screens';
import { screens as settings } from './settings/screens';
import { screens as sims } from './sim/screens';
import { screens as tavrel } from './tavrel/screens';
import { screens as tickets } from './ticket/screens';
import { screens as trackHistory } from './trackhistory/screens';
import { screens as trips } from './trip-summary/screens';

/** Pages without a link: they are only reached by their addresses. */
const starters: Screen[] = [
  { name: 'entry', path: 'entry', load: () => import('./entry/entry.page'), free: true },
  { name: 'wrong-link', path: 'wrong-link', load: () => import('./entry/wrong-link.page'), free: true },
  { name: 'home', path: 'home', load: () => import('./home/home.page'), free: true },
  { name: 'list', path: 'list', load: () => import('./list/list.page'), free: true },
];

/** All screens of the app. Add the list of a new area here. */
export const screens: readonly Screen[] = [
  ...login,
  ...dashboard,
  ...grid,
  ...map,
  ...alerts,
  ...livetrack,
  ...assetInfo,
  ...trackHistory,
  ...nearby,
  ...trips,
  ...settings,
  ...changeNumber,
  ...ownPosition,
  ...profile,
  ...tavrel,
  ...reports,
  ...manage,
  ...manageFleet,
  ...maintanence,
  ...devices,
  ...sims,
  ...rawData,
  ...diagnosis,
  ...userDiagnosis,
  ...cameras,
  ...geofence,
  ...school,
  ...tickets,
  ...parents,
  ...dealers,
  ...starters,
];
