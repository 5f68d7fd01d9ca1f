/*
 * Draws the desktop menu: a scrolling list of pages, the entries without an address below it, and
 * the language buttons. Menu supplies the rows, the current one and what a click does; SideMenu
 * says whether the column is folded. The arrows depend on two signals that look() sets from the
 * list's measured scroll position. It therefore has to run after a scroll, after a change of size
 * and after a render with other rows or another current entry.
 */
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

/** Differences of less than this come from rounded pixels. */
const NOTHING_PX = 2;

/**
 * The menu on a desktop: icons with words or, if it is folded, icons alone. If the entries don't fit, arrows scroll
 * them.
 */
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
        <!-- not for the keyboard: an entry that gets the focus scrolls into view by itself -->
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
        <app-icon [class.turns]="!row.address" [name]="row.icon + (here ? '-fill' : '')" />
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
  /**
   * Rows with an address scroll in the list. The others, in exits, stay below it, out of the
   * arrows' reach.
   */
  protected readonly screens = computed(() => this.menu.rows().filter(({ address }) => address));
  protected readonly exits = computed(() => this.menu.rows().filter(({ address }) => !address));

  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');
  /** Whether there are more entries above the visible ones. */
  protected readonly above = signal(false);
  protected readonly below = signal(false);

  constructor() {
    // Catches changes of the list's own size, such as in a lower window, which need not cause a
    // scroll event or run the effect below.
    const sizes = new ResizeObserver(() => this.look());
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
    // Waits for the render, because it looks for a class that the template sets and measures the
    // finished list.
    afterRenderEffect(() => {
      // Read only so that the effect runs again when the rows change: more rows raise the scroll
      // height, while the box that the observer watches can keep its size.
      this.screens();
      const list = this.list().nativeElement;
      sizes.observe(list);
      // 'nearest' moves the list as little as possible, and not at all if the entry is in view.
      // The current entry may be among the exits, outside this list; then nothing is found and
      // nothing scrolls.
      if (this.menu.current()) list.querySelector('.is-here')?.scrollIntoView({ block: 'nearest' });
      this.look();
    });
  }

  /** Moves the keyboard focus to the page, past the menu. */
  protected skip() {
    headingIn(document)?.focus();
  }

  /**
   * With 600 px of entries in a list 400 px high, a scrollTop of 100 leaves 100 px below, so both
   * arrows show. At 199 only 1 px is left, which counts as the end, and the lower arrow goes.
   */
  protected look() {
    const { scrollTop, scrollHeight, clientHeight } = this.list().nativeElement;
    this.above.set(scrollTop > NOTHING_PX);
    this.below.set(scrollHeight - clientHeight - scrollTop > NOTHING_PX);
  }

  /** Scrolls by a bit less than a page, so that the last entries stay in view. */
  protected turn(pages: number) {
    const list = this.list().nativeElement;
    // In a list 400 px high, one click moves 280 px and keeps 120 px in view. A negative number
    // scrolls up, and the browser stops at either end.
    list.scrollBy({ top: pages * list.clientHeight * 0.7, behavior: 'smooth' });
  }
}
