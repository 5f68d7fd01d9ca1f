type Row = Readonly<Record<string, unknown>>;

const PASSWORDS = ['pwd', 'userPasswd'];

/**
 * Adds `column` to the list of columns that the user has changed. "one|other" adds both. A new record has no such list.
 * Not in use yet: part of the agreed interface.
 */
export const userAdminEditArray = (mode: string, column: string, edited: readonly string[]): readonly string[] =>
  mode === 'add' || edited.includes(column) ? edited : [...edited, ...column.split('|')];

/** The old values of the changed columns, for the server's log. Passwords are left out. */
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
 * The same log as text, for a form whose fields have other names than the log's columns. `names` has the log's name for
 * each field, in the order of the log. A new record has no old values.
 */
export function oldValues(changed: readonly string[], before: object = {}, names: Readonly<Record<string, string>>) {
  const columns = Object.entries(names).filter(([, column]) => changed.includes(column));
  return JSON.stringify({
    ...Object.fromEntries(columns.map(([name, column]) => [name, (before as Row)[column]])),
    macIp: '',
  });
}
