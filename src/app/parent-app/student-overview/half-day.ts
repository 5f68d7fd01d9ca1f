import { localDay } from '../../domain/time';

/** The current morning or afternoon, in the form of a track request. */
export function halfDay(now: Date) {
  const half = now.getHours() < 12 ? 'AM' : 'PM';
  return { fromDate: `${localDay(now)} 12:00:00 ${half}`, toDate: `${localDay(now)} 11:59:59 ${half}` };
}
