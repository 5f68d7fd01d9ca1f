/*
 * Tests how the trees of groups and colours are built and how a typed name is matched with them;
 * `outline` and `keys` turn a tree into plain lists to compare.
 */
import type { PickNode } from '../../shared-mod/tree-view/tree-view';
import { asListed, colourTree, groupTree } from './groups';

/**
 * An entry with children becomes a list that starts with its label, one without becomes the bare
 * label.
 */
const outline = (nodes: readonly PickNode[] = []): unknown[] =>
  nodes.map(({ label, children }) => (children?.length ? [label, ...outline(children)] : label));
const keys = (nodes: readonly PickNode[] = []): string[] =>
  nodes.flatMap(({ key, children }) => [key, ...keys(children)]);

// In the last case, "N,C" lands before "N,B" as it is newer, while "S" keeps its place because it
// was known.
test.each([
  ['nests them in the order of the fleet', [null, 'N,A', 'N', 'S', 'S,A'], [], ['co', ['N', 'A'], ['S', 'A']]],
  ['has a word for none', [null, undefined, ''], [], ['co', 'NoneGroup']],
  ['puts new ones first', ['N,A', 'S'], ['N,B', 'E', 'N,C', 'S'], ['co', 'E', ['N', 'C', 'B', 'A'], 'S']],
])('the tree of groups %s', (_, paths, added, expected) => {
  expect(outline(groupTree('co', paths, added))).toEqual([expected]);
});

test('groups are identified by their path, so two groups can have the same name', () => {
  expect(keys(groupTree('co', ['N,A', 'S,A'])).slice(1)).toEqual(['N', 'N,A', 'S', 'S,A']);
});

test('each colour stands once below a title that is no choice', () => {
  const [top] = colourTree('Colour', ['Red', '', null, 'Blue', 'Red']);
  expect([top.fixed, outline([top])]).toEqual([true, [['Colour', 'Red', 'Blue']]]);
});

// The first is in the tree with other capitals; the second is not, and stays as typed.
test.each([
  ['n,a', 'N,A'],
  ['N,C', 'N,C'],
])('"%s" is chosen as %s', (typed, chosen) => {
  expect(asListed(groupTree('co', ['N,A']), typed)).toBe(chosen);
});
