/** Texts in a button that are no visible name for it: those for screen readers, and the number in a badge. */
const NO_WORD = '.sr, .count';

const WIDEST_PX = 64;
const RESTS_MS = 350;
/** The distance between the icon and its name, and between the name and the window's edge. */
const GAP_PX = 6;

function hasWord(control: Element) {
  const texts = document.createTreeWalker(control, NodeFilter.SHOW_TEXT);
  while (texts.nextNode())
    if (texts.currentNode.nodeValue!.trim() && !texts.currentNode.parentElement!.closest(NO_WORD)) return true;
  return false;
}

/**
 * The name of a button that only shows an icon. Wide buttons without a text are those that cover a whole card: they get
 * none.
 */
function nameOf(control: Element) {
  if (control.clientWidth > WIDEST_PX || hasWord(control)) return undefined;
  return control.ariaLabel ?? control.querySelector('.sr')?.textContent?.trim();
}

const placeOf = ({ clientX, clientY }: MouseEvent) => `${clientX} ${clientY}`;

/** Shows the name of an icon button while the mouse rests on it, on all screens. */
export function nameSymbols(page: Document) {
  const sign = page.createElement('div');
  sign.className = 'symbol-name';
  sign.ariaHidden = 'true'; // the button's own label already says it
  let control: Element | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pressed = '';

  const hide = () => {
    clearTimeout(timer);
    sign.remove();
  };
  const show = () => {
    const name = control?.isConnected && nameOf(control);
    if (!name) return;
    sign.textContent = name;
    page.body.append(sign);
    const { left, width, top, bottom } = control!.getBoundingClientRect();
    const { clientWidth, clientHeight } = page.documentElement;
    const { offsetWidth, offsetHeight } = sign;
    const below = bottom + GAP_PX + offsetHeight < clientHeight;
    const middle = left + (width - offsetWidth) / 2;
    sign.style.left = `${Math.max(GAP_PX, Math.min(middle, clientWidth - offsetWidth - GAP_PX))}px`;
    sign.style.top = `${below ? bottom + GAP_PX : top - GAP_PX - offsetHeight}px`;
  };

  page.addEventListener('pointerover', event => {
    const { target, pointerType } = event;
    const next = pointerType === 'mouse' ? (target as Element).closest('button, a') : null;
    if (next === control) return;
    control = next;
    hide();
    // a click may close a dialog, and the mouse is then over a button by chance: it is only named once the mouse moves
    if (control && placeOf(event) !== pressed) timer = setTimeout(show, RESTS_MS);
  });
  page.documentElement.addEventListener('pointerleave', () => {
    control = null;
    hide();
  });
  page.addEventListener('pointerdown', event => (pressed = placeOf(event)), true);
  for (const moves of ['pointerdown', 'keydown', 'scroll']) page.addEventListener(moves, hide, true);
}
