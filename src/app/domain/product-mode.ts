import type { ProductMode } from '../interfaces/login';

/** Whether the company follows employees instead of vehicles. */
export const isWorkforce = (mode: ProductMode) => mode === 'VAV';

/** Whether the company follows generators and machines, for which the hours of their engines count. */
export const isEquipment = (mode: ProductMode) => mode === 'DRAVO';

/** Whether the company follows cash machines, which don't move. */
export const isCashMachines = (mode: ProductMode) => mode === 'ZOV';
