/*
 * Registers one screen by name; its component is imported when `load` runs.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [{ name: 'simsManage', load: () => import('./rir-sim/rir-sim.component') }];
