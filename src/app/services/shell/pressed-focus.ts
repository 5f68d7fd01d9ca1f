/**
 * A pressed button has the focus, so that Escape closes the pane it stands in, and the keyboard comes back to it from a
 * dialog. Safari gives it only to those that name their place in the order.
 */
export function focusPressed(page: Document) {
  const focus = ({ target, pointerType }: PointerEvent) => {
    const control = pointerType === 'mouse' && (target as Element).closest<HTMLElement>('button, a, input');
    if (control && !control.hasAttribute('tabindex')) control.tabIndex = 0;
  };
  page.addEventListener('pointerdown', focus, true);
  // a list that was pressed is no stop of the keyboard yet, whatever key scrolls it
  const { classList } = page.documentElement;
  page.addEventListener('pointerdown', () => classList.add('is-pressed'), true);
  page.addEventListener('keydown', ({ key }) => key === 'Tab' && classList.remove('is-pressed'), true);
}
