import { afterEveryRender } from '@angular/core';
import { GuardsCheckEnd, NavigationStart, type Router } from '@angular/router';
import { task } from '../tasks';

const CONTROLS = 'a[href], button, input, select, textarea, [tabindex]';
const ROWS = 'li, tr, [role=listitem], [role=treeitem]';
const TYPED = 'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file])';

/** The number of used controls that are remembered. */
const REMEMBERED = 20;

const controlsOf = (row: Element | null | undefined) => [...(row?.querySelectorAll<HTMLElement>(CONTROLS) ?? [])];
const isShown = (element: Element) => element.getClientRects().length > 0;
const canFocus = (element: Element) => isShown(element) && !element.matches(':disabled') && !element.closest('[inert]');

/** The heading of what is shown in `place`, made able to take the focus. The Tab key still passes over it. */
export function headingIn(place: ParentNode) {
  const heading = [...place.querySelectorAll<HTMLElement>('h1, ion-modal h2')].find(canFocus);
  if (heading) heading.tabIndex = -1;
  return heading;
}

/** Remembers where a control is: on which page or dialog, and in which row of a list. */
function placeOf(control: HTMLElement) {
  const row = control.closest(ROWS);
  const list = row?.parentElement;
  const rows = () => [...(list?.children ?? [])].filter(each => each.matches(ROWS));
  const at = rows().indexOf(row!);
  const nth = controlsOf(row).indexOf(control);
  const says = row?.textContent;
  /** Whether the row still shows the same record: long lists reuse a row's element for another record. */
  const isSame = () => !row || rows().indexOf(row) === at || row.textContent === says;
  return {
    control,
    page: control.closest('.ion-page'),
    /** Whether the control has gone. If it is only disabled for a while, the Tab key can still go on from it. */
    isLost: () =>
      !isShown(control) || !!control.closest('[inert]') || (document.activeElement !== control && !isSame()),
    isKept: () => control.isConnected || !!list?.isConnected,
    /**
     * The control that gets the focus: this one or, if its row has gone, the same control in the row that has taken its
     * place.
     */
    find() {
      const same = isSame();
      if (same && canFocus(control)) return control;
      if (same && (!row || row.isConnected)) return undefined;
      const left = rows();
      const controls = controlsOf(left[Math.min(at, left.length - 1)]);
      return [controls[nth], ...controls].find(each => each && canFocus(each));
    },
  };
}
type Place = ReturnType<typeof placeOf>;

/**
 * When the element with the focus disappears, browsers begin at the top of the document again, which is a long way for
 * people who use the keyboard or a screen reader. This moves the focus instead: after a dialog or panel has closed, to
 * the control that has opened it; from a deleted row to the next one; and on a new page to its heading.
 */
export function keepFocus(page: Document, router: Router) {
  let held: Place | undefined;
  let used: Place[] = [];
  let forward = false;
  let byKeys = false;
  let planned = false;

  const use = (target: EventTarget | null) => {
    const control = (target as Element).closest<HTMLElement>(CONTROLS);
    if (!control) return;
    const others = used.filter(place => place.control !== control && place.isKept());
    used = [...others, placeOf(control)].slice(-REMEMBERED);
  };

  const goal = ({ page: left }: Place) => {
    const stays = !!left && isShown(left);
    if (stays || !forward) {
      for (const place of used.toReversed()) {
        const control = stays && place.page !== left ? undefined : place.find();
        // after a tap with a finger, text fields don't get the focus: the phone's keyboard would open
        if (control && (byKeys || !control.matches(TYPED))) return control;
      }
    }
    return headingIn(stays ? left : page);
  };

  const look = () => {
    planned = false;
    if (held?.isLost()) goal(held)?.focus({ preventScroll: !byKeys });
  };
  // looks after the browser has drawn the page: before that, each question about visible elements would compute the
  // layout again
  const plan = () => {
    if (planned || !held) return;
    planned = true;
    requestAnimationFrame(() => void task().then(look));
  };

  page.addEventListener('focusin', ({ target }) => {
    held = placeOf(target as HTMLElement);
    forward = false;
  });
  page.addEventListener(
    'pointerdown',
    ({ target }) => {
      byKeys = false;
      // after a click beside all controls, the focus must not come back
      if (!held?.control.contains(target as Node)) held = undefined;
    },
    true,
  );
  // if the user scrolls, a long list may remove the card with the focus: it must not scroll back to it
  const scroll = () => {
    byKeys = false;
    held = undefined;
  };
  page.addEventListener('wheel', scroll, { capture: true, passive: true });
  page.addEventListener('touchmove', scroll, { capture: true, passive: true });
  page.addEventListener(
    'keydown',
    ({ key, target }) => {
      byKeys = true;
      if (target !== page.body) held ??= placeOf(target as HTMLElement);
      if (key === 'Enter') use(target);
    },
    true,
  );
  page.addEventListener('click', ({ target }) => use(target), true);
  router.events.subscribe(event => {
    // once more after the guards: if they ask about unsaved entries, the question has had the focus
    if (event instanceof NavigationStart || (event instanceof GuardsCheckEnd && event.shouldActivate))
      forward = router.currentNavigation()?.trigger === 'imperative';
  });
  const enter = ({ target }: Event) => {
    // the menu stays on the screen, so the focus would stay there, before the page that the user has just opened
    if (forward && byKeys && held && !held.control.closest('ion-router-outlet')) headingIn(target as Element)?.focus();
    // Ionic hides the page that was left a moment after the new one has appeared
    plan();
  };
  page.addEventListener('ionViewDidEnter', enter, true);
  page.addEventListener('focusout', plan);
  afterEveryRender(plan);
}
