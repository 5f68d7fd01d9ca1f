import { bareName, BETWEEN_NAMES } from '../../domain/text';
import { task } from '../../services/tasks';

/** A group has `children`, even if that list is empty; a node that can be ticked by itself has none. */
export interface TreeNode {
  id: string;
  text: string;
  /** Whether the text is a word of the app, not a name that a user has given. */
  isWord?: boolean;
  value: string;
  /** A vehicle's two-language plate. */
  plate?: string | null;
  /** Read-only. */
  locked?: boolean;
  children?: readonly TreeNode[];
}

/** A node as a row. The rows of a tree stand in one list, as if all groups were open. */
export interface TreeRow {
  node: TreeNode;
  index: number;
  level: number;
  /** The index after its last descendant. */
  end: number;
}
type Tick = 'true' | 'false' | 'mixed';

export function treeRows(nodes: readonly TreeNode[], level = 0, rows: TreeRow[] = []): TreeRow[] {
  for (const node of nodes) {
    const row = { node, index: rows.length, level, end: 0 };
    rows.push(row);
    treeRows(node.children ?? [], level + 1, rows);
    row.end = rows.length;
  }
  return rows;
}

/** Remembers what `startsOf` has worked out. */
const starts = new WeakMap<TreeNode, string>();
const START = BETWEEN_NAMES;

/**
 * Everything by which a search finds a node: its name, the plate in either language, and the plate's number. They stand
 * in one text, each after the sign `START`: for thousands of nodes, one `includes` each is quicker than several.
 */
function startsOf(node: TreeNode): string {
  let known = starts.get(node);
  if (known === undefined) {
    const names = bareName(START + node.text + START + (node.plate ?? ''));
    const plates = names.slice(names.indexOf(START, START.length));
    known = names + plates.replace(/@,@[^\d@]*/g, START);
    starts.set(node, known);
  }
  return known;
}

/** Prepares a search, some names a task. Otherwise the first typed letter would have to wait for thousands of names. */
export async function readAhead(rows: readonly TreeRow[], few = 4000) {
  for (let i = 0; i < rows.length; i += few) {
    await task();
    rows.slice(i, i + few).forEach(({ node }) => startsOf(node));
  }
}

/** Whether a node has a name that begins with the text, which is a bare one. */
const isNamed = (node: TreeNode, text: string) => !text || startsOf(node).includes(START + text);

/** Which rows a search shows: those whose name begins with the text, and the groups that they are in. */
export function rowsFound(rows: readonly TreeRow[], search: string): boolean[] {
  const text = bareName(search);
  const shown = rows.map(({ node }) => isNamed(node, text));
  const above: number[] = [];
  rows.forEach((row, i) => {
    above.length = row.level;
    if (shown[i]) above.forEach(group => (shown[group] = true));
    above.push(i);
  });
  return shown;
}

/**
 * Which rows a search stands for: those whose name begins with the text, and all in a group with such a name. "Select all"
 * and other words of the app are no names: they stand for all in them only if nothing in them is found.
 */
export function rowsMeant(rows: readonly TreeRow[], search: string, shown = rowsFound(rows, search)): boolean[] {
  const text = bareName(search);
  let end = 0;
  return rows.map((row, i) => {
    const { node } = row;
    if (shown[i] && (!hasShownRows(row, shown) || (!node.isWord && isNamed(node, text)))) end = Math.max(end, row.end);
    return i < end;
  });
}

/** The rows to draw: found by the search, and in no folded group. */
export function openRows(rows: readonly TreeRow[], shown: readonly boolean[], folded: ReadonlySet<string>) {
  const open: TreeRow[] = [];
  for (let i = 0; i < rows.length; i = folded.has(rows[i].node.id) ? rows[i].end : i + 1)
    if (shown[i]) open.push(rows[i]);
  return open;
}

/** Whether a row has something to show below it. */
export function hasShownRows({ index, end }: TreeRow, shown: readonly boolean[]): boolean {
  const next = shown.indexOf(true, index + 1);
  return next > 0 && next < end;
}

/** A group is ticked when all below it are. */
export function ticks(rows: readonly TreeRow[], ticked: ReadonlySet<string>): Tick[] {
  const leaves = new Int32Array(rows.length + 1);
  const on = new Int32Array(rows.length + 1);
  rows.forEach(({ node }, i) => {
    leaves[i + 1] = leaves[i] + (node.children ? 0 : 1);
    on[i + 1] = on[i] + (!node.children && ticked.has(node.id) ? 1 : 0);
  });
  return rows.map(({ end }, i) => {
    const count = on[end] - on[i];
    if (!count) return 'false';
    return count === leaves[end] - leaves[i] ? 'true' : 'mixed';
  });
}

/** Which rows can't be ticked: locked nodes, and groups in which all nodes are locked. */
export function locks(rows: readonly TreeRow[]): boolean[] {
  const free = new Int32Array(rows.length + 1);
  rows.forEach(({ node }, i) => (free[i + 1] = free[i] + (node.children || node.locked ? 0 : 1)));
  return rows.map(({ node, end }, i) => (node.children ? end > i + 1 && free[end] === free[i] : !!node.locked));
}

/** Ticks or clears a row. For a group, this changes the nodes in it that the search stands for: see `rowsMeant`. */
export function turnRow(
  rows: readonly TreeRow[],
  meant: readonly boolean[],
  ticked: ReadonlySet<string>,
  index: number,
): ReadonlySet<string> {
  const { node, end } = rows[index];
  const inside = rows.slice(index, end).filter(row => !row.node.children && meant[row.index]);
  return turnAll(node.children ? inside : [rows[index]], ticked);
}

/** Ticks these rows, or clears them if all are ticked. Locked ones stay as they are. */
export function turnAll(rows: readonly TreeRow[], ticked: ReadonlySet<string>): ReadonlySet<string> {
  const meant = rows.filter(({ node }) => !node.locked);
  const off = meant.every(({ node }) => ticked.has(node.id));
  const next = new Set(ticked);
  for (const { node } of meant) {
    if (off) next.delete(node.id);
    else next.add(node.id);
  }
  return next;
}

/** The ticked nodes in the tree's order, groups included. */
export function tickedNodes(nodes: readonly TreeNode[], ticked: ReadonlySet<string>): TreeNode[] {
  const rows = treeRows(nodes);
  const states = ticks(rows, ticked);
  return rows.filter((_, i) => states[i] === 'true').map(row => row.node);
}
