/*
 * Runs the lookups on the real `countries.json`, so a change to that data changes the counts
 * expected here.
 */
import { CountriesService } from './countries.service';
import places from './countries.json';

describe('CountriesService', () => {
  const { region, states } = new CountriesService();

  // `constructor` is a name that every plain object inherits: the lookup must take own keys only
  // and return an empty list.
  it.each([
    ['India', 36, 'Andhra Pradesh', 'Puducherry'],
    ['Saudi Arabia', 26, 'Abhā', 'Yanbu'],
    ['Malaysia', 16, 'Johor', 'W.P. Putrajaya'],
    ['Singapore', 0, undefined, undefined],
    ['constructor', 0, undefined, undefined],
  ])('%s has %i regions', (country, count, first, last) => {
    const regions = region(country);
    expect({
      count: regions.length,
      first: regions[0],
      last: regions.at(-1),
    }).toEqual({
      count,
      first,
      last,
    });
  });

  it('knows cities only of regions that have some', () => {
    expect(['Karnataka', 'Selangor', 'Sikkim', 'Riyadh'].map(name => states(name).length)).toEqual([79, 31, 0, 0]);
    // A city listed under two regions counts twice in this sum.
    expect(Object.keys(places.states).flatMap(states)).toHaveLength(1394);
  });
});
