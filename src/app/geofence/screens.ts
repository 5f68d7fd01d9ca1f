/*
 * Registers the zone screens by name, each with a function that imports its component when called;
 * `geofence` also offers the bare list as a pane.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'geoAssociationManage', load: () => import('./geofence-association/geofence-association.component') },
  {
    name: 'geofence',
    path: 'geofence',
    params: ':type/:vin',
    load: () => import('./geofence.page'),
    pane: () => import('./rir-geofence/rir-geofence.component'),
  },
  { name: 'geofence-model', load: () => import('./geofence-model/geofence-model.page') },
  { name: 'geofenceManage', load: () => import('./rir-geofence/rir-geofence.component') },
];
