/** What may stand beside a symbol without being its word: a text for screen readers, and how many wait. */
const NO_WORD = ':scope > :not(app-icon, .sr, .count)';
/** A mouse that only passes by asks nothing. */
const REST_MS = 400;
const GAP_PX = 6;

const hasWord = (control: Element) =>
  !!control.querySelector(NO_WORD) || [...control.childNodes].some(node => node instanceof Text && node.data.trim());

const nameOf = (control: HTMLElement) =>
  control.title || hasWord(control) ? '' : (control.ariaLabel ?? control.querySelector('.sr')?.textContent?.trim());

/** Puts the tip below a control, or above it at the window's lower edge. */
function place(tip: HTMLElement, control: HTMLElement) {
  const { left, top, bottom, width } = control.getBoundingClientRect();
  const { offsetWidth, offsetHeight } = tip;
  const middle = left + (width - offsetWidth) / 2;
  const below = bottom + GAP_PX;
  const fits = below + offsetHeight <= innerHeight;
  tip.style.left = `${Math.max(GAP_PX, Math.min(middle, innerWidth - offsetWidth - GAP_PX))}px`;
  tip.style.top = `${fits ? below : top - GAP_PX - offsetHeight}px`;
}

/** A button that shows only a symbol says its name under a resting mouse, on every screen. */
export function nameSymbols(page: Document) {
  const tip = page.createElement('div');
  tip.className = 'tip';
  tip.ariaHidden = 'true'; // the control has the name already
  tip.popover = 'manual'; // above open dialogs and lists
  let control: HTMLElement | null = null;
  let resting: ReturnType<typeof setTimeout>;

  const hide = () => {
    clearTimeout(resting);
    tip.remove();
  };
  const show = (over: HTMLElement, name: string) => {
    if (!over.isConnected) return;
    tip.dataset['says'] = name;
    page.body.append(tip);
    tip.showPopover?.();
    place(tip, over);
  };

  page.addEventListener('pointerover', ({ target, pointerType }) => {
    const over =
      pointerType === 'mouse' ? (target as Element).closest<HTMLElement>(':is(button, a):has(> app-icon)') : null;
    if (over === control) return;
    control = over;
    hide();
    const name = over && nameOf(over);
    if (name) resting = setTimeout(() => show(over, name), REST_MS);
  });
  // whoever presses it knows what it is
  for (const type of ['pointerdown', 'keydown', 'wheel']) page.addEventListener(type, hide, { passive: true });
  page.documentElement.addEventListener('pointerleave', () => {
    control = null;
    hide();
  });
}
