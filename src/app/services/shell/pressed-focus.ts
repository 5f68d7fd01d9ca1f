/**
 * Safari does not focus a button on a click unless it has a `tabindex`. Without the focus, Escape would not close the
 * pane around the button, and the focus would not return to it when a dialog closes.
 */
export function focusPressed(page: Document) {
  const focus = ({ target, pointerType }: PointerEvent) => {
    const control = pointerType === 'mouse' && (target as Element).closest<HTMLElement>('button, a, input');
    if (control && !control.hasAttribute('tabindex')) control.tabIndex = 0;
  };
  page.addEventListener('pointerdown', focus, true);
  // after a click, browsers show a focus ring as soon as a key scrolls a list: the class `is-pressed` hides such rings
  // until the Tab key is used
  const { classList } = page.documentElement;
  page.addEventListener('pointerdown', () => classList.add('is-pressed'), true);
  const release = ({ key }: KeyboardEvent) => {
    if (key === 'Tab') classList.remove('is-pressed');
  };
  page.addEventListener('keydown', release, true);
}
