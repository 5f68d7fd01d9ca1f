/*
 * Checks how a zone turns into a draft for the form and back into a request for the server. A new
 * draft has to be complete but for its name, and an unchanged zone has to return with the same
 * place and limits. Places and limits that cannot be read must neither throw nor, for the limits,
 * get lost.
 */
import { readCircle } from '../../domain/zones';
import type { GeofenceZone } from '../../interfaces/zones';
import { draftOf, hoursFault, limitsText, newDraft, type Shape, zoneRequest } from './draft';

const who = { user: 'sara', company: 'crl' };
const at = { lat: 24.440099, lng: 46.843498 };
/**
 * The centre is the same point as `at`; the second point lies east of it on the same latitude.
 */
const CIRCLE = '24.440099,46.843498|24.440099,46.8532';
const CORNERS = ['24,46', '25,46', '25,47'];

it('begins with a circle of 500 m, which can be saved with a name alone', () => {
  const request = zoneRequest({ ...newDraft('Circle', at), name: ' Gate ' }, who);
  expect(readCircle(request['latLng'])).toEqual({ centre: at, radius: 500 });
  expect({ ...request, latLng: '' }).toEqual({
    type: 'Preferred',
    latLng: '',
    zoneType: 'geoZone',
    shape: 'Circle',
    name: 'Gate',
    userID: 'sara',
    companyID: 'crl',
    branchID: 'crl',
    status: '{}',
  });
});

// Each case gives the expected fields in their order, the saved place, the `latLng` to send and
// the shape. The empty first corner of the area must not be sent back.
it.each<[string, Partial<GeofenceZone>, string, Shape]>([
  [
    'type,latLng,shape,zoneType,status,name,userID,id,companyID,branchID,macIp',
    { type: 'geoFence', latlng: CIRCLE },
    CIRCLE,
    'Circle',
  ],
  [
    'type,latLng,id,name,userID,companyID,branchID,status,macIp,zoneType,shape',
    { type: 'freeForm', latlngs: ['', ...CORNERS] },
    JSON.stringify(CORNERS),
    'Freeform',
  ],
  [
    'type,latLng,id,name,userID,companyID,branchID,status,macIp,zoneType,shape',
    { type: 'road', latlngs: CORNERS },
    JSON.stringify(CORNERS),
    'Road',
  ],
  [
    'type,latLng,zoneType,shape,name,id,userID,companyID,branchID,status,description,macIp',
    { type: 'landMark', latlng: '24,46' },
    '24,46',
    'Landmark',
  ],
])('sends an unchanged zone back as it came: %s', (fields, saved, latLng, shape) => {
  const zone: GeofenceZone = { id: '12-x', zone: 'Yard', area: 'Restricted', status: '{"speed":"40"}', ...saved };
  const draft = draftOf(zone);
  const request = zoneRequest(draft, who, zone);
  // Joining the keys makes their order part of the test, which comparing objects would not do.
  expect([draft.shape, Object.keys(request).join()]).toEqual([shape, fields]);
  // The id '12-x' is sent as '12'. The request's `type` comes from `area`, while the zone's own
  // `type` decides the shape.
  expect(request).toMatchObject({ id: '12', name: 'Yard', type: 'Restricted', latLng, status: zone.status });
});

// One point is enough for a landmark but not for a circle. The slice turns the last case's first
// latitude into 440099.
it.each<[string, Partial<GeofenceZone>]>([
  ['circle', { type: 'geoFence', latlng: '24,46' }],
  ['area', { type: 'freeForm', latlngs: null }],
  ['shape that nobody knows', { type: 'star', latlng: CIRCLE.slice(3) }],
])('has an empty map for a %s that cannot be read', (_, zone) => {
  expect(draftOf({ id: 1, zone: 'Lost', ...zone }).place).toHaveLength(0);
});

it('reads and writes limits, and leaves alone what it cannot read until new ones are typed', () => {
  const none = { speed: '', height: '', start: '', end: '' };
  const limits = { speed: '40', height: '4.5', start: '06:00', end: '22:00' };
  const text = '{"speed":"40","height":"4.5","timePeriod":"06:00-22:00"}';
  expect(limitsText(limits)).toBe(text);
  expect(draftOf({ id: 1, zone: 'A', status: text })).toMatchObject(limits);
  expect(limitsText(none, 'speed=40')).toBe('speed=40');
  // One typed limit replaces the whole unreadable text, and blank limits are left out.
  expect(limitsText({ ...none, speed: '30' }, 'speed=40')).toBe('{"speed":"30"}');
  // Hours may be both blank or both set; an end without a start is a fault.
  expect([none, limits, { ...none, end: '22:00' }].map(hoursFault)).toEqual([false, false, true]);
});
