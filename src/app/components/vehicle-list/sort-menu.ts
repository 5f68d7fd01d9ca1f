/*
 * Offers the orders of `SORTS` as radio items in a pop-up menu. It sorts nothing itself: a choice
 * is written to the `sort` model, which a host can bind in both directions, and the button's
 * highlight, its spoken name and the checked item all follow from that one value.
 */
import { CdkMenu, CdkMenuItemRadio, CdkMenuTrigger } from '@angular/cdk/menu';
import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import { type FleetSort, SORTS } from '../../domain/fleet-list';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { Cover } from '../cover/cover';
import { ToolButton } from '../icon/tool-button';

/** The menu for the order of a vehicle list. Choosing the current order again removes it. */
@Component({
  selector: 'app-grid-sort',
  imports: [CdkMenu, CdkMenuItemRadio, CdkMenuTrigger, Cover, TextPipe, ToolButton],
  template: `
    <button
      app-tool
      icon="arrows-down-up"
      class="btn--raised"
      [class.is-on]="sort()"
      [short]="short()"
      [attr.aria-label]="name()"
      [cdkMenuTriggerFor]="menu"
      #trigger="cdkMenuTriggerFor"
    >
      {{ 'Sort' | t }}
    </button>
    <ng-template #menu>
      <div cdkMenu class="card card--float menu" (appCover)="trigger.close()">
        @for (order of orders; track order.sort) {
          <button
            type="button"
            cdkMenuItemRadio
            [cdkMenuItemChecked]="sort() === order.sort"
            (cdkMenuItemTriggered)="sort.set(sort() === order.sort ? undefined : order.sort)"
          >
            {{ order.word | t }}
          </button>
        }
      </div>
    </ng-template>
  `,
  styleUrl: './sort-menu.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridSortComponent {
  /**
   * Undefined means that no order is chosen. The menu sets this when the checked item is pressed
   * again.
   */
  readonly sort = model<FleetSort>();
  /** Shows only the icon. */
  readonly short = input(inject(AppPlatform).phone);
  private readonly texts = inject(Texts);
  /** Says the chosen order as well, which others see by the button's colour. */
  protected readonly name = computed(() => {
    // With an order chosen, the name is "Sort", a colon and the word for that order, both
    // translated. Without one it is null, which makes Angular leave out `aria-label`, so that the
    // label doesn't override the button's own content.
    const { t } = this.texts;
    const sort = this.sort();
    return sort ? `${t('Sort')}: ${t(SORTS[sort])}` : null;
  });
  /**
   * The menu lists the orders as they stand in `SORTS`, so rearranging that object rearranges the
   * menu. `Object.entries` types its keys as plain strings, hence the cast.
   */
  protected readonly orders = Object.entries(SORTS).map(([sort, word]) => ({ sort: sort as FleetSort, word }));
}
