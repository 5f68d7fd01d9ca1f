import type { PickNode } from '../../shared-mod/tree-view/tree-view';

/** The key of a tree's top entry, which can't be chosen. No group's name has a line break. */
const TOP = '\n';
export const NO_GROUP = 'NoneGroup';
interface Branch extends PickNode {
  children: Branch[];
}

/**
 * The company's groups as a tree below the company's name. A group's key is its path: all names from the outermost
 * group inwards, joined by ",". Those in `added`, the newest last, come first among their neighbours.
 */
export function groupTree(
  company: string,
  paths: readonly (string | null | undefined)[],
  added: readonly string[] = [],
): PickNode[] {
  const top: Branch = { key: TOP, label: company, fixed: true, children: [] };
  const known = new Map<string, Branch>();
  const put = (path: string, newest = false): Branch => {
    const old = known.get(path);
    if (old) return old;
    const last = path.lastIndexOf(',');
    const siblings = (last < 0 ? top : put(path.slice(0, last))).children;
    const branch: Branch = { key: path, label: path.slice(last + 1), children: [] };
    known.set(path, branch);
    if (newest) siblings.unshift(branch);
    else siblings.push(branch);
    return branch;
  };
  for (const path of paths) if (path) put(path);
  if (!known.size) put(NO_GROUP);
  for (const path of added) put(path, true);
  return [top];
}

export function colourTree(title: string, colours: Iterable<string | null | undefined>): PickNode[] {
  const children = [...new Set(colours)].flatMap(colour => (colour ? [{ key: colour, label: colour }] : []));
  return [{ key: TOP, label: title, fixed: true, children }];
}

const keysOf = (nodes: readonly PickNode[]): string[] =>
  nodes.flatMap(({ key, children = [] }) => [key, ...keysOf(children)]);
/** The key as the tree has it, if what was typed differs only in capital letters. */
export const asListed = (nodes: readonly PickNode[], typed: string): string =>
  keysOf(nodes).find(key => key.toLowerCase() === typed.toLowerCase()) ?? typed;
