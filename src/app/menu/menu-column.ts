import { NgTemplateOutlet } from '@angular/common';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import '../components/icon/all';
import { Icon } from '../components/icon/icon';
import { headingIn } from '../services/shell/kept-focus';
import { SideMenu } from '../services/shell/side-menu';
import { TextPipe } from '../services/texts';
import { Company } from './company';
import { Languages } from './languages';
import { Menu } from './menu';

/** Parts of pixels don't count. */
const NOTHING_PX = 2;

/** The menu of a desktop: icons with their words; folded, icons alone. What doesn't fit is a press away. */
@Component({
  selector: 'app-menu-column',
  imports: [Company, Icon, Languages, NgTemplateOutlet, TextPipe],
  template: `
    <button type="button" class="skip" (click)="skip()">{{ 'Skip to the page' | t }}</button>
    <nav [attr.aria-label]="'Menu' | t">
      <app-company />
      <div class="rows">
        <div #list class="list" (scroll)="look()">
          @for (row of screens(); track row.title) {
            <ng-container [ngTemplateOutlet]="entry" [ngTemplateOutletContext]="{ $implicit: row }" />
          }
        </div>
        <!-- the keyboard needs neither: what has the focus comes into view -->
        @if (above()) {
          <button type="button" class="more" tabindex="-1" aria-hidden="true" (click)="turn(-1)">
            <app-icon name="caret-up" />
          </button>
        }
        @if (below()) {
          <button type="button" class="more more--below" tabindex="-1" aria-hidden="true" (click)="turn(1)">
            <app-icon name="caret-down" />
          </button>
        }
      </div>
      @for (row of exits(); track row.title) {
        <ng-container [ngTemplateOutlet]="entry" [ngTemplateOutletContext]="{ $implicit: row }" />
      }
    </nav>
    <app-languages [class.upright]="side.folded()" />

    <ng-template #entry let-row>
      @let here = row === menu.current();
      <button
        type="button"
        [class.is-here]="here"
        [attr.aria-current]="here ? 'page' : null"
        (click)="menu.choose(row)"
      >
        <app-icon [name]="row.icon + (here ? '-fill' : '')" />
        <span [class.sr]="side.folded()">{{ row.text | t }}</span>
      </button>
    </ng-template>
  `,
  styleUrl: './menu-column.scss',
  host: { class: 'on-ink', '[class.is-folded]': 'side.folded()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuColumn {
  protected readonly menu = inject(Menu);
  protected readonly side = inject(SideMenu);
  protected readonly screens = computed(() => this.menu.rows().filter(({ address }) => address));
  protected readonly exits = computed(() => this.menu.rows().filter(({ address }) => !address));

  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');
  /** Whether the list goes on there. */
  protected readonly above = signal(false);
  protected readonly below = signal(false);

  constructor() {
    const sizes = new ResizeObserver(() => this.look());
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
    afterRenderEffect(() => {
      this.screens();
      const list = this.list().nativeElement;
      sizes.observe(list);
      if (this.menu.current()) list.querySelector('.is-here')?.scrollIntoView({ block: 'nearest' });
      this.look();
    });
  }

  protected skip() {
    headingIn(document)?.focus();
  }

  protected look() {
    const { scrollTop, scrollHeight, clientHeight } = this.list().nativeElement;
    this.above.set(scrollTop > NOTHING_PX);
    this.below.set(scrollHeight - clientHeight - scrollTop > NOTHING_PX);
  }

  /** Shows what follows, and the last of what was there. */
  protected turn(pages: number) {
    const list = this.list().nativeElement;
    list.scrollBy({ top: pages * list.clientHeight * 0.7, behavior: 'smooth' });
  }
}
