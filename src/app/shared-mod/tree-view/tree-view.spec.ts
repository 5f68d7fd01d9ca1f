/*
 * Presses rows of a two-node tree through `pick`, which takes a row's place in the flattened list:
 * 0 is the fixed group, 1 its child.
 */
import { TestBed } from '@angular/core/testing';
import { TreeView } from './tree-view';

it('keeps the choice when a node is pressed that can’t be chosen', async () => {
  const fixture = TestBed.createComponent(TreeView);
  const tree = fixture.componentInstance;
  fixture.componentRef.setInput('label', 'Group');
  fixture.componentRef.setInput('nodes', [
    { key: 'all', label: 'All', fixed: true, children: [{ key: 'a', label: 'A' }] },
  ]);
  fixture.componentRef.setInput('chosen', 'a');
  await fixture.whenStable();
  const refused = vi.fn();
  tree.refused.subscribe(refused);
  tree['pick'](0);
  expect([tree.chosen(), refused.mock.calls.length]).toEqual(['a', 1]);
  // Row 1 is already chosen, so picking it again clears the choice.
  tree['pick'](1);
  expect(tree.chosen()).toBe('');
});
