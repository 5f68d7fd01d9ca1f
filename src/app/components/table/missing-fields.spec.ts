/*
 * Passes one column at a time to `missingFields` and compares the whole message, so a change to
 * its wording or to the order of the known names fails here.
 */
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { missingFields } from './missing-fields';

/**
 * Only the second row has `note`, and its text is empty: one row with the key is enough, whatever
 * the value.
 */
const ROWS = [{ name: 'Night' }, { name: 'Day', note: '' }];

test.each<[string, GridColumn<object>, boolean]>([
  ['that every row has', { field: 'name', head: 'Name' }, false],
  ['that the server leaves out of some rows', { field: 'note', head: 'Note' }, false],
  ['that no row has', { field: 'nmae', head: 'Name' }, true],
  ['that only names a value', { field: 'both', head: 'Both', value: () => 1 }, false],
  ['that only names a template', { field: 'drawn', head: 'Look' }, false],
  ['that only names buttons', { field: 'button', head: 'Open', buttons: true }, false],
])('a field %s', (_, column, isMissing) => {
  const fault = isMissing ? 'No row has the field "nmae" (column "Name"). The rows have: name, note.' : undefined;
  expect(missingFields(ROWS, [column], ['drawn'])).toBe(fault);
  // Without rows nothing can be judged, so even the misspelt column passes.
  expect(missingFields([], [column], [])).toBeUndefined();
});
