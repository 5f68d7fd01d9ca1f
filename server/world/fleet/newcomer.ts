import { somewhere } from '../day/outing';
import { dice, seedOf } from '../random';
import type { Asset, Company } from '../types';

type Given = Omit<Asset, 'index' | 'company' | 'mode' | 'life'>;

/** A vehicle that a company has just added, and whose device has not reported yet. */
export function newcomer({ id, mode, vehicles }: Company, given: Given, metres: number): Asset {
  const seed = seedOf(given.vin);
  const life = { seed, kind: 'new', home: somewhere(dice(seed)), usual: 0, spread: 0, beat: 0, limit: 120 } as const;
  const index = Math.max(-1, ...vehicles.map(asset => asset.index)) + 1;
  return { ...given, index, company: id, mode, life: { ...life, odometer: metres } };
}

/** The same vehicle with so many more metres on its odometer, which nobody has driven. */
export const wound = ({ life, ...asset }: Asset, metres: number): Asset => ({
  ...asset,
  life: { ...life, odometer: life.odometer + metres, set: (life.set ?? 0) + metres },
});
