/** Not every browser counts the taps of a finger, and an iPhone's clicks don't say that one made them. */
const QUICK_MS = 350;

/** What may be pressed quickly again, such as a button that counts up, has the class `btn--again`. */
const ONCE = '.btn:not(.btn--again), [type=submit]';

/** What lies over a page: questions, dialogs and lists hang in the body or in Ionic's root, sheets in their page. */
const OVER = 'body > *, ion-app > *, .cdk-overlay-pane, [data-cover], [mapPanel]';

/**
 * Who presses a button twice means it once, however fast its answer is: by then another button may have moved under the
 * finger. Whatever was pressed, what has opened over the page since then was not meant: nobody has read it.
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
      if (!detail) return; // the keyboard, or the page itself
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
