/** A mail address with stars, so that only its owner can recognise it. */
export function maskedMailbox(address: string | null | undefined): string {
  const [first, second] = (address ?? '').split('.');
  const masked = first.slice(0, 4) + '*'.repeat(Math.max(0, first.length - 4));
  return second === undefined ? masked : `${masked}.${second}`;
}
