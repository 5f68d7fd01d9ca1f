import type { VehicleAlert } from '../interfaces/alerts';
import { alertName } from './alert-look';
import { searchPlates } from './fleet-list';
import { textOf } from './text';
import { readTime } from './time';

type Alerts = readonly VehicleAlert[];

/** Takes in a server's list, newest first. What screens read of an alert is text, whatever it came as. */
export const receiveAlerts = (list: Alerts): Alerts =>
  newestFirst(
    list.map(alert => ({
      ...alert,
      plateNo: textOf(alert.plateNo),
      alertTypes: textOf(alert.alertTypes),
      additionalInfo: textOf(alert.additionalInfo),
      description: textOf(alert.description),
      timeStamp: textOf(alert.timeStamp),
      operatorName: textOf(alert.operatorName),
    })),
  );

/** A copy, newest first; equal times keep their order, and what has none comes last. */
export function newestFirst(alerts: Alerts): Alerts {
  const timed = alerts.map(alert => ({ alert, time: +(readTime(alert.timeStamp) ?? 0) }));
  return timed.sort((a, b) => b.time - a.time).map(({ alert }) => alert);
}

const bare = (text: string | undefined) => (text ?? '').replaceAll(' ', '').toLowerCase();

/** "Engine on", "status off" and the like look for the state of the engine, which only the description tells. */
const ENGINE = /^(?:engine)?(?:status)?(on|off?)$/;

/** The alerts whose vehicle or type holds the text; `translate` gives the word that a type is shown as. */
export function searchAlerts(alerts: Alerts, search: string, translate: (type: string) => string): Alerts {
  const text = bare(search);
  if (!text) return alerts;
  const named = alerts.filter(({ plateNo }) => plateNo);
  const state = ENGINE.exec(text)?.[1];
  if (state) {
    const told = state === 'on' ? 'on' : 'off';
    return named.filter(({ description }) => description?.toLowerCase().includes(told));
  }
  const plates = new Set(searchPlates(named, search));
  return named.filter(
    alert =>
      plates.has(alert) || [alert.alertTypes, translate(alertName(alert))].some(name => bare(name).includes(text)),
  );
}
