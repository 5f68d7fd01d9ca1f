type Row = Readonly<Record<string, unknown>>;

const PASSWORDS = ['pwd', 'userPasswd'];

/** The columns that a user has edited so far, now with `column`, or with both of "one|other". A new record has none. */
export const userAdminEditArray = (mode: string, column: string, edited: readonly string[]): readonly string[] =>
  mode === 'add' || edited.includes(column) ? edited : [...edited, ...column.split('|')];

/** What the edited columns held before, as the server's log of changes wants it. No password gets in. */
export function userAdminControlEditDelete(edited: readonly string[], before: Row, fleetManagers: Row = {}) {
  const old = (column: string) => {
    if (column === 'fleetManagers') return fleetManagers[before['Vehicle Number'] as string];
    if (column !== 'Geofence') return before[column];
    const { freeformid, routeid, geozones_id, landmark } = before;
    return { freeformid, routeid, geozones_id, landmark };
  };
  const columns = edited.filter(column => !PASSWORDS.includes(column));
  return { ...Object.fromEntries(columns.map(column => [column, old(column)])), macIp: '' };
}

/**
 * The same log as text, for a form that has names of its own for the columns: `names` tells, in the log's order, what
 * the log calls each of them. A record that is new has no old values.
 */
export function oldValues(changed: readonly string[], before: object = {}, names: Readonly<Record<string, string>>) {
  const columns = Object.entries(names).filter(([, column]) => changed.includes(column));
  return JSON.stringify({
    ...Object.fromEntries(columns.map(([name, column]) => [name, (before as Row)[column]])),
    macIp: '',
  });
}
