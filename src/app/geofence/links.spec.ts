/*
 * Checks how links gain their zone and plate, how they are grouped for deletion, and how a key
 * maps to a group. Links must pass through `withZonesAndPlates` before `removalOf`: it turns
 * `4-Circle` into `4-geoFence`, whereas the raw key would land in `Landmark`.
 */
import { groupOf, removalOf, withZonesAndPlates } from './links';

const AREA = { id: '3', type: 'freeForm', name: 'Depot', latlng: ['24,46', '25,46', '25,47'] };
const vehicles = [{ vin: 'V1', plateNo: 'KHB 1' }];
const row = (id: string, vin = 'V1') => ({ id, vin, type: id.split('-')[1] });

describe('links of vehicles with zones', () => {
  it('have the zone’s name and the plate once both lists have loaded', () => {
    // Each later row lacks something: a known vehicle, a zone in the catalogue, a real shape.
    // `constructor` exists on every plain object, so a careless lookup would take it for a shape;
    // the key must stay unchanged.
    const rows = [row('3-Freeform'), row('3-Freeform', 'gone'), row('4-Circle'), row('5-constructor')];
    const told = (links: ReturnType<typeof withZonesAndPlates>) =>
      links.map(({ id, zone, plateNo }) => [id, zone?.name, plateNo]);
    expect(told(withZonesAndPlates(rows, [AREA], vehicles))).toEqual([
      ['3-freeForm', 'Depot', 'KHB 1'],
      ['3-freeForm', 'Depot', undefined],
      ['4-geoFence', undefined, 'KHB 1'],
      ['5-constructor', undefined, 'KHB 1'],
    ]);
    expect(told(withZonesAndPlates(rows.slice(0, 1), [], []))).toEqual([['3-freeForm', undefined, undefined]]);
  });

  it('are deleted by the shapes of their zones', () => {
    const links = withZonesAndPlates(
      [row('4-Circle'), row('3-Freeform'), row('7-Road'), row('4-Circle', 'V2')],
      [AREA],
      vehicles,
    );
    const request = removalOf(links);
    expect(Object.keys(request)).toEqual(['Road', 'Freeform', 'Circle']);
    expect(request.Freeform).toEqual([{ vin: 'V1', zoneId: '3', zoneName: 'Depot', plateNo: 'KHB 1' }]);
    // Compared as text, because `toEqual` ignores undefined properties: a missing name or plate
    // has to vanish from the body.
    expect(JSON.stringify(request.Circle)).toBe(
      '[{"vin":"V1","zoneId":"4","plateNo":"KHB 1"},{"vin":"V2","zoneId":"4"}]',
    );
  });

  it.each([
    ['1-road', 'Road'],
    ['1-FREEFORM', 'Freeform'],
    ['1-geoFence', 'Circle'],
    ['1', 'Landmark'],
  ])('take "%s" for a %s', (key, group) => expect(groupOf(key)).toBe(group));
});
