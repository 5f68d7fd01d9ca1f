/*
 * How fast an asset is in each second of a drive. Its speed goes up and down in waves around its pace. Where another
 * speed comes before or after on the same way, such as driving too fast, it changes to that one within seconds.
 */
import type { DayStep } from './outing';

export interface Drive extends Pick<DayStep, 'metres' | 'seconds' | 'swing' | 'waves'> {
  /** The speeds of what comes before and after, in km/h, if the drive has to meet them. */
  start?: number;
  end?: number;
}

/** A ramp takes up to so many seconds. */
const RAMP = 60;

/** The speed with which a drive begins and ends, in km/h. */
export const edgeOf = ({ metres, seconds, swing }: Drive) => ((metres * 3.6) / seconds) * (1 - swing);

/** The speed around which a drive goes up and down, in km/h, and the share of its time that each ramp takes. */
export function paceOf({ metres, seconds, swing, start, end }: Drive): { pace: number; ramp: number } {
  const mean = (metres * 3.6) / seconds;
  const ends = [start, end].filter(speed => speed !== undefined);
  if (!ends.length) return { pace: mean, ramp: 0 };
  const sum = ends.reduce((all, speed) => all + speed, 0);
  const ramp = Math.min(RAMP / seconds, 0.5, mean / sum);
  // so that the whole drive still has its metres
  return { pace: (mean - (ramp * sum) / 2) / (1 - (ramp * ends.length * (1 - swing)) / 2), ramp };
}

/** A speed in km/h that a drive never exceeds. */
export function highest(drive: Drive): number {
  const { swing, start = 0, end = 0 } = drive;
  const { pace } = paceOf(drive);
  return pace * (1 + swing) + Math.max(0, start - pace * (1 - swing), end - pace * (1 - swing));
}

/** The speed in km/h after this share of a drive's time, and the metres until then. */
export function motionAt(drive: Drive, share: number): { speed: number; metres: number } {
  const { seconds, swing, waves, start, end } = drive;
  const { pace, ramp } = paceOf(drive);
  const turn = 2 * Math.PI * waves;
  let speed = pace * (1 - swing * Math.cos(turn * share));
  let way = pace * (share - (swing * Math.sin(turn * share)) / turn);
  const low = pace * (1 - swing);
  if (start !== undefined) {
    const left = Math.max(0, 1 - share / ramp);
    speed += (start - low) * left;
    way += ((start - low) * ramp * (1 - left ** 2)) / 2;
  }
  if (end !== undefined) {
    const done = Math.max(0, 1 - (1 - share) / ramp);
    speed += (end - low) * done;
    way += ((end - low) * ramp * done ** 2) / 2;
  }
  return { speed, metres: (way * seconds) / 3.6 };
}
