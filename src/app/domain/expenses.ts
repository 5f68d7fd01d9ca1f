import type { ExpenseRecord } from '../interfaces/upkeep';

export interface ExpenseEntries {
  /** A vehicle's id; the plate of one that has left the fleet. */
  vehicle: string;
  kind: string;
  /** What "Others" stands for. */
  other: string;
  price: string;
  day: string;
  description: string;
}

export const OTHERS = 'Others';
/** Where the company has no list of its own. */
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

/** The server fills in both times. */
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
