/*
 * Drives a `CheckTree` through its inputs and its protected `rows` and `turn`, without looking at
 * the drawn page. Each test ticks nodes, changes the search text and compares the names of the
 * rows, in which the ticked nodes that the search hides come first. The order of calls counts:
 * these kept rows are worked out from what was ticked when the search text last changed.
 */
import { TestBed } from '@angular/core/testing';
import { CheckTree } from './check-tree';
import type { TreeNode } from './tree';

const leaf = (text: string): TreeNode => ({ id: text, text, value: text });

const PLATES = ['KHB 1', 'KHB 2', 'LBA 3', 'LBA 4', 'LBA 5', 'LBA 6', 'LBA 7', 'RSD 8'];

async function open(ticked: readonly string[], nodes = PLATES.map(leaf)) {
  const fixture = TestBed.createComponent(CheckTree);
  const tree = fixture.componentInstance;
  fixture.componentRef.setInput('label', 'Vehicles');
  fixture.componentRef.setInput('nodes', nodes);
  fixture.componentRef.setInput('ticked', new Set(ticked));
  await fixture.whenStable();
  const rows = () => tree['rows']().map(({ node }) => node.text);
  return {
    tree,
    rows,
    search: async (text: string) => {
      fixture.componentRef.setInput('search', text);
      await fixture.whenStable();
    },
    // The text must be that of a row in view, as `turn` takes a place in the list.
    turn: (text: string) => tree['turn'](rows().indexOf(text)),
  };
}

it('keeps ticked nodes in view while the user searches, above what is found', async () => {
  const { tree, rows, search, turn } = await open(['KHB 1', 'LBA 3']);
  await search('rsd');
  expect(rows()).toEqual(['Also ticked', 'KHB 1', 'LBA 3', 'RSD 8']);
  expect(rows()[tree['here']()], 'the first key press is for what was found').toBe('RSD 8');
  turn('RSD 8');
  turn('KHB 1');
  expect([...tree.ticked()]).toEqual(['LBA 3', 'RSD 8']);
  expect(rows(), 'no row moves below the finger').toEqual(['Also ticked', 'KHB 1', 'LBA 3', 'RSD 8']);
  await search('lba 3');
  expect(rows()).toEqual(['Also ticked', 'RSD 8', 'LBA 3']);
  await search('');
  expect(rows()).toHaveLength(8);
});

it('names those in a group that is found, unless its own tick shows them', async () => {
  const { rows, search, turn } = await open([], [{ ...leaf('Khobar'), children: [leaf('KHB 1'), leaf('LBA 3')] }]);
  await search('kh');
  turn('Khobar');
  await search('khb');
  expect(rows()).toEqual(['Also ticked', 'LBA 3', 'Khobar', 'KHB 1']);
  await search('kh');
  expect(rows()).toEqual(['Khobar', 'KHB 1']);
  turn('KHB 1');
  // With KHB 1 cleared, Khobar is only partly ticked and no longer speaks for LBA 3. It takes
  // another search text to show this, as the kept rows do not change before.
  await search('k');
  expect(rows()).toEqual(['Also ticked', 'LBA 3', 'Khobar', 'KHB 1']);
});

// Dry Port is ticked as a whole and lies in a group that is found, but its own row is hidden. So
// its nodes must be named one by one.
it('names those in a group that is ticked as a whole, but not shown', async () => {
  const port = { ...leaf('Dry Port'), children: [leaf('LBA 3'), leaf('LBA 4')] };
  const { rows, search } = await open(['LBA 3', 'LBA 4'], [{ ...leaf('Khobar'), children: [leaf('RSD 8'), port] }]);
  await search('kh');
  expect(rows()).toEqual(['Also ticked', 'LBA 3', 'LBA 4', 'Khobar']);
});

// A list without a measured height counts as 9 rows, of which the kept ones may take min(9 * 2/3,
// 9 - 3) = 6. Six nodes and their heading need 7, so they start folded.
it('folds many of them to one line, which clears them all', async () => {
  const { tree, rows, search, turn } = await open(['KHB 1', 'KHB 2', 'LBA 3', 'LBA 4', 'LBA 5', 'LBA 6']);
  await search('rsd');
  expect([rows(), tree['keptCount']()]).toEqual([['Also ticked', 'RSD 8'], 6]);
  turn('Also ticked');
  expect(tree.ticked().size).toBe(0);
});
