import { isDriven, odometerText } from '../../components/vehicle-card/values';
import { workZoneNames } from '../../domain/live-record';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ProductMode } from '../../interfaces/login';

/** A value on the live card. Label and unit are text keys. */
export interface LiveFact {
  label: string;
  value: unknown;
  unit?: string;
  /** A name that somebody has typed: it is shown as it is, with its own digits. */
  named?: true;
}

/** The values on a live card, in their order. A value that the vehicle does not report is undefined. */
export function liveFacts(record: LiveVehicleRecord, kind: string | undefined, mode: ProductMode): LiveFact[] {
  const report = { label: 'Last report', value: record.timeStamp };
  const place = [
    { label: 'Latitude', value: record.latitude },
    { label: 'Longitude', value: record.longitude },
  ];
  if (kind === 'employee')
    return [report, { label: 'Work zone', value: workZoneNames(record) || '---', named: true }, ...place];
  const supply = [
    { label: 'Power supply', value: record.powerSupplyVoltage },
    { label: 'Battery', value: record.batteryvoltage, unit: 'V' },
    { label: 'GPS', value: record.gps },
    { label: 'GSM signal', value: record.gsmSignalStrength },
    ...place,
  ];
  if (kind === 'gauge' || !isDriven(record, mode))
    return [report, { label: 'Operator', value: record.operatorName, named: true }, ...supply];
  return [
    report,
    { label: 'Odometer', value: odometerText(record.odometer), unit: 'km' },
    { label: 'Driver', value: record.operatorName, named: true },
    { label: 'Ignition', value: record.engineId },
    ...supply,
  ];
}
