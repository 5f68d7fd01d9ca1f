import { createComponent, EnvironmentInjector, type Injector, type Type } from '@angular/core';
import { Badge } from 'primeng/badge';
import { PrimeSetup } from './prime-setup';

/** What `primeSteps` has done: PrimeNG's setup, and the controls whose styles are there. */
const ready = new WeakSet<object>();
const first = (thing: object) => !ready.has(thing) && !!ready.add(thing);

/** Draws an empty control and removes it: PrimeNG writes a control's styles with the first one, which takes long. */
const style = (control: Type<unknown>, elementInjector: Injector) => () => {
  if (!first(control)) return false;
  const environmentInjector = elementInjector.get(EnvironmentInjector);
  const drawn = createComponent(control, { environmentInjector, elementInjector });
  drawn.changeDetectorRef.detectChanges();
  drawn.destroy();
  return true;
};

/** Steps for `inTurn`, before the first of these controls is drawn. The badge brings the styles that all share. */
export const primeSteps = (injector: Injector, ...controls: Type<unknown>[]) => [
  () => first(injector.get(PrimeSetup)),
  ...[Badge, ...controls].map(control => style(control, injector)),
];
