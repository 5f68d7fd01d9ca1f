const SIGNED_IN = 'signed in';

/** Lets this browser's other tabs know that somebody is signed in here, until the page ends. */
export function keepSignedIn(): void {
  const end = new Promise(() => undefined);
  void navigator.locks?.request(SIGNED_IN, { mode: 'shared' }, () => end).catch(() => undefined);
}

/** Whether somebody is signed in in a tab of this browser. One that can't tell answers no. */
export async function isSignedInSomewhere(): Promise<boolean> {
  const locks = await navigator.locks?.query().catch(() => undefined);
  return !!locks?.held?.some(({ name }) => name === SIGNED_IN);
}
