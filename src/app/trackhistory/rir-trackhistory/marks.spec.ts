/*
 * Checks which points of a track get a marker, and in which order. Each marker is reduced to a
 * short text of its flag or "pin" and its point's index, which is also the latitude.
 */
import type { TimedPoint } from './loaded-track';
import { marksOf, type ShownKinds, type TrackMark } from './marks';

const points = (...statuses: string[]) =>
  statuses.map((status, lat): TimedPoint => {
    // The status "tunnel" stands for a point without a position.
    const place = status === 'tunnel' ? null : { lat, lng: 46 };
    return { time: new Date(2026, 9, 20, 8, lat), place, speed: 0, metres: 0, status };
  });
/**
 * The cast allows the other kinds to be missing, which counts as switched off.
 */
const shown = { stop: true, idle: true } as ShownKinds;
const marks = (...statuses: string[]) =>
  marksOf(points(...statuses), shown).map(({ at, content }) => `${(content as TrackMark).flag ?? 'pin '}${at.lat}`);

test.each([
  [
    'the shown kinds between two flags',
    ['Stop', 'Stop', 'Running', 'Idle', 'Stop'],
    ['pin 1', 'pin 3', 'START 0', 'END 4'],
  ],
  ['nothing where there was no position', ['tunnel', 'Stop', 'tunnel', 'Stop', 'tunnel'], ['START 1', 'END 3']],
  ['one flag for one point', ['Stop'], ['START 0']],
  ['nothing without points', [], []],
])('marks %s', (_, statuses, expected) => expect(marks(...statuses)).toEqual(expected));
