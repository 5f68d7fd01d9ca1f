import type { AlertQuery } from '../../interfaces/alerts';

/** What a list of alerts is narrowed to; an empty list stands for all. */
export interface AlertListFilter {
  /** How the names in `vinData` read. */
  plateNumber: readonly string[];
  vinData: readonly string[];
  alertData: readonly string[];
}
type Named = Pick<AlertListFilter, 'vinData' | 'alertData'>;

export const namesAny = ({ vinData, alertData }: Named) => vinData.length + alertData.length > 0;

/** The part of a query that a filter fills in. */
export type Narrowing = Pick<AlertQuery, 'vin' | 'alertType'>;
export const ALL: Narrowing = { vin: 'All', alertType: 'All' };

/** Who looks for lost power also wants to know when it came back. */
export function narrowing({ vinData, alertData }: Named): Narrowing {
  const types = alertData.some(type => type.includes('POWERCUT')) ? [...alertData, 'POWERON'] : alertData;
  return { vin: vinData.join(',') || ALL.vin, alertType: types.join(',') || ALL.alertType };
}
