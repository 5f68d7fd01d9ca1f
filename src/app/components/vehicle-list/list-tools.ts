import { ChangeDetectionStrategy, Component, inject, input, model, output } from '@angular/core';
import type { Sort } from '../../domain/fleet-list';
import { FleetSelection } from '../../services/fleet-selection';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { Search } from '../search/search';
import { GridSortComponent } from './sort-menu';

/** Finds, orders and filters the vehicles of a list. While a filter is in force, its button takes it back. */
@Component({
  selector: 'app-list-tools',
  imports: [GridSortComponent, Icon, Search, TextPipe],
  templateUrl: './list-tools.html',
  styleUrl: './list-tools.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListTools {
  protected readonly selection = inject(FleetSelection);
  protected readonly phone = inject(AppPlatform).phone;

  readonly search = model('');
  /** How many vehicles it has found. */
  readonly found = input<number>();
  readonly sort = model<Sort>();
  /** The search is done: whoever it has found may be chosen. */
  readonly enter = output();
  /** Asks for the filter dialog. */
  readonly filter = output();

  protected clearFilter() {
    this.selection.narrow(null);
    this.sort.set(undefined);
  }
}
