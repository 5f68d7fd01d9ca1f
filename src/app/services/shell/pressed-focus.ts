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
  // after a click, browsers show a focus ring on a list as soon as a key scrolls it: only Tab brings the rings back
  const { classList } = page.documentElement;
  page.addEventListener('pointerdown', () => classList.add('is-pressed'), true);
  page.addEventListener('keydown', ({ key }) => key === 'Tab' && classList.remove('is-pressed'), true);
}
