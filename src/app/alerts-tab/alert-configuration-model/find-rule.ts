import { fieldsOfLimit } from '../../domain/alert-rules/types';
import { isSame } from '../../domain/same';
import type { AlertConfigRow } from '../../interfaces/alert-rules';
import { alike, ruleId } from '../rules-api';
import { readRow, type RuleEntries } from './entries';

/**
 * Finds a rule again. Rules have no id, so after a change of its limit, hours or days it is known by those that were
 * `sent`, or by being the only one of its type, vehicle and owner that was not `listed` before.
 */
export function findRule(
  rows: readonly AlertConfigRow[],
  rule: AlertConfigRow,
  sent: RuleEntries | undefined,
  listed: readonly AlertConfigRow[],
): AlertConfigRow | undefined {
  const found = alike(rows, rule);
  const parts = [...fieldsOfLimit(rule.alertType), 'start', 'end', 'days'] as const;
  const before = new Set(alike(listed, rule).map(ruleId));
  const fresh = found.filter(row => !before.has(ruleId(row)));
  const isSent = (row: AlertConfigRow) => {
    const held = readRow(row);
    return !!sent && parts.every(part => isSame(held[part], sent[part]));
  };
  return (
    found.find(row => ruleId(row) === ruleId(rule)) ??
    found.find(isSent) ??
    (found.length === before.size && fresh.length === 1 ? fresh[0] : undefined)
  );
}
