/*
 * Checks how the pickers list groups, find their vehicles, and sum up a choice in a few words.
 */
import { groupsOf, groupSummary, inGroups, plateSummary } from './phone-lists';

/**
 * "North,Night" counts as one group of its own, not as two. A vehicle without a group falls under
 * "NoneGroup".
 */
const fleet = [
  { vin: '1', group: 'North,Night' },
  { vin: '2', group: undefined },
  { vin: '3', group: 'North' },
  { vin: '4', group: 'North,Night' },
];

test('a group picker has each group once, a vehicle picker the vehicles of those that were chosen', () => {
  const groups = groupsOf(fleet);
  expect(groups).toEqual(['North,Night', 'NoneGroup', 'North']);
  // The order follows the chosen groups, then the fleet: "North" gives 3, "NoneGroup" 2, and
  // "North,Night" 1 and 4.
  expect(inGroups(fleet, ['North', 'NoneGroup', 'North,Night']).map(({ vin }) => vin)).toEqual(['3', '2', '1', '4']);
  expect(inGroups(fleet, [])).toEqual([]);
});

test.each([
  [[], []],
  [['North'], ['North']],
  [
    ['South', 'North'],
    ['South', 'North'],
  ],
  [
    ['South', 'North', 'East'],
    ['الكل', 'South'],
  ],
  [['NoneGroup'], ['بلا مجموعة']],
])('of the groups %j it says %j', (chosen, said) => {
  // "North" has a translation here, yet the summary must keep the group's name as it is; only the
  // two fixed words are translated.
  const words: Record<string, string> = { 'Select all': 'الكل', NoneGroup: 'بلا مجموعة', North: 'شمال' };
  expect(groupSummary(chosen, ['North', 'East', 'South'], key => words[key])).toEqual(said);
});

// Of three plates the first stays whole and the second is cut to three characters and dots.
test.each([
  [[], []],
  [['ABC 123'], ['ABC 123']],
  [
    ['ABC 123', 'XYZ 789', 'KHB 1207'],
    ['ABC 123', 'XYZ...'],
  ],
])('of the plates %j it says %j', (plates, said) => {
  expect(plateSummary(plates)).toEqual(said);
});
