import { lookUp } from '../../domain/look-up';
import { isRecord, parsed, textsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { FeatureCatalogue, UserRegisterRow } from '../../interfaces/users';
import type { TreeNode } from '../../shared-mod/check-tree/tree';

type User = Pick<UserRegisterRow, 'email' | 'roleName' | 'mainMenu'>;

/** Whether the server has sent the catalogue. `default` must be there: it lists what every user keeps. */
export const isCatalogue = (reply: unknown): reply is FeatureCatalogue =>
  isRecord(reply) && Array.isArray(reply['default']);

const listOf = (list: unknown) => textsOf(list) ?? [];
const administrates = ({ roleName }: Pick<User, 'roleName'>) => roleName === 'CompanyAdmin';

/** What can be granted below a title, as keys with their labels. */
function below(catalogue: FeatureCatalogue, title: string): [key: string, label: string][] {
  const member = lookUp(catalogue, title);
  return isRecord(member) ? Object.entries(member).map(([key, label]) => [key, textOf(label) || key]) : [];
}

/** Everything that can be granted to this user, as a tree. What the user has in any case is locked. */
export function rightsTree(catalogue: FeatureCatalogue, user: User, t: (key: string) => string): TreeNode[] {
  const held = listOf(parsed<unknown[]>(user.mainMenu, []));
  const name = user.email.toUpperCase();
  const children = listOf(catalogue.default).map((title): TreeNode => {
    const entries = below(catalogue, title);
    if (!entries.length) return { id: title, value: title, text: t(title), locked: true };
    const keeps = title === 'Manage' && administrates(user);
    return {
      id: `${title}/`,
      value: title,
      text: t(title),
      children: entries.map(([key, label]) => ({
        id: key,
        value: key,
        text: t(label),
        locked: keeps && held.includes(key),
      })),
    };
  });
  return [{ id: `${name}/`, value: name, text: name, children }];
}

/** The ids that are ticked at first, in alphabetical order. */
export function tickedOf(catalogue: FeatureCatalogue, { mainMenu }: Pick<User, 'mainMenu'>): string[] {
  const held = listOf(parsed<unknown[]>(mainMenu, []));
  const ticked = listOf(catalogue.default).flatMap(title => {
    const entries = below(catalogue, title).map(([key]) => key);
    // "Manage" alone is no right: it is only ticked together with what is below it
    return entries.length || title === 'Manage' ? entries.filter(key => held.includes(key)) : [title];
  });
  return [...new Set(ticked)].sort();
}

/** The keys that were ticked or unticked. */
export function turnedRights(
  catalogue: FeatureCatalogue,
  before: readonly string[],
  after: readonly string[],
): string[] {
  const keys = [...before, ...after].filter(key => before.includes(key) !== after.includes(key));
  return keys.filter(key => lookUp(catalogue, key) === undefined);
}

/**
 * The menu that the user gets with the next login. "Manage" is only in it for administrators who can manage something.
 */
export function menuList(catalogue: FeatureCatalogue, user: Pick<User, 'roleName'>, ticked: readonly string[]) {
  const titles = listOf(catalogue.default);
  const kept = [...titles, ...listOf(catalogue.Nonshow), ...listOf(catalogue.Dashboard)];
  const entries = titles.flatMap(title => below(catalogue, title).map(([key]) => key));
  const granted = new Set(entries.filter(key => ticked.includes(key) && !kept.includes(key)));
  const list = [...kept, ...granted];
  const tabs = below(catalogue, 'Manage').map(([key]) => key);
  if (administrates(user) && list.some(key => tabs.includes(key))) return list;
  const place = list.indexOf('Manage');
  return list.filter((_, i) => i !== place);
}
