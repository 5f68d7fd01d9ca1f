import type { ProductMode } from '../interfaces/login';

/** People instead of vehicles. */
export const isWorkforce = (mode: ProductMode) => mode === 'VAV';

/** Generators and machines, which count the hours of their engines. */
export const isEquipment = (mode: ProductMode) => mode === 'DRAVO';

/** Cash machines, which stay where they are. */
export const isCashMachines = (mode: ProductMode) => mode === 'ZOV';
