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
