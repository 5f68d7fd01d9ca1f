import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { Dialogs } from '../../services/dialogs';
import { FleetSelection } from '../../services/fleet-selection';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { Cover } from '../cover/cover';
import GridFilterPage from './grid-filter.page';

/** The button that opens the filter: as a page on a phone, and on a desktop as a sheet beside the list. */
@Component({
  selector: 'app-filter-pane',
  imports: [Cover, GridFilterPage, TextPipe],
  template: `
    @if (shown()) {
      @defer (on immediate) {
        <app-grid-filter
          #sheet
          role="dialog"
          [attr.aria-label]="'Gridview filter' | t"
          [beside]="true"
          (closed)="close()"
          (appCover)="close()"
        />
      }
    }
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 2;
      inset-block: 14px;
      inset-inline-end: 14px;
      inline-size: 420px;
      border-radius: var(--r-lg);
      overflow: hidden;
      background: var(--card);
      box-shadow: var(--e3);
    }
  `,
  // the map's page has a card that closes with Escape, too
  host: { '[hidden]': '!shown()', '(keydown.escape)': '$event.stopPropagation(); close()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterPane {
  private readonly dialogs = inject(Dialogs);
  private readonly selection = inject(FleetSelection);
  private readonly phone = inject(AppPlatform).phone;
  private readonly sheet = viewChild('sheet', { read: ElementRef<HTMLElement> });
  readonly closed = output();

  /** Whether the sheet is open. It closes when the user shows the whole fleet again, which ends the filter. */
  protected readonly shown = linkedSignal({ source: this.selection.look, computation: () => false });
  private before: readonly string[] | null = null;

  constructor() {
    // moves the keyboard focus into the sheet
    afterRenderEffect(() => this.sheet()?.nativeElement.querySelector('button')?.focus());
  }

  async open() {
    if (this.shown()) return;
    this.before = this.selection.filter();
    if (!this.phone) return this.shown.set(true);
    await this.dialogs.open(() => import('./grid-filter.page'), {}, 'sheet');
    this.closed.emit();
  }

  /** Closes the sheet, and takes back the filter that was applied in it. */
  protected close() {
    this.selection.narrow(this.before);
    this.shown.set(false);
    this.closed.emit();
  }
}
