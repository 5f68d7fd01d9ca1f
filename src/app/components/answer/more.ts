import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { whileShown } from '../../services/while-shown';

/** Stands at the end of a long list, and asks for more of it when it comes into view. */
@Component({
  selector: 'app-more',
  template: '',
  styles: `
    :host {
      display: block;
      block-size: 1px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class More {
  readonly more = output();

  constructor() {
    whileShown(() => {
      this.more.emit();
      return () => undefined;
    });
  }
}
