import { chance } from '../random';
import type { Asset } from '../types';

/** Whether the load is frozen, and not only cool. */
export const isFrozen = ({ index }: Asset) => index % 3 === 0;

/** On every fourth day, the cooling fails for two hours. */
function isFailing({ life: { seed } }: Asset, day: number, hour: number): boolean {
  if (chance(seed, day, 71) > 0.25) return false;
  const since = hour - Math.floor(8 + 9 * chance(seed, day, 72));
  return since >= 0 && since < 2;
}

/**
 * The temperature in a cooled vehicle. It rises while the vehicle is loaded in the morning, and in the afternoon sun.
 */
export function temperature(asset: Asset, sensor: 0 | 1, day: number, hour: number): number {
  const base = (isFrozen(asset) ? -18 : 4) + sensor * 1.5;
  const warmth = 2.4 * Math.exp(-((hour - 7) ** 2) / 2) + 1.6 * Math.exp(-((hour - 15) ** 2) / 8);
  return Math.round((base + warmth + (isFailing(asset, day, hour) ? 9 : 0)) * 10) / 10;
}
