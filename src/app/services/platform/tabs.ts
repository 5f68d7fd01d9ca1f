const SIGNED_IN = 'signed in';

/** Shows this browser's other tabs that somebody is signed in here, until the page is closed. */
export function keepSignedIn(): void {
  const end = new Promise(() => undefined);
  void navigator.locks?.request(SIGNED_IN, { mode: 'shared' }, () => end).catch(() => undefined);
}

/** Whether somebody is signed in in any tab of this browser. False in a browser that can't tell. */
export async function isSignedInSomewhere(): Promise<boolean> {
  const locks = await navigator.locks?.query().catch(() => undefined);
  return !!locks?.held?.some(({ name }) => name === SIGNED_IN);
}
