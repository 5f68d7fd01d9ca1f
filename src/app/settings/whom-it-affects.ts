import type { LiveVehicleRecord } from '../interfaces/live';
import type { Texts } from '../services/texts';

/** The sentence that tells the user whom a change affects: one vehicle, or all of them. */
export const whomItAffects = ({ t, n, splitNameArabic }: Texts, vehicle: LiveVehicleRecord | null) =>
  vehicle
    ? t('This changes affect this ') + n(splitNameArabic(vehicle.plateNo)) + t(' vehicle')
    : t('This changes affect the whole vehicle belong to this company!');
