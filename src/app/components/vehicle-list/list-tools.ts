import { ChangeDetectionStrategy, Component, inject, input, model, output } from '@angular/core';
import type { FleetSort } from '../../domain/fleet-list';
import { FleetSelection } from '../../services/fleet-selection';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { Search } from '../search/search';
import { GridSortComponent } from './sort-menu';

/** The search, the order and the filter of a vehicle list. While a filter is applied, its button removes it. */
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
  readonly sort = model<FleetSort>();
  /** The user has pressed Enter in the search field. */
  readonly enter = output();
  /** The user wants to open the filter dialog. */
  readonly filter = output();

  protected clearFilter() {
    this.selection.narrow(null);
    this.sort.set(undefined);
  }
}
