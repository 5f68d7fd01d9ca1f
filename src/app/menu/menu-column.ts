import { afterRenderEffect, ChangeDetectionStrategy, Component, ElementRef, inject } from '@angular/core';
import '../components/icon/all';
import { Icon } from '../components/icon/icon';
import { SideMenu } from '../services/shell/side-menu';
import { TextPipe } from '../services/texts';
import { Company } from './company';
import { Languages } from './languages';
import { Menu } from './menu';

/** The menu of a desktop: icons with their words; folded, icons alone. */
@Component({
  selector: 'app-menu-column',
  imports: [Company, Icon, Languages, TextPipe],
  template: `
    <nav [attr.aria-label]="'Menu' | t">
      <app-company />
      @for (row of menu.rows(); track row.title) {
        @let here = row === menu.current();
        <button
          type="button"
          [class.is-here]="here"
          [class.leaves]="!row.address"
          [attr.aria-current]="here ? 'page' : null"
          [title]="side.folded() ? (row.text | t) : ''"
          (click)="menu.choose(row)"
        >
          <app-icon [name]="row.icon + (here ? '-fill' : '')" />
          <span [class.sr]="side.folded()">{{ row.text | t }}</span>
        </button>
      }
    </nav>
    <app-languages [class.upright]="side.folded()" />
  `,
  styleUrl: './menu-column.scss',
  host: { class: 'on-ink', '[class.is-folded]': 'side.folded()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuColumn {
  protected readonly menu = inject(Menu);
  protected readonly side = inject(SideMenu);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // a long menu scrolls
    afterRenderEffect(
      () => this.menu.current() && host.querySelector('.is-here')?.scrollIntoView({ block: 'nearest' }),
    );
  }
}
