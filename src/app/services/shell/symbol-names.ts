/** Texts that are no word of a button: one for screen readers, and how many wait. */
const NO_WORD = '.sr, .count';

const WIDEST_PX = 64;
const RESTS_MS = 350;
/** Between the symbol and its name, and between that and the window's edge. */
const GAP_PX = 6;

function hasWord(control: Element) {
  const texts = document.createTreeWalker(control, NodeFilter.SHOW_TEXT);
  while (texts.nextNode())
    if (texts.currentNode.nodeValue!.trim() && !texts.currentNode.parentElement!.closest(NO_WORD)) return true;
  return false;
}

/** What a button that shows only a symbol is called. One that lies over a whole card shows nothing itself. */
function nameOf(control: Element) {
  if (control.clientWidth > WIDEST_PX || hasWord(control)) return undefined;
  return control.ariaLabel ?? control.querySelector('.sr')?.textContent?.trim();
}

const placeOf = ({ clientX, clientY }: MouseEvent) => `${clientX} ${clientY}`;

/** A button that shows only a symbol says its name under a resting mouse, on every screen. */
export function nameSymbols(page: Document) {
  const sign = page.createElement('div');
  sign.className = 'symbol-name';
  sign.ariaHidden = 'true'; // screen readers know it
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
    // nobody points at what came under a mouse at rest because the press closed a dialog
    if (control && placeOf(event) !== pressed) timer = setTimeout(show, RESTS_MS);
  });
  page.documentElement.addEventListener('pointerleave', () => {
    control = null;
    hide();
  });
  page.addEventListener('pointerdown', event => (pressed = placeOf(event)), true);
  for (const moves of ['pointerdown', 'keydown', 'scroll']) page.addEventListener(moves, hide, true);
}
