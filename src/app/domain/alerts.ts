import type { VehicleAlert } from '../interfaces/alerts';
import { alertName } from './alert-look';
import { searchPlates } from './fleet-list';
import { bare } from './list-search';
import { textOf } from './text';
import { readTime } from './time';

type Alerts = readonly VehicleAlert[];

const TEXTS = ['plateNo', 'alertTypes', 'additionalInfo', 'description', 'timeStamp', 'operatorName'] as const;

/** What screens read of an alert is text, whatever it came as. */
export function readAlert(alert: VehicleAlert): VehicleAlert {
  if (TEXTS.every(field => typeof alert[field] === 'string')) return alert;
  return { ...alert, ...Object.fromEntries(TEXTS.map(field => [field, textOf(alert[field])])) };
}

/** Takes in a server's list, newest first. */
export const receiveAlerts = (list: Alerts): Alerts => newestFirst(list.map(readAlert));

/** Times whose texts are in the order of time: of thousands, reading each takes longer than all else. */
const IN_ORDER = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/;

/** A copy, newest first; equal times keep their order, and what has none comes last. */
export function newestFirst(alerts: Alerts): Alerts {
  if (alerts.every(({ timeStamp }) => IN_ORDER.test(timeStamp)))
    return alerts.toSorted((a, b) => Number(a.timeStamp < b.timeStamp) - Number(a.timeStamp > b.timeStamp));
  const timed = alerts.map(alert => ({ alert, time: +(readTime(alert.timeStamp) ?? 0) }));
  return timed.sort((a, b) => b.time - a.time).map(({ alert }) => alert);
}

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
