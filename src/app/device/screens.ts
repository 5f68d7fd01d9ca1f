import type { Screen } from '../services/screens';

export const screens: Screen[] = [{ name: 'devicesManage', load: () => import('./rir-devices/rir-devices.component') }];
