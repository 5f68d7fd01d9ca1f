/** What may stand beside a symbol without being its word: a text for screen readers, and how many wait. */
const NO_WORD = ':scope > :not(app-icon, .sr, .count)';

const hasWord = (control: Element) =>
  !!control.querySelector(NO_WORD) || [...control.childNodes].some(node => node instanceof Text && node.data.trim());

/** A button that shows only a symbol says its name under a resting mouse, on every screen. */
export function nameSymbols(page: Document) {
  page.addEventListener('pointerover', ({ target, pointerType }) => {
    const control =
      pointerType === 'mouse' && (target as Element).closest<HTMLElement>(':is(button, a):has(> app-icon)');
    if (!control || hasWord(control)) return;
    control.title = control.ariaLabel ?? control.querySelector('.sr')?.textContent?.trim() ?? '';
  });
}
