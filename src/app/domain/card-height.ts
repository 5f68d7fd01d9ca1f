import type { LiveVehicleRecord } from '../interfaces/live';
import type { ProductMode } from '../interfaces/login';
import { workZoneNames } from './live-record';
import { isEquipment } from './product-mode';

/** The height of a card for the length of a text: each entry is a number of characters and the height up to there. */
function heights(bands: Readonly<Record<number, number>>) {
  const steps = Object.entries(bands).map(([most, height]) => [+most, height]);
  return (text: string) => steps.find(([most]) => text.length <= most)![1];
}

const vehicle = heights({ 0: 180, 49: 150, 60: 165, 100: 170, 160: 180, 280: 192, Infinity: 150 });
const sensor = heights({ 70: 220, 140: 230, 210: 240, 280: 250, Infinity: 220 });
const cold = heights({ 0: 105, 49: 103, 60: 110, 110: 130, 160: 150, 280: 160, Infinity: 103 });
const coldSensor = heights({ 0: 160, 50: 140, 140: 173, 210: 170, 280: 175, Infinity: 160 });
const coldSensors = heights({ 0: 200, 50: 180, 140: 203, 210: 210, 280: 215, Infinity: 200 });
const worker = heights({ 99: 160, 153: 190, Infinity: 206 });

/** The temperature sensors of a vehicle, as far as its record tells. */
export function temperatureSensors({
  isTempSensor,
}: Pick<LiveVehicleRecord, 'isTempSensor'>): 'some' | 'none' | 'unknown' {
  if (isTempSensor == null) return 'unknown';
  return Number(isTempSensor) === 1 ? 'some' : 'none';
}

/** The height of a vehicle's card. The list needs it before the card is drawn. */
export function itemHeightFn(record: LiveVehicleRecord, mode: ProductMode): number {
  const { icon, temprature2Val } = record;
  const location = record.location ?? '';
  const sensors = temperatureSensors(record);
  if (icon === 'EMPLOYEE' || icon === 'Employee') return worker(workZoneNames(record));
  if (icon === 'REFRIGERATOR' && sensors === 'none') return cold(location);
  if (icon === 'REFRIGERATOR' && sensors === 'some') return (temprature2Val ? coldSensors : coldSensor)(location);
  if (isEquipment(mode) && sensors !== 'some') return icon === 'DEEPSEA GENERATOR' ? 155 : 110;
  if (icon === 'PRISONERS' && !location) return 120;
  return (sensors === 'some' ? sensor : vehicle)(location);
}
