import { isWorkforce } from '../../src/app/domain/product-mode';
import { DAY_NAMES } from '../../src/app/domain/week-days';
import type { EmployeeDisplayRow, ShiftRecord } from '../../src/app/interfaces/employees';
import type { Fleet } from './fleet';
import type { TokenSession } from './sessions';
import type { Stock } from './stock';
import { given, type Sent, text } from './vehicle-papers';
import type { VehicleRecords } from './vehicles';
import { newcomer, plainPlate, restDay, secondOf, workBegin, type Asset } from '../world';
import type { Zones } from './zones';

type Papers = Omit<EmployeeDisplayRow, 'vin' | 'EmployeeName' | 'DeviceIMEINo' | 'ShiftName' | 'WorkZone'>;

/** The names of the first shifts with their types, beginnings and ends. At first, nobody works in the last one. */
const SHIFTS = [
  ['Dawn', 'Morning', '05:00', '13:00'],
  ['Early', 'Morning', '06:00', '14:00'],
  ['Morning', 'Morning', '07:00', '15:00'],
  ['Day', 'Morning', '08:00', '16:00'],
  ['Office', 'Morning', '09:00', '17:00'],
  ['Noon', 'Evening', '13:00', '21:00'],
  ['Late', 'Evening', '14:00', '22:00'],
  ['Evening', 'Evening', '15:30', '23:30'],
  ['Night watch', 'Night', '21:00', '05:00'],
  ['Ramadan', 'Evening', '20:00', '23:30'],
].map(([shiftName, shiftType, shiftStartTime, shiftEndTime], i) => ({
  shiftId: i + 1,
  shiftName,
  shiftType,
  shiftStartTime,
  shiftEndTime,
}));
/** The shift that fits the hours of an employee's days: a few come some minutes late. */
function firstShift({ life }: Asset): string {
  const begin = workBegin(life);
  const fits = ({ shiftType, shiftStartTime }: ShiftRecord) =>
    begin === undefined ? shiftType === 'Night' : secondOf(`${shiftStartTime}:00`) >= begin;
  return `${SHIFTS.find(fits)!.shiftId},`;
}
const parts = (list?: string) => (list ?? '').split(',').filter(Boolean);

/** The employees and shifts of all companies. */
export class Employees {
  private readonly papers = new Map<string, Papers>();
  /** A company's shifts by their ids. */
  private readonly shiftTable: (company: string) => Map<string, ShiftRecord>;
  private drawn = 0;

  constructor(
    private readonly fleet: Fleet,
    private readonly stock: Stock,
    private readonly vehicles: VehicleRecords,
    private readonly zones: Zones,
  ) {
    this.shiftTable = fleet.keep(({ mode }) => {
      const shifts = isWorkforce(mode) ? SHIFTS : [];
      return new Map(shifts.map(shift => [String(shift.shiftId), shift]));
    });
  }

  of(asset: Asset): Papers {
    const { vin, index, life, company } = asset;
    const known = this.papers.get(vin);
    if (known) return known;
    // somebody new, who was added without the form for employees
    if (this.fleet.origin(company).vehicles[index]?.vin !== vin) return {};
    return {
      EmployeeID: `E-${1001 + index}`,
      'Serial NO': String(7001 + index),
      ShiftIds: firstShift(asset),
      RestDay: `${DAY_NAMES[restDay(life)]},`,
      Note: index % 9 === 2 ? 'Speaks Urdu' : '---',
      dateOfPurchase: `${1970 + (index % 33)}-0${1 + (index % 9)}-1${index % 10}`,
      workingDaysPerMon: String(index % 4 ? 26 : 22),
      avgSalaryPerHr: String(18 + (index % 5) * 3),
      contactNo: index % 6 ? `05512${String(34000 + index * 7)}` : 'true',
      assetInformation: index % 8 === 1 ? '{"debuggingMode":true}' : '',
    };
  }

  /** The company's employees, the newest first. */
  rows(company: string): EmployeeDisplayRow[] {
    const { mode, vehicles } = this.fleet.company(company);
    if (!isWorkforce(mode)) return [];
    const { length } = this.fleet.origin(company).vehicles;
    const place = ({ index }: Asset) => (index < length ? index : -index);
    return [...vehicles]
      .sort((a, b) => place(a) - place(b))
      .map(asset => ({
        vin: asset.vin,
        EmployeeName: asset.plateNo,
        DeviceIMEINo: asset.imeiNo,
        vehiclemodel_model: asset.vehicleModel,
        ShiftName: this.shiftsOf(asset)
          .map(({ shiftName }) => shiftName)
          .join(','),
        WorkZone: this.areasOf(asset).join(','),
        ...this.of(asset),
      }));
  }

  /** The numbers of an employee's work zones. */
  private areasOf = ({ company, vin }: Asset) =>
    Object.keys(this.zones.catalogue(company, vin).Freeform ?? {}).map(key => parseInt(key, 10));

  /** An id for a new employee. No id is given twice. */
  newId(company: string): string {
    const id = () => `${company}${100 + this.drawn}`;
    do this.drawn++;
    while (this.vehicles.isTaken(id()));
    return id();
  }

  /** Adds or changes an employee. Returns false if the record is not valid. */
  save({ company, user }: TokenSession, sent: Sent, isNew = false): boolean {
    const vin = text(sent['vin']);
    const plateNo = text(sent['plateNo']);
    const before = this.fleet.find(company, vin);
    const device = this.stock.deviceOf(company, { imeiNo: text(sent['imeiNo']) });
    const holder = this.fleet.company(company).vehicles.find(({ imeiNo }) => imeiNo === device?.imei);
    const operatorName = plainPlate({ plateNo });
    if (!vin || !operatorName || !device || (holder && holder !== before)) return false;
    // a new employee needs a free id, a changed one must exist
    const fits = isNew ? !before && !this.vehicles.isTaken(vin) : !!before;
    const shifts = this.shiftTable(company);
    if (!fits || !parts(text(sent['shift'])).every(id => shifts.has(id))) return false;

    const { imei: imeiNo, maker: make, model } = device;
    const person = { plateNo, operatorName, imeiNo, make, model, vehicleModel: text(sent['model']) };
    const areas = Array.isArray(sent['freeForm']) ? sent['freeForm'].map(Number) : undefined;
    const group = areas ? this.groupOf(company, areas, before?.group) : (before?.group ?? '');
    const asset = before
      ? { ...before, ...person, group }
      : newcomer(this.fleet.company(company), { vin, icon: 'EMPLOYEE', group, ...person }, 0);
    this.papers.set(vin, {
      EmployeeID: text(sent['tagID']),
      'Serial NO': text(sent['serialNO']),
      ShiftIds: text(sent['shift']),
      RestDay: text(sent['restdayDT']),
      Note: text(sent['noteTxt']),
      dateOfPurchase: text(sent['dateofpurchase']),
      workingDaysPerMon: text(sent['workingDaysPerMon']),
      avgSalaryPerHr: text(sent['avgSalaryPerHr']),
      contactNo: text(sent['contactNo']),
      assetInformation: text(sent['debuggingMode']),
    });
    this.fleet.save(company, [asset]);
    // the last name in the list is that of the user who saves the employee
    this.vehicles.entrust(asset, [...new Set(parts(text(sent['fleetUser'])).slice(0, -1))]);
    if (areas) this.place(asset, user, areas);
    return true;
  }

  /** Employees are grouped by their work zones. Who has several stays in his group, if it is one of them. */
  private groupOf(company: string, areas: readonly number[], before = ''): string {
    const zones = Object.entries(this.zones.catalogue(company).Freeform ?? {});
    const names = zones.filter(([key]) => areas.includes(parseInt(key, 10))).map(([, { name }]) => name);
    return names.includes(before) ? before : (names[0] ?? '');
  }

  private place(asset: Asset, user: string, wanted: readonly number[]) {
    const { company, vin } = asset;
    const has = this.areasOf(asset);
    const pairs = (zones: readonly number[]) => zones.map(zone => ({ zone, vin }));
    this.zones.unlink(company, pairs(has.filter(zone => !wanted.includes(zone))));
    this.zones.link(company, user, pairs(wanted.filter(zone => !has.includes(zone))));
  }

  shifts = (company: string): ShiftRecord[] => [...this.shiftTable(company).values()];
  shiftsOf = (asset: Asset): ShiftRecord[] =>
    parts(this.of(asset).ShiftIds).flatMap(id => this.shiftTable(asset.company).get(id) ?? []);

  /** Adds a shift, or changes the one with the sent id. */
  saveShift(company: string, sent: Sent): boolean {
    const table = this.shiftTable(company);
    const id = given(sent['shiftId']);
    const shiftName = text(sent['shiftName']);
    const shiftType = text(sent['shiftType']);
    const shiftStartTime = text(sent['shiftStartTime']);
    const shiftEndTime = text(sent['shiftEndTime']);
    const isTime = (time: string) => /^([01]?\d|2[0-3]):[0-5]\d$/.test(time);
    if (!shiftName || !shiftType || ![shiftStartTime, shiftEndTime].every(isTime) || (id && !table.has(id)))
      return false;
    const shiftId = Number(id) || Math.max(0, ...[...table.keys()].map(Number)) + 1;
    table.set(String(shiftId), { shiftId, shiftName, shiftType, shiftStartTime, shiftEndTime });
    return true;
  }

  /** Deletes a shift, unless an employee works in it. */
  removeShift(company: string, id: string): boolean {
    const isHeld = (asset: Asset) => parts(this.of(asset).ShiftIds).includes(id);
    return !this.fleet.company(company).vehicles.some(isHeld) && this.shiftTable(company).delete(id);
  }
}
