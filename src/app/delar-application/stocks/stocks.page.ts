import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { firstValueFrom, tap } from 'rxjs';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Search } from '../../components/search/search';
import { Segment } from '../../components/segment/segment';
import { DataTable } from '../../components/table/table';
import type { DealerDeviceRecord } from '../../interfaces/dealer';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { SearchDelarPipe } from '../../services/lists/list-filters';
import { load, type Load } from '../../services/load';
import { oneAtATime } from '../../services/one-at-a-time';
import { AppPlatform } from '../../services/platform/platform';
import { Dealer } from '../../services/sessions/dealer';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { type Mode, StocksApi } from './stocks-api';

const IMEI: GridColumn<DealerDeviceRecord> = { field: 'imei', head: 'IMEI', code: true };
const MODEL: GridColumn<DealerDeviceRecord> = { field: 'modal', head: 'Model', code: true };
const COLUMNS = [
  IMEI,
  { field: 'simno', head: 'SIM Card Number', code: true },
  { field: 'manufacture', head: 'Manufacturer' },
  MODEL,
];

/** Gives devices to other dealers, and takes them back. */
@Component({
  selector: 'app-stocks',
  imports: [DataTable, DigitsPipe, Icon, PageFrame, Search, SearchDelarPipe, Segment, TextPipe],
  templateUrl: './stocks.page.html',
  styleUrl: './stocks.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StocksPage {
  private readonly api = inject(StocksApi);
  private readonly common = inject(CommonService);
  private readonly dealer = inject(Dealer);
  private readonly dialogs = inject(Dialogs);

  protected readonly type = signal<Mode>('Assign');
  protected readonly search = signal('');
  private readonly companyList = load(() => this.api.dealers());
  private readonly names = computed(
    () => new Map(this.companyList().value?.map(({ suffix, name }) => [String(suffix), name])),
  );
  private readonly phone = inject(AppPlatform).phone;
  protected readonly columns = computed((): readonly GridColumn<DealerDeviceRecord>[] => {
    const names = this.names();
    const holder = ({ currentAgency = '' }: DealerDeviceRecord) => names.get(currentAgency) ?? currentAgency;
    if (this.type() === 'Assign') return this.phone ? [IMEI, MODEL] : COLUMNS;
    return [...(this.phone ? [IMEI] : COLUMNS), { field: 'holder', head: 'Dealer', value: holder }];
  });

  private readonly arrived = signal(false);
  protected readonly showList = load(this.type, type => this.api.devices(type).pipe(tap(() => this.arrived.set(true))));
  /** Until the server's first answer comes, shows the devices that came with the login. */
  protected readonly devices = computed((): Load<readonly DealerDeviceRecord[]> => {
    const early = this.type() === 'Assign' && !this.arrived();
    return early ? { ...this.showList(), value: this.dealer.assets('Stocks') } : this.showList();
  });

  private readonly ticked = signal<ReadonlySet<string>>(new Set());
  /** The ticked devices that are still in the list. */
  protected readonly selectedArray = computed(() =>
    (this.devices().value ?? []).filter(({ imei }) => this.ticked().has(imei)),
  );
  private readonly once = oneAtATime();

  constructor() {
    whenShownAgain(() => this.readAgain());
  }

  private readAgain() {
    this.uncheckAll();
    this.showList.again();
    this.companyList.again();
  }
  private uncheckAll() {
    this.ticked.set(new Set());
  }

  protected typeSelector(type: Mode) {
    this.uncheckAll();
    this.search.set('');
    this.type.set(type);
  }

  /** Ticks these rows in place of those in view. Rows that the search hides keep their ticks. */
  protected tick(rows: readonly DealerDeviceRecord[], shown: readonly DealerDeviceRecord[]) {
    const hidden = this.selectedArray().length && new Set(shown);
    const others = hidden ? this.selectedArray().filter(device => !hidden.has(device)) : [];
    this.ticked.set(new Set([...others, ...rows].map(({ imei }) => imei)));
  }

  protected openModel = () =>
    this.once(async () => {
      if (await (this.type() === 'Assign' ? this.assign() : this.revoke())) this.readAgain();
    });

  /** Clears the choice afterwards, even if the user has closed the list of dealers without choosing one. */
  private async assign() {
    const value2 = this.selectedArray().map(({ imei }) => imei);
    const value = this.companyList;
    await this.dialogs.open(() => import('./companylist/companylist.component'), { value, value2 }, 'sheet');
    return true;
  }

  private async revoke() {
    const devices = this.selectedArray(); // the choice as it is now: it may change while the user reads the question
    const answer = await this.common.ask({
      header: 'Assign Stock',
      message: 'Are you sure? You want to re-assign this shock to your company ',
      buttons: ['Cancel', 'Confirm'],
    });
    if (answer !== 'Confirm') return false;
    const said = await this.common.waitFor(firstValueFrom(this.api.revoke(devices)));
    const done = said.includes('updated');
    if (done) void this.common.presentToast('Updated Successfully');
    else this.showList.again(); // the devices may have been taken back although the answer was lost
    if (said.some(text => text !== 'updated'))
      void this.common.presentToast(said.includes('Error') ? 'Reassign error' : 'Something went wrong');
    return done;
  }
}
