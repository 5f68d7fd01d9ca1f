import { afterEveryRender } from '@angular/core';
import { NavigationStart, type Router } from '@angular/router';
import { task } from '../tasks';

const CONTROLS = 'a[href], button, input, select, textarea, [tabindex]';
const ROWS = 'li, tr, [role=listitem], [role=treeitem]';
const TYPED = 'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file])';

/** So many controls that were used are remembered. */
const REMEMBERED = 20;

const controlsOf = (row: Element | null | undefined) => [...(row?.querySelectorAll<HTMLElement>(CONTROLS) ?? [])];
const isShown = (element: Element) => element.getClientRects().length > 0;
const canFocus = (element: Element) => isShown(element) && !element.matches(':disabled') && !element.closest('[inert]');

/** The heading of what is shown there. It can get the focus, but is no stop for the Tab key. */
export function headingIn(place: ParentNode) {
  const heading = [...place.querySelectorAll<HTMLElement>('h1, ion-modal h2')].find(canFocus);
  if (heading) heading.tabIndex = -1;
  return heading;
}

/** Where a control stands: in which page or dialog, and in which row of a list. */
function placeOf(control: HTMLElement) {
  const row = control.closest(ROWS);
  const list = row?.parentElement;
  const rows = () => [...(list?.children ?? [])].filter(each => each.matches(ROWS));
  const at = rows().indexOf(row!);
  const nth = controlsOf(row).indexOf(control);
  const says = row?.textContent;
  /** A long list gives the row of one record to another one, in another place. */
  const isSame = () => !row || rows().indexOf(row) === at || row.textContent === says;
  return {
    control,
    page: control.closest('.ion-page'),
    /** One that is only disabled for now is still there: the Tab key goes on from it. */
    isLost: () =>
      !isShown(control) || !!control.closest('[inert]') || (document.activeElement !== control && !isSame()),
    isKept: () => control.isConnected || !!list?.isConnected,
    /** If its row has gone, it is the same control of the row that has taken its place, or of the last one. */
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
 * Whoever works by keyboard, or by ear, would begin at the top of the document again whenever what has the focus goes
 * away. It then goes to the control that was used before, which has opened what is closed now; from a row that has gone
 * to the next one; and on a new page to its heading.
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
        // a finger would get a phone's keyboard with it
        if (control && (byKeys || !control.matches(TYPED))) return control;
      }
    }
    return headingIn(stays ? left : page);
  };

  const look = () => {
    planned = false;
    if (held?.isLost()) goal(held)?.focus({ preventScroll: !byKeys });
  };
  // after the browser has drawn the page: to ask what is shown costs nothing then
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
      // who clicks beside everything has left it
      if (!held?.control.contains(target as Node)) held = undefined;
    },
    true,
  );
  // a long list takes the card that had the focus out of the page while the user scrolls on: it must not be fetched back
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
    if (event instanceof NavigationStart) forward = event.navigationTrigger === 'imperative';
  });
  const enter = ({ target }: Event) => {
    // the menu stays, but who has chosen a page in it goes on there
    if (forward && byKeys && held && !held.control.closest('ion-router-outlet')) headingIn(target as Element)?.focus();
    // Ionic hides the page that was left by itself, and a moment later
    plan();
  };
  page.addEventListener('ionViewDidEnter', enter, true);
  page.addEventListener('focusout', plan);
  afterEveryRender(plan);
}
