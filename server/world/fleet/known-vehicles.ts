/*
 * The first vehicles of the demo fleet. Pictures and tests know their names, and what can be sent to a device depends on
 * its model. What they do follows from their habits, as with all others.
 */
type Row = readonly [plate: string, icon: string, group: string, driver: string, imei: string, model: string];

/**
 * The columns are told apart by position alone, and as all of them are strings the compiler can't
 * notice two that have changed places. A group cell can hold two names with a comma and no space
 * between them, as in "Riyadh North,Night shift". The plates have the form that bilingualPlate
 * reads, with letters from its table; a new plate with an M would stay without an Arabic half. The
 * digits alone don't identify a vehicle: 8816 belongs to both XLD and KVK.
 */
const ROWS: readonly Row[] = [
  ['KHB 1207', 'TRUCK', 'Riyadh North,Night shift', 'Driver 014', '865259216494020', 'FMB920'],
  ['RSD 4821', 'SMALL TRUCK', 'Riyadh North', 'Driver 016', '865226852751383', 'FMB920'],
  ['LBA 7754', 'CAR', 'Riyadh East', 'Driver 017', '865200270718941', 'FMB920'],
  ['HSD 6612', 'TRUCK', 'Riyadh East', 'Driver 018', '865292744795791', 'FMB920'],
  ['BKR 9043', 'BUS', 'Al Kharj', 'Driver 048', '865275704911537', 'FMB920'],
  ['TND 3390', 'SMALL TRUCK', 'Riyadh North,Night shift', 'Driver 020', '865299267575307', 'FMB920'],
  ['NRK 2086', 'CAR', 'Riyadh North', 'Driver 021', '865263582859421', 'FMB920'],
  ['ZUL 5178', 'SMALL TRUCK', 'Riyadh East', 'Driver 023', '865228009412134', 'FMB920'],
  ['XLD 8816', 'TRUCK', 'Al Kharj', 'Driver 022', '865291948434617', 'FMB920'],
  ['SRB 2471', 'TRUCK', 'Al Kharj', 'Driver 024', '865274314137897', 'FMB920'],
  ['VTK 5902', 'SMALL TRUCK', 'Riyadh North', 'Driver 025', '865264926165784', 'FMB920'],
  ['ANE 6006', 'BUS', 'Al Kharj', 'Driver 026', '865216329139331', 'FMB920'],
  ['NBE 8440', 'CAR', 'Riyadh East', 'Driver 027', '865219563452037', 'FMB920'],
  ['GAN 6350', 'CAR', 'Riyadh North', 'Driver 028', '865215853994898', 'TK003'],
  ['KVK 8816', 'TRUCK', 'Long haul', 'Driver 029', '865233516280120', 'FMB120'],
  ['BSN 6787', 'TRUCK', 'Long haul', 'Driver 030', '865279227768932', 'FMB120'],
  ['RVK 5075', 'TANKER', 'Long haul', 'Driver 031', '865201543210912', 'FMB920'],
  ['HGV 7321', 'BUS', 'Riyadh East', 'Driver 032', '865221580116893', 'FMB120'],
  ['ENL 2256', 'CRANE', '', 'Driver 033', '865228041094611', 'FMB920'],
  ['NUK 2002', 'CAR', 'Al Kharj', 'Driver 441', '865236178283439', 'FMB920'],
  ['BKZ 5122', 'PICKUP', 'Industrial City', 'Driver 035', '865296179335075', 'FMB120'],
  ['SHR 2576', 'CAR', 'Riyadh East', 'Driver 036', '865230975890904', 'FMB120'],
  ['HRV 1123', 'CAR', 'Industrial City', 'Driver 037', '865235106221004', 'FMB120'],
  ['LAT 3703', 'TANKER', 'Riyadh East', 'Driver 122', '865289654978294', 'FMB920'],
  ['BBZ 5721', 'DUMPER', 'Al Kharj', 'Driver 039', '865203399959160', 'FMB120'],
  ['NDK 1766', 'SMALL TRUCK', 'Industrial City', 'Driver 111', '865292425958882', 'TK003'],
  ['DRJ 5230', 'TANKER', 'Riyadh East', 'Driver 153', '865299164338875', 'TK003'],
  ['RXD 8822', 'LOADER', 'Long haul', 'Driver 312', '865272236143308', 'FMB120'],
  ['GSN 6484', 'SMALL TRUCK', 'Long haul', 'Driver 420', '865200812690379', 'FMB920'],
  ['ERU 1445', 'TANKER', 'Long haul', 'Driver 412', '865273471019091', 'FMB120'],
  ['VLG 1989', 'SMALL TRUCK', 'Al Kharj', 'Driver 369', '865229404840548', 'TK003'],
  ['SNK 4712', 'CAR', 'Riyadh East', 'Driver 338', '865209760308172', 'FMB120'],
  ['ANB 5606', 'TANKER', 'Riyadh East', '', '865282685961364', 'FMB920'],
  ['RLR 3279', 'SMALL TRUCK', 'Industrial City', 'Driver 019', '865298466935427', 'FMB120'],
  ['AJS 4013', 'SMALL TRUCK', 'Long haul', 'Driver 372', '865264237987203', 'TK003'],
  ['JAD 9017', 'CAR', 'Riyadh North', 'Driver 138', '865245202125329', 'FMB920'],
  ['VDR 8243', 'TANKER', 'Riyadh East', '', '865227412642096', 'TK003'],
];

/**
 * The mapping runs once, when the module loads, and keeps the order of the rows: KNOWN[0] is KHB
 * 1207. A row put in before the end moves the later ones one place on, which matters to code that
 * counts on positions. Importers share these same objects and nothing freezes them, so copy a
 * vehicle before changing it.
 */
export const KNOWN = ROWS.map(([plate, icon, group, driver, imei, model]) => ({
  plate,
  icon,
  group,
  driver,
  imei,
  model,
}));
/**
 * Derived from the mapping, so a field added there appears here by itself; a new column also needs
 * its place in Row and in the destructuring. Row declares plain strings, so a misspelt icon or
 * model still compiles.
 */
export type KnownVehicle = (typeof KNOWN)[number];
