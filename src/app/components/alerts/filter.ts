import type { AlertQuery } from '../../interfaces/alerts';

/** The filter of a list of alerts. An empty list means all. */
export interface AlertListFilter {
  /** The names of the vehicles in `vinData`. */
  plateNumber: readonly string[];
  vinData: readonly string[];
  alertData: readonly string[];
}
type Named = Pick<AlertListFilter, 'vinData' | 'alertData'>;

export const namesAny = ({ vinData, alertData }: Named) => vinData.length + alertData.length > 0;

/** The part of a request that the filter decides. */
export type Narrowing = Pick<AlertQuery, 'vin' | 'alertType'>;
export const ALL_ALERTS: Narrowing = { vin: 'All', alertType: 'All' };

/**
 * The request for this filter. Whoever filters by power failures also gets the alerts that tell when the power came
 * back.
 */
export function narrowing({ vinData, alertData }: Named): Narrowing {
  const types = alertData.some(type => type.includes('POWERCUT')) ? [...alertData, 'POWERON'] : alertData;
  return { vin: vinData.join(',') || ALL_ALERTS.vin, alertType: types.join(',') || ALL_ALERTS.alertType };
}
