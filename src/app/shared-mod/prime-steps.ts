import { createComponent, EnvironmentInjector, type Injector, type Type } from '@angular/core';
import { Badge } from 'primeng/badge';
import { PrimeSetup } from './prime-setup';

/** What has been made ready: PrimeNG itself, and the controls that were drawn. */
const ready = new WeakSet<object>();
const first = (thing: object) => !ready.has(thing) && !!ready.add(thing);

/** PrimeNG makes the style of a control when the first one is drawn: let that be an empty one, out of sight. */
const style = (control: Type<unknown>, elementInjector: Injector) => () => {
  if (!first(control)) return false;
  const environmentInjector = elementInjector.get(EnvironmentInjector);
  const drawn = createComponent(control, { environmentInjector, elementInjector });
  drawn.changeDetectorRef.detectChanges();
  drawn.destroy();
  return true;
};

/** What `inTurn` has to do before the first of these controls is drawn. The badge brings what all of them share. */
export const primeSteps = (injector: Injector, ...controls: Type<unknown>[]) => [
  () => first(injector.get(PrimeSetup)),
  ...[Badge, ...controls].map(control => style(control, injector)),
];
