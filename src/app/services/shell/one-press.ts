/**
 * Taps closer together than this are a double tap: not every browser counts them in `detail`. `pointerdown` tells
 * whether a finger made them, because an iPhone's clicks don't say so.
 */
const QUICK_MS = 350;

/** Buttons that take only the first click of a double click. Those that count up, for example, have `btn--again`. */
const ONCE = '.btn:not(.btn--again), [type=submit]';

/** What can open over a page: dialogs and lists, which stand in the body or in `ion-app`, and panels of the page. */
const OVER = 'body > *, ion-app > *, .cdk-overlay-pane, [data-cover], [mapPanel]';

/**
 * Drops the second click of a double click if it would do harm:
 * - on the same button, which would act twice;
 * - on another one that has moved under the pointer meanwhile;
 * - on a dialog or panel that the first click has opened: the user has not read it yet.
 */
export function takeDoublePressForOne(page: Document) {
  let first = null as Element | null;
  let there = new Set<Element>();
  let last = -Infinity;
  let finger = false;
  page.addEventListener('pointerdown', ({ pointerType }) => (finger = pointerType === 'touch'), true);
  page.addEventListener(
    'click',
    event => {
      const { detail, timeStamp } = event;
      const target = event.target as Element;
      if (!detail) return; // a key, or a click by code
      const quick = detail > 1 || (finger && timeStamp - last < QUICK_MS);
      last = timeStamp;
      if (!quick) {
        first = target.closest('button');
        there = new Set(page.querySelectorAll(OVER));
        return;
      }
      const over = target.closest(OVER);
      const unseen = !!over && !there.has(over);
      if (unseen || (first && (first.matches(ONCE) || !first.contains(target)))) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
    },
    true,
  );
}
