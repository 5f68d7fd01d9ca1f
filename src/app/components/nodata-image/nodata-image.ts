import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Icon } from '../icon/icon';

/** The icon of a message that says that there is no data. */
@Component({
  selector: 'app-nodata-image',
  imports: [Icon],
  template: `<app-icon [name]="imageName()" />`,
  styles: `
    :host {
      font-size: 26px;
      line-height: 0;
      color: var(--ink-400);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NodataImageComponent {
  /** The name of the icon. */
  readonly imageName = input('magnifying-glass');
}
