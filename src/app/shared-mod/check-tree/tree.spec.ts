/*
 * Checks the functions that work on a tree as a flat list of rows. `treeRows` makes the list,
 * `rowsFound` and `rowsMeant` mark rows in it for a search, and `openRows`, `ticks`, `locks` and
 * `turnRow` use the list, some of them with those marks. Marks and rows belong together by index,
 * so a test must take both from the same list.
 */
import { locks, openRows, rowsFound, rowsMeant, tickedNodes, ticks, type TreeNode, treeRows, turnRow } from './tree';

const leaf = (text: string, plate?: string): TreeNode => ({ id: text, text, value: text, plate });
/**
 * The slash keeps a group's id apart from that of a leaf with the same text; folds are given by
 * this id.
 */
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

  // North is row 1 and ends at 6, so `openRows` jumps from 1 to 6, which is South.
  it('hides what is below a folded group', () => expect(shown('', ['North/'])).not.toContain('AB 12'));

  it('ticks a group with all below it, and shows when only a part is ticked', () => {
    const all = rowsMeant(rows, '');
    // Row 1 is North. With an empty search all rows are meant, so its three leaves are ticked,
    // also the one in Abha. "Select all" then has 3 of 4 and is "mixed".
    const north = turnRow(rows, all, new Set(), 1);
    expect([...north]).toEqual(['XY 1', 'AB 12', 'XY 5']);
    expect(ticks(rows, north).slice(0, 2)).toEqual(['mixed', 'true']);
    expect(tickedNodes(nodes, north).map(node => node.text)).toEqual(['North', 'XY 1', 'AB 12', 'Abha', 'XY 5']);
    expect(turnRow(rows, all, north, 1).size).toBe(0);
  });

  // For "ab", Abha is found by its own name, so XY 5 in it is meant although the search does not
  // show it. For "s", "Select all" begins with the text too, but it is a word of the app and SAR 7
  // is found in it, so only SAR 7 is ticked.
  it.each([
    ['what the search finds in it', 'North', 'xy 1', ['XY 1']],
    ['all in it if it is found itself', 'Abha', 'abha', ['XY 5', 'ABH 6']],
    ['the same if something in it is found, too', 'Abha', 'abh', ['XY 5', 'ABH 6']],
    ['all in the groups that are found in it', 'Select all', 'ab', ['AB 12', 'XY 5', 'ABH 6']],
    ['only what is found, although its own words begin so', 'Select all', 's', ['SAR 7']],
  ])('ticks of a group %s', (_, name, search, found) => {
    const inner = group('Abha', leaf('XY 5'), leaf('ABH 6'));
    const all = group('Select all', group('North', leaf('XY 1'), leaf('AB 12'), inner), leaf('SAR 7'));
    const rows = treeRows([{ ...all, isWord: true }]);
    const { index } = rows.find(({ node }) => node.text === name)!;
    expect([...turnRow(rows, rowsMeant(rows, search), new Set(), index)]).toEqual(found);
  });

  it('leaves alone what is locked, and says which groups hold nothing else', () => {
    const kept = { ...leaf('Kept'), locked: true };
    // The rows are All, Kept, Free, Closed, Kept, Empty. An empty group does not count as locked.
    // Clearing All works although Kept stays ticked, because only the free nodes decide between
    // ticking and clearing.
    const rows = treeRows([group('All', kept, leaf('Free')), group('Closed', kept), group('Empty')]);
    expect(locks(rows)).toEqual([false, true, false, true, true, false]);
    expect([...turnRow(rows, rowsMeant(rows, ''), new Set(['Kept', 'Free']), 0)]).toEqual(['Kept']);
  });
});
