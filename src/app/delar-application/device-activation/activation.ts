import type { ActivationRecord, Proof } from '../../interfaces/dealer-stock';

export const NEW_ACTIVATION = {
  customerName: '',
  address: '',
  mobile: '',
  mail: '',
  proof: '',
  proofNumber: '',
  imeiNO: '',
  vehNo: '',
  ChassisNo: '',
  EngineNo: '',
  /** The chosen papers, in the order in which they were added. They are never stored on this device. */
  papers: [] as readonly File[],
};
export type ActivationEntries = typeof NEW_ACTIVATION;

const MAIL = /^[\w+-]+(\.[\w+-]+)*@[a-z\d-]+(\.[a-z\d-]+)+$/i;

/** The error messages for fields that are filled in wrongly. */
export const ACTIVATION_CHECKS = {
  imeiNO: typed => (typed.trim().length === 15 ? undefined : 'Enter 15 digits.'),
  mobile: typed => (/^\d{10}$/.test(typed.trim()) ? undefined : 'Enter 10 digits.'),
  mail: typed => (MAIL.test(typed.trim()) ? undefined : 'You have entered an invalid email address!'),
  proofNumber: typed => (typed.length < 8 ? 'Enter at least 8 characters.' : undefined),
  vehNo: typed => (typed.trim().length < 4 ? 'Enter at least 4 characters.' : undefined),
} satisfies { readonly [K in keyof ActivationEntries]?: (typed: string) => string | undefined };

const LEAST = { ChassisNo: 5, customerName: 3, address: 5, EngineNo: 4, vehNo: 4, proof: 4 } as const;
const EXACT = ['imeiNO', 'mail', 'mobile'] as const;

/** How much of the form is filled in, from 0.04 to 0.94. */
export function progress(entries: ActivationEntries): number {
  const long = Object.entries(LEAST).filter(([key, least]) => entries[key as keyof typeof LEAST].length >= least);
  const right = EXACT.filter(key => entries[key] && !ACTIVATION_CHECKS[key](entries[key]));
  return (long.length + right.length) / 10 + 0.04;
}

/** The request that activates a device. The form asks for a mail address, but it is not sent. */
export const activationRecord = (entries: ActivationEntries): ActivationRecord => ({
  imeiNO: entries.imeiNO.trim(),
  customerName: entries.customerName.trim(),
  address: entries.address.trim(),
  mobile: entries.mobile.trim(),
  EngineNo: entries.EngineNo.trim(),
  ChassisNo: entries.ChassisNo.trim(),
  vehicleNo: entries.vehNo.trim(),
  [entries.proof as Proof]: entries.proofNumber,
});
