/** The places that can be looked for around a vehicle, by their addresses; `text` is a text key. */
export const KINDS = {
  Fuel: { text: 'places.Fuel', icon: 'gas-pump', searchType: 'gas_station' },
  'Vehicle Repair': { text: 'Vehicle Repair', icon: 'wrench', searchType: 'car_repair' },
  'Police Station': { text: 'Police Station', icon: 'police-car', searchType: 'police' },
} as const;

export type Kind = keyof typeof KINDS;

export const isKind = (type: string): type is Kind => Object.hasOwn(KINDS, type);
