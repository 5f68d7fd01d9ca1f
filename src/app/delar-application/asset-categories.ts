/** The kinds of vehicles that dealers create; each has its outline. */
export const ASSET_CATEGORIES: readonly string[] = [
  ...['FORKLIFTS', 'LIGHT TOWERS', 'WELDING MACHINES', 'DEEPSEA GENERATOR', 'COMPRESSORS', '32kw CEM7 GENERATORS'],
  ...['BUS', 'CAR', 'TRUCK', 'BIKE', 'AUTO', 'BATTERY', 'BOBCAT', 'TANKER', 'LOADER', 'DABBAB', 'DUMPER'],
  ...['STREET SWEEPER', 'TOWED STREET SWEEPER', 'COMPACTOR', 'DOUBLE CABIN', 'HOOK LIFT', 'CRANE', 'SMALL TRUCK'],
];
