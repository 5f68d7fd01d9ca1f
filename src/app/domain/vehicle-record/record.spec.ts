/*
 * Follows a vehicle from its row and the entered values to the finished record, and checks the
 * refusals at the end. `record` does the steps in order: it reads the row into the vehicle's own
 * values, trims the entered ones and builds the record from both. The cases share one row and one
 * set of facts; an edit can override single columns of the row.
 */
import type { VehicleDisplayRow, VehicleEntries, VehicleEntryKey } from '../../interfaces/vehicle-record';
import { vehicleRefusals } from './checks';
import type { Replacing } from './draft';
import { entriesFrom, NEW_VEHICLE, typedOf } from './entries';
import { vehicleDetailsRecord } from './record';

/**
 * Some of these texts would change if they were read and written again: "diesel" would get a
 * capital letter, "5KVA" a unit, and `reverseSetting` seven flags instead of three. Pin 77 belongs
 * to no digital or analogue input.
 */
const row: VehicleDisplayRow = {
  'Vehicle Number': 'V1',
  'Plate Number': 'KHB 1207@,@ك هـ ب 1207',
  'IMEI Number': '86',
  Group: 'Depot A',
  group_Color: 'White',
  iconUrl: 'CAR',
  Make: 'Van',
  Type: 'ACME',
  year: '1999',
  Odometer: '1200',
  OperatorId: '7',
  effFrom: '2023-01-05',
  Dop: '2023-01-04',
  height: '',
  vehicleHeight: '',
  fuelTanklit: '60',
  mileageInit: '12-diesel-2.5',
  expectedMileage: 12,
  PreventiveMaintenance: '100,20',
  genCapacity: '5KVA',
  loadSensorImplements: 'true',
  assetInformation: '{"debuggingMode":true}',
  geozones_id: '5,7',
  routeid: '3',
  reverseSetting: '0|0|0',
  opreAre: 'Siren|||',
  ioDetails: '1|Door||||1,2|Belt||||null,9|Fuel|0|60|Liter|null,10|Oil|1|2|PSI|null,77|?',
};
/**
 * Two groups end in "Depot A", which is all that the row says. The vehicle's id leads to
 * "South,Depot A"; by the name alone, the first one, "North,Depot A", would be found.
 */
const facts = {
  managers: ['ann', 'bob', 'cem'],
  managersOf: { V1: 'ann,bob' },
  groups: [
    { vin: 'V0', plateNo: '', Group: 'North,Depot A' },
    { vin: 'V1', plateNo: '', Group: 'South,Depot A' },
  ],
  calibration: { V1: { 'Analog input 1': { litres: [12.7, '30'], millivolts: [900, 2100.5] } } },
};
const circumstances = { ...facts, sender: { company: 'C4', user: 'me', admin: true }, today: '2026-10-20' };

const record = (road: 'add' | 'edit' | 'multiEdit', entered: VehicleEntries, more = {}, replace?: Replacing) => {
  const listed = road === 'add' ? undefined : { ...row, ...more };
  const own = listed && entriesFrom(facts)(listed);
  // Each key of `entered` counts as changed, even with an empty value: `{ driver: '' }` removes
  // the driver, `{}` leaves him.
  const typed = typedOf(entered, Object.keys(entered) as VehicleEntryKey[]);
  return vehicleDetailsRecord({ road, vin: 'V1', typed, own, row: listed, replace }, circumstances);
};

/**
 * The minutes survive the way through the form's hours by rounding: 100 minutes are shown as 1.67
 * hours, which are 100.2 minutes and so 100 again. In the same way 20 become 0.33 hours, 19.8
 * minutes and 20.
 */
const AS_IT_CAME = {
  plateNo: row['Plate Number'],
  model: 'Van',
  year: '1999',
  group: 'South,Depot A',
  mileageInit: '12-diesel-2.5',
  odometer: '1200',
  preventiveselect: 100,
  preventivelimitselect: 20,
  loadSensorImplements: 'true',
  debuggingMode: '{"debuggingMode":true}',
  reverseSetting: '0|0|0',
  DigitalOutput: 'Siren|||',
  digitalInput1: 'Door|1',
  digitalInput2: 'Belt',
  digitalInput3: '',
  analoginput1: 'Fuel|0|60|Liter',
  actual1: [12.7, '30'],
  mv1: [900, 2100.5],
  analoginput2: 'Oil|1|2|PSI',
  actual2: [],
  analoginput3: '|||',
  fleetUser: 'ann,bob,me',
  checkDevice: 0,
  checkOperator: 0,
};

test.each(['edit', 'multiEdit'] as const)('what nobody touched goes out as it came: %s', road => {
  expect(record(road, { workingStatus: ' Rented ' })).toMatchObject({
    ...AS_IT_CAME,
    workingStatus: 'Rented',
    oldValue: '{"macIp":""}',
  });
});

// The third value overrides columns of the row. In the zone case the vehicle has 5 and 7 as
// `geoFence`: 5 stays ticked, so just 7 is in `oldprefRest`. A check is 1 for a kind that changed
// and -1 for the road, which did not.
test.each<[what: string, entered: VehicleEntries, row: Partial<VehicleDisplayRow>, sent: object]>([
  ['a first height', { height: '3' }, {}, { height: '3' }],
  ['no height where there is none', {}, {}, { height: undefined }],
  ['a plate, whose Arabic form stays', { plate: 'KHB 1208' }, {}, { plateNo: 'KHB 1208@,@ك هـ ب 1207' }],
  ['a fuel', { fuelType: 'Gas' }, {}, { mileageInit: '12-Gas-2.5', oldValue: expect.stringContaining('12-diesel') }],
  ['the usual service for one of 0 minutes', {}, { PreventiveMaintenance: '0' }, { preventiveselect: 3000 }],
  ['a capacity in KW', { generatorCapacity: '5' }, { genCapacity: '' }, { genCapacity: '5 KW' }],
  ['a capacity that could not be read', {}, {}, { genCapacity: '5KVA' }],
  ['another device', { imei: '87' }, {}, { imeiNo: '87', oldimeiNo: '86', checkDevice: 1 }],
  ['no driver any more', { driver: '' }, {}, { operatorID: '', oldoperatorID: '7', checkOperator: 1 }],
  ['no driver as before', {}, { OperatorId: '' }, { operatorID: undefined, oldoperatorID: undefined }],
  ['an analogue input that was cleared', { calibration: [] }, {}, { analoginput1: '|||', analoginput2: 'Oil|1|2|PSI' }],
  [
    'one zone of two, and a first landmark',
    { zones: ['5-geoFence', '3-road', '9-landMark'] },
    {},
    { prefRest: ['5'], oldprefRest: ['7'], checkGeoZone: 1, checkRoadGeo: -1, landMark: ['9'], checklandMark: 1 },
  ],
  ['no zones', { zones: [] }, {}, { prefRest: [], roadGeo: 'true', isRoadArray: false, oldroadGeo: ['3'] }],
])('an edit sends %s', (_, entered, more, sent) => {
  const found = record('edit', entered, more);
  // Compares the keys named in the case alone. `toEqual` treats an undefined value like a missing
  // key, so `height: undefined` means that no height is sent.
  expect(Object.fromEntries(Object.keys(sent).map(key => [key, found[key]]))).toEqual(sent);
});

test('a new vehicle sends the server’s words for what is not given', () => {
  // NEW_VEHICLE brings 250 and 50 hours, which are 15,000 and 3,000 minutes. The defaults for
  // missing hours play no part here.
  const found = record('add', { ...NEW_VEHICLE, plate: ' T 1 ', imei: '86', managers: ['ann'] });
  expect(found).toMatchObject({
    vin: 'V1',
    plateNo: 'T 1',
    fleetUser: 'ann,me',
    emailId: 'ann,bob,cem',
    mileageInit: 'true-Petrol-0',
    preventiveselect: 15_000,
    preventivelimitselect: 3000,
    genCapacity: '0',
    reverseSetting: '0|0|0|0|0|0|0',
    prefRest: 'true',
    freeForm: 'true',
    isCirlrectArray: false,
    dateofpurchase: '2026-10-20',
    group: 'true',
  });
  // The way through JSON drops undefined values: of the 77 keys for a new vehicle, `operatorID` is
  // the one without a value.
  expect(Object.keys(JSON.parse(JSON.stringify(found)))).toHaveLength(76); // all keys but the driver's
});

// Managers are added without repeats, zones with them: 5 and 7 plus 5 give three entries.
// Replacing needs a ticked value of that kind, so the road 3 stays although `road` is true.
test.each<[what: string, entered: VehicleEntries, replace: Replacing, sent: object]>([
  ['adds managers', { managers: ['cem', 'ann'] }, {}, { fleetUser: 'ann,bob,cem,me', replace: false }],
  ['replaces managers', { managers: ['cem'] }, { managers: true }, { fleetUser: 'cem,me', replace: true }],
  ['keeps managers where none is ticked', {}, { managers: true }, { fleetUser: 'ann,bob,me', replace: false }],
  [
    'adds zones',
    { zones: ['5-geoFence'] },
    {},
    { prefRest: ['5', '7', '5'], isOldPrefRestArray: true, roadGeo: ['3'] },
  ],
  [
    'replaces zones of the ticked kinds alone',
    { zones: ['8-geoFence'] },
    { zones: { geoFence: true, road: true } },
    { prefRest: ['8'], roadGeo: ['3'], oldprefRest: [], checkFreeForm: -1, oldcheckGeoZone: 1 },
  ],
  [
    'sets boxes and labels, and clears none',
    {
      inputs: [0, 1, 2, 3].map(i => ({ label: i === 2 ? 'Horn' : '', flag: i === 1 })),
      reversed: [true],
      outputs: ['', 'Lamp'],
    },
    {},
    {
      digitalInput1: 'Door|1',
      digitalInput2: 'Belt|1',
      digitalInput3: 'Horn',
      reverseSetting: '1|0|0|0|0|0|0',
      DigitalOutput: 'Siren|Lamp||',
    },
  ],
  ['leaves an emptied field', { model: '', fuelCapacity: '' }, {}, { model: 'Van', fuelTanklit: '60' }],
])('a change of many %s', (_, entered, replace, sent) => {
  expect(record('multiEdit', entered, {}, replace)).toMatchObject(sent);
});

test('a vehicle is refused for its gravest fault first', () => {
  const good = { plate: 'T 1', imei: '86', managers: ['ann'], category: 'CAR', model: 'Van' };
  // 33 characters reach just past "details in ", enough to tell the message about labels from the
  // general one.
  const tells = (entered: VehicleEntries, mode: 'add' | 'multiEdit' = 'add') =>
    vehicleRefusals(mode, entered, ['86']).map(({ at, tell }) => [at, tell.slice(0, 33)]);
  expect(tells(good)).toEqual([]);
  // A plate of blanks counts as empty. The first flag in `reversed` is digital input 2, which has
  // no label here.
  expect(tells({ ...good, model: '', plate: ' ', reversed: [true] })).toEqual([
    ['plate', 'Please fill the valid details '],
    ['model', 'Please fill the Model details'],
    ['inputs', 'Please fill the valid details in '],
  ]);
  // The fourth flag is output 1. The missing plate, device and model are no fault when many
  // vehicles are changed.
  expect(tells({ reversed: [false, false, false, true] }, 'multiEdit').map(([at]) => at)).toEqual(['outputs']);
});
