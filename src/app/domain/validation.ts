import { BETWEEN_NAMES } from './text';
import { localDay } from './time';

/** The message if `mailValidation` returns false. */
export const mailerror = 'You have entered an invalid email address!';

const WORDS = /^\w+(?:[.-]\w+)*$/;

/** Whether the server accepts the text as a mail address: the last part must have two or three letters. */
export function mailValidation(text: string): boolean {
  const [name, domain, ...more] = text.split('@');
  return !more.length && WORDS.test(name) && WORDS.test(domain ?? '') && /\.\w{2,3}$/.test(domain);
}

/** The error message for a name with "@,@": this sign separates the two languages of a name. */
export const oneName = (typed: string) => (typed.includes(BETWEEN_NAMES) ? 'Enter a name without "@,@".' : undefined);

/** The error message for a name with ",": the server joins names with this sign. */
export const listable = (typed: string) => (typed.includes(',') ? 'Enter a name without ",".' : undefined);

/** The error message for a negative number: the server splits joined numbers at "-". */
export const unsigned = (typed: string) => (typed.includes('-') ? 'Enter a number without "-".' : undefined);

/** The error message for the end of a service or a login that is not after today. */
export const afterToday = (day: string, now: Date) => (day > localDay(now) ? undefined : 'Enter a day after today.');

/**
 * Whether a key may be used in a number field: digits and control keys.
 * Not in use yet: part of the agreed interface.
 */
export function validateNo({ which, keyCode }: Pick<KeyboardEvent, 'which' | 'keyCode'>): boolean {
  const code = which || keyCode;
  return code <= 31 || (code >= 48 && code <= 57);
}

const ALL = 'All';

/**
 * The ticks of a list after `changed` was ticked or unticked. Its first entry, "All", stands for all others.
 * Not in use yet: part of the agreed interface.
 */
export function renderedItem(changed: string, on: boolean, ticked: readonly string[], entries: readonly string[]) {
  if (changed === ALL) return on ? [...entries] : [];
  const choices = entries.filter(entry => entry !== ALL && (entry === changed ? on : ticked.includes(entry)));
  return choices.length === entries.length - 1 ? [...entries] : choices;
}
