import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'geoAssociationManage', load: () => import('./geofence-association/geofence-association.component') },
];
