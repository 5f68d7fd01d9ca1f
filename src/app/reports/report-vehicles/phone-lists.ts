import type { LiveVehicleRecord } from '../../interfaces/live';

type Grouped = Pick<LiveVehicleRecord, 'group'>;
/** Stands for vehicles without a group. */
export const NO_GROUP = 'NoneGroup';
const groupOf = ({ group }: Grouped) => group || NO_GROUP;

/** The names of all groups, in the order of the fleet. A group inside another one has an entry of its own. */
export const groupsOf = (vehicles: readonly Grouped[]) => [...new Set(vehicles.map(groupOf))];

/** The vehicles of these groups, one group after the other. */
export const inGroups = <V extends Grouped>(vehicles: readonly V[], groups: readonly string[]): V[] =>
  groups.flatMap(group => vehicles.filter(vehicle => groupOf(vehicle) === group));

/** The names of the first two chosen groups. "All", if it is among them, comes first. */
export const groupSummary = (chosen: readonly string[], all: readonly string[], t: (key: string) => string) =>
  [
    ...(chosen.length && chosen.length === all.length ? [t('Select all')] : []),
    ...chosen.map(name => (name === NO_GROUP ? t(name) : name)),
  ].slice(0, 2);

/** The first chosen plate and the beginning of the second. */
export function plateSummary([first, second]: readonly string[]) {
  if (second) return [first, `${second.slice(0, 3)}...`];
  return first ? [first] : [];
}
