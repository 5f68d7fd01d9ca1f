const FIELDS = ':is(input:not([type=checkbox], [type=radio], [type=file]), select, button[value]):enabled';

/** Puts the cursor into the first empty field. */
export function focusFirst(form: HTMLElement) {
  const fields = [...form.querySelectorAll<HTMLInputElement>(FIELDS)];
  const first = fields.find(({ value }) => !value) ?? fields[0];
  // a calendar that opens by itself would cover the form
  if (!first?.matches('input[aria-haspopup]')) first?.focus();
}
