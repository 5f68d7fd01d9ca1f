/*
 * Gives a dealer counts of their devices, data for a ring chart and a fixed set of buttons. The
 * counts are the lengths of lists held by the shared `Dealer` session; `counters` computes them,
 * and `slices` picks from `counters` what belongs in the ring. Both are computed signals, so there
 * is no order of calls to keep. `open` takes an address and hands it to the router.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Donut } from '../../components/chart/donut';
import { Icon } from '../../components/icon/icon';
import { Mark } from '../../components/mark/mark';
import { PageFrame } from '../../components/page-frame/page-frame';
import { statusLook } from '../../domain/status';
import type { DealerAssets } from '../../interfaces/dealer';
import { AppPlatform } from '../../services/platform/platform';
import { Dealer } from '../../services/sessions/dealer';
import { DigitsPipe, TextPipe } from '../../services/texts';

/**
 * `list` decides which of the dealer's lists is counted, while `name` is only the caption, so the
 * two may differ.
 */
interface Counter {
  name: string;
  list: keyof DealerAssets;
  address: string;
  /** The vehicle status with the same colour and shape. Cards without one have no part in the ring. */
  status?: string;
}

/**
 * Without a second argument the list's key is the name too: `listed('Online')` has the name
 * "Online" and the address "/tabs-login/assert-status-list/Online".
 */
const listed = (list: keyof DealerAssets, name: string = list) => ({
  name,
  list,
  address: `/tabs-login/assert-status-list/${list}`,
});
const TOTAL: Counter = listed('All', 'Total');
const ONLINE: Counter = { ...listed('Online'), status: 'Online' };
/**
 * The name and the status differ here: `statusLook` is asked for the look of "No Transmission",
 * not of "Offline".
 */
const OFFLINE: Counter = { ...listed('Offline'), status: 'No Transmission' };
const STOCKS: Counter = { name: 'Stocks', list: 'Stocks', address: '/tabs-login/stocks' };
const EXPIRY: Counter = listed('Expiry');

const DOORS = [
  {
    name: 'menu.Company',
    about: 'Customers, their vehicles and devices',
    icon: 'user',
    address: '/tabs-login/dashboard',
  },
  {
    name: 'Company creation',
    about: 'A new customer with its first login',
    icon: 'buildings',
    address: '/tabs-login/dashboard/add-company',
  },
  {
    name: 'Dealer creation',
    about: 'Somebody who sells your devices',
    icon: 'plus-circle',
    address: '/tabs-login/add-delar',
  },
  {
    name: 'Vehicle creation',
    about: 'Customer, device and vehicle in one form',
    icon: 'car',
    address: '/tabs-login/vehicle-creation',
  },
  {
    name: 'Device activation',
    about: 'With the customer’s papers',
    icon: 'plugs-connected',
    address: '/tabs-login/device-activation',
  },
  {
    name: 'Asset Search',
    about: 'Whose device or SIM card it is',
    icon: 'magnifying-glass',
    address: '/tabs-login/asset-search',
  },
];

/** A dealer's start page: how many devices there are, and buttons for all tasks. */
@Component({
  selector: 'app-new-dashboard',
  imports: [DigitsPipe, Donut, Icon, Mark, PageFrame, TextPipe],
  templateUrl: './new-dashboard.page.html',
  styleUrl: './new-dashboard.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NewDashboardPage {
  private readonly router = inject(Router);
  private readonly phone = inject(AppPlatform).phone;
  protected readonly dealer = inject(Dealer);

  protected readonly doors = DOORS;
  protected readonly counters = computed(() =>
    (this.phone ? [TOTAL, STOCKS, EXPIRY] : [TOTAL, ONLINE, OFFLINE, STOCKS, EXPIRY]).map(counter => ({
      ...counter,
      count: this.dealer.assets(counter.list).length,
    })),
  );
  /**
   * An empty array adds nothing in `flatMap`, so counters without a status drop out. With 7 online
   * and 3 offline, the values are 7 and 3; on a phone no counter has a status, and the result is
   * empty.
   */
  protected readonly slices = computed(() =>
    this.counters().flatMap(({ name, count, status }) =>
      status ? { name, value: count, color: statusLook(status).color } : [],
    ),
  );

  protected open = (address: string) => this.router.navigateByUrl(address);
}
