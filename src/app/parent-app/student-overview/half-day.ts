import { localDay } from '../../domain/time';

/** The morning or the afternoon of this moment, as track requests write it. */
export function halfDay(now: Date) {
  const half = now.getHours() < 12 ? 'AM' : 'PM';
  return { fromDate: `${localDay(now)} 12:00:00 ${half}`, toDate: `${localDay(now)} 11:59:59 ${half}` };
}
