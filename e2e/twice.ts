import type { Page, Request } from '@playwright/test';

const PAUSE_MS = 90;
/** Longer than the time between the two taps of a hurried user. */
const AT_ONCE_MS = 600;
/** The words in the addresses of requests that change something. Many questions are sent with POST, too. */
const CHANGES = /add|save|insert|update|edit|delete|remove|create|send|command|associate|assign|sms|reply|tickets$/i;

/**
 * Taps every button twice, as a nervous user does. The second tap hits whatever is there by then. Other elements only
 * get it if a question or dialog has opened under the finger: two taps on a switch are meant.
 */
function tapTwice(pause: number) {
  const counts = '.btn--again, [aria-pressed], [aria-expanded], [aria-haspopup], [role=tab], [role=checkbox]';
  const dialogs = 'ion-alert, ion-modal, ion-action-sheet, [role=dialog]';
  let tapAgain = () => {};
  addEventListener(
    'click',
    ({ isTrusted, detail, clientX, clientY, target }) => {
      if (!isTrusted || detail !== 1) return;
      const button = (target as Element).closest('button');
      const meant = !button || button.matches(counts);
      const open = new Set(document.querySelectorAll(dialogs));
      const again = { bubbles: true, cancelable: true, composed: true, detail: 2, clientX, clientY };
      const finger = new Promise<void>(lift => {
        tapAgain = () => {
          tapAgain = () => {};
          const hit = document.elementFromPoint(clientX, clientY);
          const dialog = hit?.closest(dialogs);
          if (!meant || (dialog && !open.has(dialog))) hit?.dispatchEvent(new MouseEvent('click', again));
          lift();
        };
      });
      Object.assign(window, { finger });
      // a question takes a moment to open
      setTimeout(tapAgain, meant ? 3 * pause : pause);
    },
    true,
  );
  // taps at once if the test does something else: on a busy machine, the second tap would otherwise come after that
  const hurry = (event: Event) => {
    if (event.isTrusted) tapAgain();
  };
  for (const next of ['pointerdown', 'keydown']) addEventListener(next, hurry, true);
}

/** Has all buttons of a test tapped twice. Returns the list of requests that were sent twice because of it. */
export async function nervousFinger(page: Page): Promise<string[]> {
  await page.addInitScript(tapTwice, PAUSE_MS);
  // the second tap belongs to this page: wait for it before another one opens
  const goBack = page.goBack.bind(page);
  const goto = page.goto.bind(page);
  const lifted = () => page.evaluate('window.finger').catch(() => {}); // a page that is closing can't be asked
  page.goBack = async options => {
    await lifted();
    return goBack(options);
  };
  page.goto = async (url, options) => {
    await lifted();
    return goto(url, options);
  };
  const sent = new Map<string, number>();
  const twice: string[] = [];
  const written = (request: Request) => `${request.method()} ${request.url()} ${request.postData()}`;
  // after a failure, the user may send the same request again
  page.on('response', response => response.ok() || sent.delete(written(response.request())));
  page.on('request', request => {
    const method = request.method();
    const { pathname } = new URL(request.url());
    if (method === 'GET' || (method === 'POST' && !CHANGES.test(pathname))) return;
    const call = written(request);
    if (Date.now() - (sent.get(call) ?? 0) < AT_ONCE_MS) twice.push(call);
    sent.set(call, Date.now());
  });
  return twice;
}
