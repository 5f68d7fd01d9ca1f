import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { of } from 'rxjs';
import type { StudentCardRecord } from '../interfaces/parent';
import { load } from '../services/load';
import { Session } from '../services/session';
import { whenBack, whenShown } from '../services/while-shown';
import { ParentApi } from './parent-api';

/** What tells a child from its brothers and sisters. Some servers send no id. */
export const keyOf = ({ stin, studentName }: StudentCardRecord) => stin || studentName;

/**
 * The parent's children, and the one whose pages are open. The choice is never stored on the device, and is forgotten
 * when somebody else signs in.
 */
@Injectable({ providedIn: 'root' })
export class ChosenChild {
  private readonly api = inject(ParentApi);
  private readonly session = inject(Session);

  readonly children = load(
    () => (this.session.kind() === 'parent' ? this.session.number() : null),
    login => (login === null ? of([]) : this.api.children()),
  );
  private readonly chosen = linkedSignal<number, string | null>({
    source: this.session.number,
    computation: () => null,
  });
  /** The chosen child as the school has last described it: each trip may have another bus. */
  readonly card = computed(() => this.children().value?.find(child => keyOf(child) === this.chosen()) ?? null);

  choose(child: StudentCardRecord) {
    this.chosen.set(keyOf(child));
  }
}

/** The chosen child for one of its pages, read again whenever the page is shown. */
export function shownChild() {
  const { card, children } = inject(ChosenChild);
  whenShown(children.again);
  whenBack(children.again);
  return card;
}

/** Sends parents to the list of their children if they have not chosen one yet. */
export const withChild: CanActivateFn = () =>
  !!inject(ChosenChild).card() || inject(Router).parseUrl('/student-dashboard');
