import type { FormMessage } from '../../components/record-form/form';
import { alertType, wrongLimits } from '../../domain/alert-rules/types';
import { hasBadAddress, isTooLong, partsOf } from '../../domain/contacts';
import { lookUp } from '../../domain/look-up';
import { mailerror } from '../../domain/validation';
import type { RuleEntries } from './entries';
import { tooMany } from './many';

/** Something that keeps a rule from being saved. */
interface Refusal extends FormMessage {
  at: keyof RuleEntries;
  /** What the field shows as its error. */
  enter: string;
}

const form = (at: keyof RuleEntries, enter: string): Refusal => ({ at, enter, tell: 'Please fill the required form' });
const error = (at: keyof RuleEntries, tell: string, enter: string): Refusal => ({ at, enter, tell, header: 'Error' });

/** What to enter for a limit that is chosen from a list. */
export const CHOOSE = {
  statuses: 'Choose at least one status.',
  side: 'Choose when it alerts.',
  hours: 'Choose the hours.',
  minutes: 'Choose the minutes.',
};
const NUMBERS = 'Enter one or two numbers, with a comma between them.';
const ADDRESSES = 'Enter a valid email address, or two with a comma between them.';

/**
 * Why one rule can't be saved, the most important reason first. The addresses of the `listed` rule are not checked
 * again.
 */
export function ruleRefusals(entries: RuleEntries, listed?: RuleEntries): readonly Refusal[] {
  const { type, days, vins, sms, mail, numbers, addresses } = entries;
  const limits = wrongLimits(type, entries);
  const before = listed?.addresses;
  const most = listed ? 'Max' : 'Only';
  const found: (Refusal | false)[] = [
    limits.includes('statuses') && {
      at: 'statuses',
      enter: CHOOSE.statuses,
      tell: 'Please fill the required status',
    },
    !alertType(type) && form('type', 'Choose an alert type.'),
    ...limits.map(limit => form(limit, lookUp(CHOOSE, limit) ?? 'Enter a number.')),
    sms && !mail && !/^\d{10}$/.test(numbers) && form('numbers', 'Enter one ten-digit number.'),
    sms && mail && !numbers.trim() && form('numbers', NUMBERS),
    mail && !addresses.trim() && form('addresses', ADDRESSES),
    !vins.length && error('vins', 'Please Select Plate Numbers', 'Select a vehicle'),
    !days.length && error('days', 'Please Select Days', 'Choose at least one day.'),
    sms && partsOf(numbers).length > 2 && error('numbers', `Enter ${most} 2 Numbers`, NUMBERS),
    sms && isTooLong(numbers) && error('numbers', 'Enter Max 10 Numbers', 'A number has at most ten digits.'),
    mail && partsOf(addresses).length > 2 && error('addresses', `Enter ${most} 2 Mail Id`, ADDRESSES),
    mail && hasBadAddress(addresses, before) && { at: 'addresses', enter: ADDRESSES, tell: mailerror },
  ];
  return found.filter(refusal => !!refusal);
}

/** The same for a change of many rules: only the fields that were filled in are checked. */
export function manyRefusals(entries: RuleEntries): readonly Refusal[] {
  const { type, vins, numbers, addresses } = entries;
  const contacts = tooMany(numbers, addresses);
  const found: (Refusal | false | undefined)[] = [
    ...wrongLimits(type, entries, true).map(limit => form(limit, 'Enter a number.')),
    !vins.length && { at: 'vins', enter: 'Select a vehicle', tell: 'please select valid data' },
    contacts && error(contacts.at, contacts.tell, contacts.at === 'numbers' ? NUMBERS : ADDRESSES),
    hasBadAddress(addresses) && { at: 'addresses', enter: ADDRESSES, tell: mailerror },
  ];
  return found.filter(refusal => !!refusal);
}
