/*
 * Checks the way of an expense from the stored row to the form and back to a request.
 */
import type { ExpenseRecord } from '../interfaces/upkeep';
import { expenseEntries, expenseRecord } from './expenses';

const row = (expense: string, content: string): ExpenseRecord => ({
  id: 3,
  plateNo: 'KHB 1207',
  expense,
  content,
  price: '20',
  fromDate: '2026-10-01',
  description: 'x',
});

// Equal texts mean a free entry, even if both are empty. If they differ, the type wins and the
// free text is dropped.
test.each([
  ['Fuel', 'Fuel', 'Others', 'Fuel'],
  ['Tyre replace', 'Fuel', 'Tyre replace', ''],
  ['', '', 'Others', ''],
])('%j with the free text %j is of the kind %s', (expense, content, kind, other) => {
  expect(expenseEntries(row(expense, content), 'V1', '')).toMatchObject({ kind, other, vehicle: 'V1' });
});

test('for "Others", the typed text is sent', () => {
  const entries = { ...expenseEntries(undefined, 'V1', '2026-10-20'), kind: 'Others', other: 'Fuel' };
  expect(expenseRecord(entries, 'V1', 'me')).toMatchObject({
    expense: 'Fuel',
    content: 'Fuel',
    fromDate: '2026-10-20',
  });
  // Without the last argument the request has no `id` at all.
  expect(expenseRecord(entries, 'V1', 'me', 3)).toHaveProperty('id', 3);
});
