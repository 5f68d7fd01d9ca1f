import type { FieldOf } from '../../components/field/entry';
import type { Key } from '../../components/record-form/form';
import { PROVIDERS } from '../../domain/stock';
import { unsigned } from '../../domain/validation';
import { FUELS } from '../../domain/vehicle-record/joined';
import { managerNote } from '../manager-choices';
import { COOLED, type FleetEntries } from './entries';
import type { FleetLists } from './fleet-lists';

type FleetField = FieldOf<FleetEntries>;

interface Circumstances {
  /** Whether a vehicle is changed: it keeps its device then. */
  editing: boolean;
  /** What the server says about the device. */
  note?: string;
  /** The device is in stock, with its SIM card: what is known of them is only shown, as saving would not change it. */
  inStock: boolean;
  isOdd: boolean;
}

const WHOLE = 'Enter the 15 digits of a device.';

/**
 * Returns a function that gives the form's fields in their order. The fields are created once: as new objects, each
 * typed digit would read thousands of drivers again. `byPhone` is true in the edition whose users sign in by phone
 * number.
 */
export function fleetFields(lists: FleetLists, byPhone: boolean) {
  const maker: FleetField = {
    key: 'maker',
    label: 'Manufacture name',
    kind: 'choice',
    choices: lists.makers,
    named: true,
    half: true,
  };
  const card: readonly FleetField[] = [
    { key: 'simNo', label: 'Sim card no', kind: 'digits' },
    { key: 'provider', label: 'Provider', kind: 'choice', choices: () => PROVIDERS },
  ];
  const plate: FleetField = { key: 'plate', label: 'Plate No', kind: 'code', required: 'Enter a plate.', leads: true };
  const plates: readonly FleetField[] = [
    { ...plate, half: true },
    { key: 'plateArabic', label: 'Plate in Arabic', kind: 'code', half: true, leads: true },
  ];
  const vehicle: readonly FleetField[] = [
    {
      key: 'category',
      label: 'Vehicle type',
      kind: 'choice',
      choices: lists.types,
      hint: 'Vehicle type',
      required: 'Choose a type.',
      half: true,
    },
    {
      key: 'odometer',
      label: 'Odometer',
      kind: 'number',
      unit: 'km',
      half: true,
      required: byPhone,
      check: unsigned,
    },
    {
      key: 'managers',
      label: 'Fleet managers',
      kind: 'choices',
      choices: lists.managers,
      named: true,
      hint: 'Fleet manager',
      required: !byPhone && 'Choose a manager.',
    },
    {
      key: 'driver',
      label: 'Operator',
      kind: 'choice',
      hint: 'Select operator name',
      choices: lists.drivers,
      named: true,
    },
  ];
  const fuel: readonly FleetField[] = [
    { key: 'fuelType', label: 'Fuel type', kind: 'choice', choices: () => FUELS, hint: 'Petrol / Gas / Diesel' },
    { key: 'kmPerLitre', label: 'Km per litre', kind: 'number', half: true, check: unsigned },
    { key: 'pricePerLitre', label: 'Price per litre', kind: 'number', half: true, check: unsigned },
  ];
  const hours: readonly FleetField[] = [
    { key: 'engineHours', label: 'Engine hours today', required: 'Enter hours and minutes.' },
    { key: 'totalHours', label: 'Total engine hours', required: 'Enter hours and minutes.' },
  ];

  return (entered: FleetEntries, { editing, note, inStock, isOdd }: Circumstances): readonly FleetField[] => {
    const models = lists.models().value ?? {};
    const known = Object.hasOwn(models, entered.maker ?? '') ? models[entered.maker!] : [];
    const cooled = entered.category === COOLED;
    const details: readonly FleetField[] = [
      maker,
      { key: 'model', label: 'Model', kind: 'choice', choices: () => known, named: true, half: true },
      ...card,
    ];
    const device: readonly FleetField[] = [
      {
        key: 'imei',
        label: 'Imei Number',
        kind: 'digits',
        required: WHOLE,
        check: () => (isOdd ? WHOLE : undefined),
        note,
      },
      ...(inStock ? details.filter(({ key }) => entered[key]).map(field => ({ ...field, locked: true })) : details),
    ];
    const place: readonly FleetField[] = [
      { key: 'place', label: 'Place', required: cooled && 'Choose a place.' },
      { key: 'address', label: 'Address', required: cooled && 'Enter an address.' },
    ];
    const lacking = managerNote(lists.managers().value);
    const asked = vehicle.flatMap(field => {
      if (!lacking || field.key !== 'managers') return field;
      return byPhone ? [] : { ...field, note: lacking }; // who signs in by phone number needs no manager
    });
    return [
      ...(editing ? [] : device),
      ...(entered.plateArabic === undefined ? [plate] : plates),
      ...asked,
      ...(editing || cooled ? place : []),
      ...fuel,
      ...(editing && !byPhone ? hours : []),
    ];
  };
}

/** The toast if this is the first field that is wrong. */
export const fleetToast = (first: Key<FleetEntries>): string | undefined =>
  ({
    imei: 'Please enter 15 digit imei number',
    place: 'Please enter assert location and address',
    address: 'Please enter assert location and address',
  })[first as 'imei'];
