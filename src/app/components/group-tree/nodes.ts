import { fullName } from '../../domain/text';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import type { TreeNode } from '../../shared-mod/check-tree/tree';

type Grouped = Pick<LiveVehicleRecord, 'vin' | 'plateNo' | 'group' | 'warrantyExpiry'>;
interface Group extends TreeNode {
  vehicles: TreeNode[];
  groups: Group[];
}

/**
 * The vehicles below their groups, which may have groups in them. Suspended vehicles are left out. `none` is the name
 * of the group for vehicles without one. With `root`, all groups stand below an entry of this name.
 */
export function groupNodes(vehicles: Iterable<Grouped>, words: { none: string; root?: string }): TreeNode[] {
  const top = { vehicles: [], groups: [] } as unknown as Group;
  const groups = new Map<string, Group>();
  /** @param path the names from the outermost group inwards, separated by commas */
  const groupOf = (path: string): Group => {
    let group = groups.get(path);
    if (!group) {
      const last = path.lastIndexOf(',');
      const name = path.slice(last + 1);
      // the "/" keeps a group's id different from all vehicle ids
      const isWord = path === words.none;
      group = { id: `${path}/`, text: name, isWord, value: name, vehicles: [], groups: [] };
      groups.set(path, group);
      (last < 0 ? top : groupOf(path.slice(0, last))).groups.push(group);
    }
    return group;
  };
  for (const { vin, plateNo, group, warrantyExpiry } of vehicles) {
    if (warrantyExpiry) continue;
    groupOf(group || words.none).vehicles.push({
      id: vin,
      text: fullName(plateNo) || '--',
      value: vin,
      plate: plateNo,
    });
  }
  const nested = ({ vehicles, groups }: Pick<Group, 'vehicles' | 'groups'>): TreeNode[] => [
    ...vehicles,
    ...groups.map(({ id, text, isWord, value, ...inner }) => ({ id, text, isWord, value, children: nested(inner) })),
  ];
  const { root } = words;
  return root ? [{ id: '/', text: root, isWord: true, value: root, children: nested(top) }] : nested(top);
}

/** The same tree for the company's list of groups. */
export const groupListNodes = (vehicles: readonly VehicleGroupRow[]) =>
  groupNodes(
    vehicles.map(({ vin, plateNo, Group }) => ({ vin, plateNo, group: Group ?? '' })),
    { none: 'None group' },
  );
