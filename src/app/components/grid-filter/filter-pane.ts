import { ChangeDetectionStrategy, Component, inject, output, signal } from '@angular/core';
import { Dialogs } from '../../services/dialogs';
import { FleetSelection } from '../../services/fleet-selection';
import { Device } from '../../services/platform/platform';
import GridFilterPage from './grid-filter.page';

/** Where a screen opens the filter: a page on a phone; on a desktop a sheet that leaves the list free. */
@Component({
  selector: 'app-filter-pane',
  imports: [GridFilterPage],
  template: `
    @if (shown()) {
      @defer (on immediate) {
        <app-grid-filter [beside]="true" (closed)="close()" />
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
  host: { '[hidden]': '!shown()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterPane {
  private readonly dialogs = inject(Dialogs);
  private readonly selection = inject(FleetSelection);
  private readonly phone = inject(Device).phone;
  readonly closed = output();

  protected readonly shown = signal(false);
  private before: readonly string[] | null = null;

  async open() {
    if (this.shown()) return;
    this.before = this.selection.filter();
    if (!this.phone) return this.shown.set(true);
    await this.dialogs.open(() => import('./grid-filter.page'), {}, 'sheet');
    this.closed.emit();
  }

  /** What was found beside the list lasts as long as the filter stands there. */
  protected close() {
    this.selection.narrow(this.before);
    this.shown.set(false);
    this.closed.emit();
  }
}
