/** The kinds of places to look for around a vehicle. The keys stand in the page's address; `text` is a text key. */
export const NEARBY_KINDS = {
  Fuel: { text: 'places.Fuel', icon: 'gas-pump', searchType: 'gas_station' },
  'Vehicle Repair': { text: 'Vehicle Repair', icon: 'wrench', searchType: 'car_repair' },
  'Police Station': { text: 'Police Station', icon: 'police-car', searchType: 'police' },
} as const;

export type NearbyKind = keyof typeof NEARBY_KINDS;

export const isKind = (type: string): type is NearbyKind => Object.hasOwn(NEARBY_KINDS, type);
