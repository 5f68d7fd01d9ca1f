import type { ExpenseRecord } from '../interfaces/upkeep';

export interface ExpenseEntries {
  /** The vehicle's id, or its plate if it has left the fleet. */
  vehicle: string;
  kind: string;
  /** The text for "Others". */
  other: string;
  price: string;
  day: string;
  description: string;
}

export const OTHERS = 'Others';
/** The types of expense for companies without a list of their own. */
export const EXPENSES = ['Tyre replace', 'Glass crash', 'Door crash', 'Breakdown', OTHERS];

export function expenseEntries(row: ExpenseRecord | undefined, vehicle: string, today: string): ExpenseEntries {
  if (!row) return { vehicle, kind: '', other: '', price: '', day: today, description: '' };
  const expense = row.expense ?? '';
  const content = row.content ?? '';
  const free = expense === content || expense === OTHERS;
  return {
    vehicle: vehicle || (row.plateNo ?? ''),
    kind: free ? OTHERS : expense,
    other: free ? content : '',
    price: String(row.price ?? ''),
    day: row.fromDate ?? '',
    description: row.description ?? '',
  };
}

/** The request that saves an expense. The server adds the two times. */
export const expenseRecord = (
  { kind, other, price, day, description }: ExpenseEntries,
  vin: string | undefined,
  user: string,
  id?: ExpenseRecord['id'],
): ExpenseRecord => ({
  vin,
  expense: kind === OTHERS ? other : kind,
  content: other,
  price,
  fromDate: day,
  description,
  createdBy: user,
  createdDt: '',
  lastUpdBy: user,
  lastUpdDt: '',
  ...(id !== undefined && { id }),
});
