/*
 * Builds one tree with `groupNodes` and uses it twice, to check the nesting itself and as the
 * input of the component that answers with the ticked vehicles.
 */
import { TestBed } from '@angular/core/testing';
import { GroupTreeStructureComponent } from './group-tree';
import { groupNodes } from './nodes';

/**
 * The name has two parts around "@,@". In the tree V3 reads "V3 (ع V3)", which the last test
 * expects in `plateVin`.
 */
const vehicle = (vin: string, group?: string, warrantyExpiry?: boolean) => ({
  vin,
  plateNo: `${vin}@,@ع ${vin}`,
  group,
  warrantyExpiry,
});
/**
 * V2 has no group and V4 an empty one, so both land in `NoneGroup`. V5 is suspended.
 */
const nodes = groupNodes(
  [vehicle('V1', 'A,B'), vehicle('V2'), vehicle('V3', 'A'), vehicle('V4', ''), vehicle('V5', 'A', true)],
  { root: 'Select all', none: 'NoneGroup' },
);

describe('the vehicle tree', () => {
  it('nests the groups, vehicles first, and leaves suspended vehicles out', () => {
    const outline = (list: typeof nodes): unknown[] =>
      list.map(node => (node.children ? [node.text, ...outline([...node.children])] : node.value));
    // V1 comes first in the input, yet V3 stands before it: a group lists its own vehicles ahead
    // of its inner groups.
    expect(outline(nodes)).toEqual([['Select all', ['A', 'V3', ['B', 'V1']], ['NoneGroup', 'V2', 'V4']]]);
  });

  it('has a place for a vehicle without a plate', () => {
    const [group] = groupNodes([{ vin: 'V1', plateNo: null as unknown as string }], { none: 'NoneGroup' });
    expect(group.children).toMatchObject([{ text: '--', value: 'V1' }]);
  });

  it('answers with the ticked vehicles in the order of the tree, and with none when cleared', () => {
    const tree = TestBed.createComponent(GroupTreeStructureComponent);
    tree.componentRef.setInput('nodes', nodes);
    // "gone" is in no group and V5 was left out of the tree, so neither has a node to answer with.
    tree.componentRef.setInput('vin', ['V1', 'V3', 'gone', 'V5']);
    const answers: unknown[] = [];
    tree.componentInstance.selectedVinDataForanAlytics.subscribe(answer => answers.push(answer));
    tree.componentInstance.exitSelectionPage();
    tree.componentInstance.closeData();
    expect(answers).toEqual([
      { plateNoData: ['V3', 'V1'], plateVin: ['V3 (ع V3)', 'V1 (ع V1)'] },
      { plateNoData: [], plateVin: [] },
    ]);
  });
});
