import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Icon } from '../icon/icon';

/** The picture of what is missing. */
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
  /** The name of an icon. */
  readonly imageName = input('magnifying-glass');
}
