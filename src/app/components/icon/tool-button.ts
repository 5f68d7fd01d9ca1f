import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { Icon } from './icon';

/** A button with an icon and a word. On a phone it only shows the icon. */
@Component({
  selector: 'button[app-tool]',
  imports: [Icon],
  template: `<app-icon [name]="icon()" /> <span [class.sr]="short()"><ng-content /></span>`,
  host: { type: 'button', class: 'btn', '[class.btn--icon]': 'short()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToolButton {
  readonly icon = input.required<string>();
  readonly short = input(inject(AppPlatform).phone);
}
