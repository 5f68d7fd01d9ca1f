import { BETWEEN_NAMES } from './text';

/** What a form says when `mailValidation` refuses. */
export const mailerror = 'You have entered an invalid email address!';

const WORDS = /^\w+(?:[.-]\w+)*$/;

/** Whether the whole text is an address that the server takes: its last label has two or three letters. */
export function mailValidation(text: string): boolean {
  const [name, domain, ...more] = text.split('@');
  return !more.length && WORDS.test(name) && WORDS.test(domain ?? '') && /\.\w{2,3}$/.test(domain);
}

/** What to enter in place of a name that would read as two: "@,@" parts the languages of one. */
export const oneName = (typed: string) => typed.includes(BETWEEN_NAMES) && 'Enter a name without "@,@".';

/** What to enter in place of a name that a list would take for two: servers join names with ",". */
export const listable = (typed: string) => typed.includes(',') && 'Enter a name without ",".';

/** What to enter in place of a number below nothing: servers split joined numbers at this sign. */
export const unsigned = (typed: string) => typed.includes('-') && 'Enter a number without "-".';

/** Lets digits and control keys into a number field. */
export function validateNo({ which, keyCode }: Pick<KeyboardEvent, 'which' | 'keyCode'>): boolean {
  const code = which || keyCode;
  return code <= 31 || (code >= 48 && code <= 57);
}

const ALL = 'All';

/** The ticks of a list whose first entry, "All", stands for every other one, after `changed` was ticked or unticked. */
export function renderedItem(changed: string, on: boolean, ticked: readonly string[], entries: readonly string[]) {
  if (changed === ALL) return on ? [...entries] : [];
  const choices = entries.filter(entry => entry !== ALL && (entry === changed ? on : ticked.includes(entry)));
  return choices.length === entries.length - 1 ? [...entries] : choices;
}
