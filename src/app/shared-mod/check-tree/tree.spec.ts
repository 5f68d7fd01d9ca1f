import { locks, openRows, rowsFound, tickedNodes, ticks, type TreeNode, treeRows, turnRow } from './tree';

const leaf = (text: string, plate?: string): TreeNode => ({ id: text, text, value: text, plate });
const group = (text: string, ...children: TreeNode[]): TreeNode => ({ id: `${text}/`, text, value: text, children });

const nodes = [
  group(
    'Select all',
    group('North', leaf('XY 1'), leaf('AB 12'), group('Abha', leaf('XY 5'))),
    group('South', leaf('KHB 7 (ك هـ ب 7)', 'KHB 7@,@ك هـ ب 7')),
  ),
];
const rows = treeRows(nodes);
const shown = (search: string, folded: string[] = []) =>
  openRows(rows, rowsFound(rows, search), new Set(folded)).map(row => row.node.text);

describe('the tree', () => {
  it.each([
    ['ab', ['Select all', 'North', 'AB 12', 'Abha']],
    ['  XY 5 ', ['Select all', 'North', 'Abha', 'XY 5']],
    ['xy5', ['Select all', 'North', 'Abha', 'XY 5']],
    ['7', ['Select all', 'South', 'KHB 7 (ك هـ ب 7)']],
    ['hb', []],
    ['ك هـ ب ٧', ['Select all', 'South', 'KHB 7 (ك هـ ب 7)']],
    ['zz', []],
  ])('finds "%s" and shows the groups above it', (search, names) => expect(shown(search)).toEqual(names));

  it('hides what is below a folded group', () => expect(shown('', ['North/'])).not.toContain('AB 12'));

  it('ticks a group with all below it, and shows when only a part is ticked', () => {
    const all = rowsFound(rows, '');
    const north = turnRow(rows, all, new Set(), 1);
    expect([...north]).toEqual(['XY 1', 'AB 12', 'XY 5']);
    expect(ticks(rows, north).slice(0, 2)).toEqual(['mixed', 'true']);
    expect(tickedNodes(nodes, north).map(node => node.text)).toEqual(['North', 'XY 1', 'AB 12', 'Abha', 'XY 5']);
    expect(turnRow(rows, all, north, 1).size).toBe(0);
  });

  it('ticks only what a search shows of a group', () => {
    expect([...turnRow(rows, rowsFound(rows, 'xy 1'), new Set(), 1)]).toEqual(['XY 1']);
    // a group found by its name alone stands for all of its vehicles
    expect([...turnRow(rows, rowsFound(rows, 'abha'), new Set(), 4)]).toEqual(['XY 5']);
  });

  it('leaves alone what is locked, and says which groups hold nothing else', () => {
    const kept = { ...leaf('Kept'), locked: true };
    const rows = treeRows([group('All', kept, leaf('Free')), group('Closed', kept), group('Empty')]);
    expect(locks(rows)).toEqual([false, true, false, true, true, false]);
    expect([...turnRow(rows, rowsFound(rows, ''), new Set(['Kept', 'Free']), 0)]).toEqual(['Kept']);
  });
});
