import type { VehicleAlert } from '../interfaces/alerts';
import { alertName } from './alert-look';
import { searchPlates } from './fleet-list';
import { bare } from './list-search';
import { textOf } from './text';
import { readTime } from './time';

type Alerts = readonly VehicleAlert[];

const TEXTS = ['plateNo', 'alertTypes', 'additionalInfo', 'description', 'timeStamp', 'operatorName'] as const;

/** The alert with texts only: servers also send numbers and null. */
export function readAlert(alert: VehicleAlert): VehicleAlert {
  if (TEXTS.every(field => typeof alert[field] === 'string')) return alert;
  return { ...alert, ...Object.fromEntries(TEXTS.map(field => [field, textOf(alert[field])])) };
}

/** Takes a list from the server, and puts the newest alert first. */
export const receiveAlerts = (list: Alerts): Alerts => newestFirst(list.map(readAlert));

/** Times in this form can be compared as texts. For thousands of alerts, reading each time as a date takes too long. */
const IN_ORDER = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/;

/**
 * A copy of the list, the newest alert first. Alerts with the same time keep their order; those without a time come
 * last.
 */
export function newestFirst(alerts: Alerts): Alerts {
  if (alerts.every(({ timeStamp }) => IN_ORDER.test(timeStamp)))
    return alerts.toSorted((a, b) => Number(a.timeStamp < b.timeStamp) - Number(a.timeStamp > b.timeStamp));
  const timed = alerts.map(alert => ({ alert, time: +(readTime(alert.timeStamp) ?? 0) }));
  return timed.sort((a, b) => b.time - a.time).map(({ alert }) => alert);
}

/**
 * Searches such as "engine on" or "status off" are about the engine's state, which is only in the alert's description.
 */
const ENGINE = /^(?:engine)?(?:status)?(on|off?)$/;

/** The alerts whose vehicle or type contains the text. `translate` gives the word that the user sees for a type. */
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
