import { Directive, inject } from '@angular/core';
import { ButtonDirective } from 'primeng/button';
import { PrimeSetup } from './prime-setup';

/** PrimeNG's button, for a place among its other controls; everywhere else a button has the class `btn`. */
@Directive({
  selector: 'button[appButton]',
  hostDirectives: [{ directive: ButtonDirective, inputs: ['loading', 'severity', 'size'] }],
})
export class PrimeButton {
  constructor() {
    inject(PrimeSetup);
  }
}
