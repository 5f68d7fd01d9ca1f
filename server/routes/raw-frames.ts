/*
 * Turns the track of a vehicle into text frames, each with a position sentence and its checksum.
 */
import type { RawFrameRow } from '../../src/app/interfaces/diagnostics';
import { readMoment } from '../time';
import { type Asset, track, wallClock } from '../world';

/** 24.7136 as "2442.8160,N" */
function degrees(value: number, digits: number, [positive, negative]: string): string {
  const whole = Math.floor(Math.abs(value));
  const rest = Math.abs(value) % 1;
  // The minutes always take seven characters: 24.05 degrees leave 3 minutes, written as "03.0000",
  // and give "2403.0000".
  const minutes = (rest * 60).toFixed(4).padStart(7, '0');
  return `${String(whole).padStart(digits, '0')}${minutes},${value < 0 ? negative : positive}`;
}

/**
 * Combines the characters between the dollar sign and the asterisk by XOR, as two hexadecimal
 * digits.
 */
const checksum = (sentence: string) =>
  [...sentence]
    .reduce((sum, letter) => sum ^ letter.charCodeAt(0), 0)
    .toString(16)
    .toUpperCase()
    .padStart(2, '0');

const KNOT = 1.852;

/**
 * All reports of a vehicle as raw frames: the IMEI, and a position in the form of the standard NMEA 0183, with its time in
 * UTC.
 */
export const rawFrames = (asset: Asset, from: Date, to: Date): RawFrameRow[] =>
  track(asset, from, to, true).map(({ timeStamp, latitude, longitude, speed }) => {
    const at = readMoment(timeStamp)!;
    // The first pair of digits is the century and is dropped. The clock also catches two digits of
    // the milliseconds, which the slice below removes.
    const [year, month, day, ...clock] = at.toISOString().match(/\d\d/g)!.slice(1);
    const place = latitude ? `A,${degrees(latitude, 2, 'NS')},${degrees(longitude, 3, 'EW')}` : 'V,,,,';
    const time = clock.slice(0, 3).join('');
    // 92.6 km/h become 50.0 knots.
    const sentence = `GPRMC,${time}.00,${place},${(speed / KNOT).toFixed(1)},,${day}${month}${year},,`;
    return { eventTimeStamp: wallClock(at), rawdata: `${asset.imeiNo},$${sentence}*${checksum(sentence)}` };
  });
