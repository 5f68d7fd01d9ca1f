const FIELDS =
  ':is(input:not([type=checkbox], [type=radio]:not(:checked), [type=file], [type=search]), select, button[value]):enabled';

/**
 * Puts the cursor into the first field. Where that is filled already, as with a remembered company, it goes into the
 * next one that must be filled. A `stored` record always begins at its start: it may lack a choice, such as a role, and
 * there the next arrow key would make one. A form that begins with radio buttons begins there: what they choose decides
 * on the fields after them.
 */
export function focusFirst(form: HTMLElement, stored = false) {
  const fields = [...form.querySelectorAll<HTMLInputElement>(FIELDS)];
  const awaits = (field: HTMLInputElement) => !field.value && !field.closest('app-field.optional');
  const first =
    fields[0]?.value && fields[0].type !== 'radio' && !stored ? (fields.find(awaits) ?? fields[0]) : fields[0];
  first?.focus();
}
