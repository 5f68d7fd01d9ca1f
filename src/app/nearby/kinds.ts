/** The places that can be looked for around a vehicle, by their text keys, which are also their addresses. */
export const KINDS = {
  Fuel: { icon: 'gas-pump', searchType: 'gas_station' },
  'Vehicle Repair': { icon: 'wrench', searchType: 'car_repair' },
  'Police Station': { icon: 'police-car', searchType: 'police' },
} as const;

export type Kind = keyof typeof KINDS;

export const isKind = (type: string): type is Kind => Object.hasOwn(KINDS, type);
