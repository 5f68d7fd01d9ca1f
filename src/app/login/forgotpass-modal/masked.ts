/** Enough of a mailbox address for its owner to know it. */
export function maskedMailbox(address: string | null | undefined): string {
  const [first, second] = (address ?? '').split('.');
  const masked = first.slice(0, 4) + '*'.repeat(Math.max(0, first.length - 4));
  return second === undefined ? masked : `${masked}.${second}`;
}
