/*
 * Checks the signed distance that depthIn gives for each kind of zone, on shapes laid out in
 * metres from one corner. Results are positive inside and negative outside; roads and landmarks
 * reach 50 metres from their line or point.
 */
import { expect, test } from 'vitest';
import { circleText, eastOf, pointText } from '../../src/app/domain/zones';
import type { Position } from '../../src/app/domain/place';
import type { ZoneGroup } from '../../src/app/interfaces/zones';
import { depthIn } from './zone-depth';

const corner = { lat: 24.7, lng: 46.7 };
const east = (metres: number) => eastOf(corner, metres);
/**
 * Turns metres into degrees of latitude; from lets it start at a point to the east, as in
 * north(300, east(600)).
 */
const north = (metres: number, from = corner) => ({ lat: from.lat + metres / 111_319.5, lng: from.lng });
const square = [corner, east(1000), north(1000, east(1000)), north(1000)].map(pointText);
const road = [corner, east(400), east(1000)].map(pointText);

test.each([
  ['the centre of a circle', 'Circle', circleText(corner, east(800)), corner, 800],
  ['beside a circle', 'Circle', circleText(corner, east(800)), east(1000), -200],
  ['within an area', 'Freeform', square, north(300, east(600)), 300],
  ['beside an area', 'Freeform', square, north(300, east(1200)), -200],
  ['on a road', 'Road', road, east(700), 50],
  ['beside a road', 'Road', road, north(80, east(700)), -30],
  ['beyond the end of a road', 'Road', road, east(1070), -20],
  ['near a landmark', 'Landmark', pointText(corner), north(30), 20],
] satisfies [string, ZoneGroup, string | string[], Position, number][])('%s', (_, group, latlng, place, metres) => {
  const depth = depthIn(group, latlng);
  // 80 metres off the road gives 50 - 80 = -30; the map's scale is only undone approximately,
  // hence the tolerance.
  expect(Math.abs(depth(place) - metres)).toBeLessThan(1);
});
