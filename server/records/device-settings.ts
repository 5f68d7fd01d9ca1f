import type { TemperatureSensorEntry } from '../../src/app/interfaces/settings';
import { isCashMachines } from '../../src/app/domain/product-mode';
import type { Fleet } from './fleet';
import type { Asset } from '../world';

const LIMITS = ['harshAcceleration', 'harshBraking', 'harshCornering'];

type Sensor = Pick<TemperatureSensorEntry, 'sensor' | 'name' | 'min' | 'max' | 'imei' | 'latLng' | 'io'> & {
  on: boolean;
};
const SENSOR_IO = { TEMPERATURESENSOR1: 77, TEMPERATURESENSOR2: 78, TEMPERATURESENSOR3: 79, TEMPERATURESENSOR4: 76 };
const isSensor = (name: unknown): name is Sensor['sensor'] => Object.hasOwn(SENSOR_IO, String(name));
const serial = (asset: Asset, n: number) => `TS${String(asset.index + 1).padStart(5, '0')}${n}`;

/** The settings that users have sent to the devices in their vehicles. */
export class DeviceSettings {
  private readonly limits = new Map<string, Record<string, string>>();
  private readonly fitted = new Map<string, Sensor[]>();

  constructor(private readonly fleet: Fleet) {
    fleet.forgetWith(this.limits, this.fitted);
  }

  /** The limits for harsh driving. At first, every other device has none. */
  limitsOf = ({ vin, index }: Asset) =>
    this.limits.get(vin) ?? (index % 2 ? { harshAcceleration: '2.8', harshBraking: '3.2', harshCornering: '2.5' } : {});

  /** Stores a limit, which is sent as "harshBraking-2.5". */
  keepLimit(asset: Asset, given: Record<string, unknown>): void {
    const values = LIMITS.flatMap(name => {
      const value = new RegExp(`^${name}-(\\d*\\.?\\d+)$`).exec(String(given[name]))?.[1];
      return value === undefined ? [] : [[name, value]];
    });
    this.limits.set(asset.vin, { ...this.limitsOf(asset), ...Object.fromEntries(values) });
  }

  /** The temperature sensors of a vehicle. Cooled vehicles have some from the start. */
  sensorsOf(asset: Asset): Sensor[] {
    const known = this.fitted.get(asset.vin);
    if (known) return known;
    const live = this.fleet.record(asset);
    return (['TEMPERATURESENSOR1', 'TEMPERATURESENSOR2'] as const).flatMap((sensor, i) => {
      const { name, min, max } = live[sensor] ?? {};
      if (!name) return [];
      const place = live.latitude ? `${live.latitude.toFixed(5)},${live.longitude!.toFixed(5)}` : '';
      const own = { sensor, name, min: String(min), max: String(max), io: SENSOR_IO[sensor], on: true };
      return [{ ...own, imei: serial(asset, i + 1), latLng: place }];
    });
  }

  /**
   * The serial numbers to choose from for this vehicle: those of its own sensors, and some from the company's stock.
   */
  serialsFor(asset: Asset): string[] {
    const own = this.sensorsOf(asset).map(({ imei }) => imei);
    return [...new Set([...own, 'TS900011', 'TS900024', 'TS900037'])].filter(Boolean);
  }

  /**
   * Stores the sensors. If they were sent for the whole company, they have no device and no place: each vehicle keeps
   * its own.
   */
  saveSensors(asset: Asset, entries: readonly TemperatureSensorEntry[], wholeCompany: boolean): void {
    const sensors = new Map(this.sensorsOf(asset).map(each => [each.sensor, each]));
    for (const { sensor, name, min, max, imei, latLng, status } of entries.filter(each => isSensor(each.sensor))) {
      const held = sensors.get(sensor);
      if (wholeCompany && !held) continue;
      const own = wholeCompany ? held! : { imei, latLng };
      const texts = { name: String(name), min: String(min), max: String(max) };
      sensors.set(sensor, { ...texts, ...pick(own), sensor, io: SENSOR_IO[sensor], on: status === 1 });
    }
    this.keepSensors(asset, [...sensors.values()]);
  }

  /** Removes a sensor. Returns false if there was none. */
  removeSensor(asset: Asset, io: string): boolean {
    const sensors = this.sensorsOf(asset);
    const found = sensors.find(each => String(each.io) === io && each.imei);
    if (found)
      this.keepSensors(
        asset,
        sensors.map(each => (each === found ? { ...each, imei: '', on: false } : each)),
      );
    return !!found;
  }

  /** Writes the names and ranges of the sensors into the vehicle's live record. */
  private keepSensors(asset: Asset, sensors: Sensor[]): void {
    const live = this.fleet.record(asset);
    this.fitted.set(asset.vin, sensors);
    const told = sensors.filter(({ sensor }) => sensor in live);
    if (!told.length) return;
    this.fleet.change(
      asset,
      Object.fromEntries(told.map(({ sensor, name, min, max }) => [sensor, { name, min, max }])),
    );
    const degrees = parseFloat(told[0].max);
    if (isCashMachines(asset.mode) && !Number.isNaN(degrees)) this.fleet.allowWarmth(asset, degrees);
  }
}

const pick = ({ imei, latLng }: Pick<Sensor, 'imei' | 'latLng'>) => ({ imei: String(imei), latLng: String(latLng) });
