/**
 * Writes an address in which every inserted value is encoded, so that none can change path or query.
 * Only a value that opens the address is its base and stays as it is:
 * address`${serverUrl.web}/device/expiry?companyId=${company}`
 */
export const address = (texts: TemplateStringsArray, ...values: unknown[]) =>
  texts.reduce((before, text, i) => {
    const value = String(values[i - 1] ?? '');
    return before + (i === 1 && !texts[0] ? value : encodeURIComponent(value)) + text;
  });
