import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';
import { lookUp } from '../../domain/look-up';
import { FIRST } from './first.gen';

/** All icons except those of the login page, which are part of the app's first script. */
export const icons = signal<Readonly<Record<string, string>>>({});
let asked: Promise<void> | undefined;

/** Loads the other icons. Called when the first of them is needed. */
const loadIcons = () =>
  (asked ??= import('./icons.gen').then(
    ({ ICONS }) => icons.set(ICONS),
    () => (asked = undefined), // so that the next icon tries again
  ));

@Component({
  selector: 'app-icon',
  template: `<svg viewBox="0 0 256 256" aria-hidden="true"><path [attr.d]="path()" /></svg>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Icon {
  readonly name = input.required<string>();
  protected readonly path = computed(() => {
    const name = this.name();
    const first = lookUp(FIRST, name);
    if (!first) void loadIcons();
    return first ?? lookUp(icons(), name) ?? '';
  });
}
