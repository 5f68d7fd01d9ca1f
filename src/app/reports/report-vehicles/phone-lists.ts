import type { LiveVehicleRecord } from '../../interfaces/live';

type Grouped = Pick<LiveVehicleRecord, 'group'>;
const groupOf = ({ group }: Grouped) => group || 'NoneGroup';

/** Every group, in the order in which the fleet names them first. A group within another one stands by itself. */
export const groupsOf = (vehicles: readonly Grouped[]) => [...new Set(vehicles.map(groupOf))];

/** The vehicles of these groups, group after group. */
export const inGroups = <V extends Grouped>(vehicles: readonly V[], groups: readonly string[]): V[] =>
  groups.flatMap(group => vehicles.filter(vehicle => groupOf(vehicle) === group));

/** The first two chosen entries; the one for all of them goes first. */
export const groupSummary = (chosen: readonly string[], all: readonly string[]) =>
  [...(chosen.length && chosen.length === all.length ? ['Select all'] : []), ...chosen].slice(0, 2);

/** One plate and a hint at the next. */
export const plateSummary = ([first, second]: readonly string[]) =>
  second ? [first, `${second.slice(0, 3)}...`] : first ? [first] : [];
