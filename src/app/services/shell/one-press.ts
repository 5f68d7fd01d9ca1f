/** Not every browser counts the taps of a finger. */
const QUICK_MS = 350;

/** What may be pressed quickly again, such as a button that counts up, has the class `btn--again`. */
const ONCE = '.btn:not(.btn--again), [type=submit]';

/**
 * Who presses a button twice means it once, however fast its answer is: by then another button may have moved under the
 * finger.
 */
export function takeDoublePressForOne(page: Document) {
  let [first, last] = [null as Element | null, -Infinity];
  page.addEventListener(
    'click',
    event => {
      const { detail, pointerType, timeStamp } = event as PointerEvent;
      const target = event.target as Element;
      if (!detail) return; // the keyboard, or the page itself
      const quick = detail > 1 || (pointerType === 'touch' && timeStamp - last < QUICK_MS);
      last = timeStamp;
      if (!quick) first = target.closest('button');
      else if (first && (first.matches(ONCE) || !first.contains(target))) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
    },
    true,
  );
}
