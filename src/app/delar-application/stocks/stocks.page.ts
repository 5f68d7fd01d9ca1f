/*
 * Shows either the dealer's own stock or the devices given away, and moves the ticked ones in the
 * matching direction. The chosen type drives the loading, the columns and the action of the
 * button. Ticks are kept as IMEI numbers apart from the rows, and the selection is worked out from
 * both, so a device that has left the list is not moved. After a move, or when the page is shown
 * again, the ticks are cleared and both the devices and the dealers are read again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal, untracked } from '@angular/core';
import { firstValueFrom, map, tap } from 'rxjs';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Search } from '../../components/search/search';
import { Segment } from '../../components/segment/segment';
import { DataTable } from '../../components/table/table';
import { searchBare, withTicked } from '../../domain/list-search';
import { textOf } from '../../domain/text';
import type { DealerDeviceRecord } from '../../interfaces/dealer';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { load, type Load } from '../../services/load';
import { oneAtATime } from '../../services/one-at-a-time';
import { AppPlatform } from '../../services/platform/platform';
import { Dealer } from '../../services/sessions/dealer';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { type StockMove, StocksApi } from './stocks-api';

/**
 * This column and MODEL have names of their own because phones show them without the rest.
 */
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
  imports: [DataTable, DigitsPipe, Icon, PageFrame, Search, Segment, TextPipe],
  templateUrl: './stocks.page.html',
  styleUrl: './stocks.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StocksPage {
  private readonly api = inject(StocksApi);
  private readonly common = inject(CommonService);
  private readonly dealer = inject(Dealer);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(Texts);

  protected readonly type = signal<StockMove>('Assign');
  protected readonly search = signal('');
  /** Without a suffix, nobody could tell the server who gets the devices. */
  private readonly companyList = load(() =>
    this.api.dealers().pipe(map(dealers => dealers?.filter(({ suffix }) => textOf(suffix)) ?? null)),
  );
  /**
   * Dealer names by suffix. The keys are made text to match currentAgency, which the API turns
   * into text: suffix 34 is found under '34'. Until the dealers have loaded the map is empty.
   */
  private readonly names = computed(
    () => new Map(this.companyList().value?.map(({ suffix, name }) => [String(suffix), name])),
  );
  private readonly phone = inject(AppPlatform).phone;
  protected readonly columns = computed((): readonly GridColumn<DealerDeviceRecord>[] => {
    const names = this.names();
    // Falls back to the bare id while the names are loading or if the dealer is not among them.
    const holder = ({ currentAgency = '' }: DealerDeviceRecord) => names.get(currentAgency) ?? currentAgency;
    if (this.type() === 'Assign') return this.phone ? [IMEI, MODEL] : COLUMNS;
    // On a phone this leaves the IMEI and the holder. The columns are computed again when the
    // names arrive.
    return [...(this.phone ? [IMEI] : COLUMNS), { field: 'holder', head: 'Dealer', value: holder }];
  });

  /**
   * Set by the first answer for either type, even a null one, and not reset afterwards.
   */
  private readonly arrived = signal(false);
  protected readonly showList = load(this.type, type => this.api.devices(type).pipe(tap(() => this.arrived.set(true))));
  /** Until the server's first answer comes, shows the devices that came with the login. */
  protected readonly devices = computed((): Load<readonly DealerDeviceRecord[]> => {
    const early = this.type() === 'Assign' && !this.arrived();
    // Replaces just the value, so the rest of the loading state is still that of the running
    // request.
    return early ? { ...this.showList(), value: this.dealer.assets('Stocks') } : this.showList();
  });

  /**
   * IMEI numbers rather than row objects, because each reading of the list brings new objects.
   */
  private readonly ticked = signal<ReadonlySet<string>>(new Set());
  /** The ticked devices that are still in the list. */
  protected readonly selectedArray = computed(() =>
    (this.devices().value ?? []).filter(({ imei }) => this.ticked().has(imei)),
  );
  /** What was ticked when the search text last changed. A row that is cleared meanwhile stays where it is. */
  private readonly before = linkedSignal({ source: this.search, computation: () => untracked(this.ticked) });
  /**
   * Joins the search results with the rows that were ticked before the search. With 8661 ticked, a
   * search for 8662 shows both. Since `before` does not follow each tick, clearing 8661 now does
   * not make its row vanish under the pointer.
   */
  protected readonly shown = computed(() => {
    const all = this.devices().value ?? [];
    const before = this.before();
    const kept = all.filter(({ imei }) => before.has(imei));
    return withTicked(searchBare(all, this.search(), 'imei'), kept);
  });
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

  /**
   * Ticks must not carry over, since the same button would then move them the other way.
   */
  protected typeSelector(type: StockMove) {
    this.uncheckAll();
    this.search.set('');
    this.type.set(type);
  }

  /**
   * Replaces the whole choice, so the caller has to pass all ticked rows and not just the one that
   * changed.
   */
  protected tick(rows: readonly DealerDeviceRecord[]) {
    this.ticked.set(new Set(rows.map(({ imei }) => imei)));
  }

  protected openModel = () =>
    this.once(async () => {
      // A false result leaves the ticks in place, so the user can press the button again.
      if (await (this.type() === 'Assign' ? this.assign() : this.revoke())) this.readAgain();
    });

  /** Clears the choice afterwards, even if the user has closed the list of dealers without choosing one. */
  private async assign() {
    // These names must match the inputs of the dialog's component. The numbers are fixed at this
    // moment, while the dealers are passed as a live loader.
    const value2 = this.selectedArray().map(({ imei }) => imei);
    const value = this.companyList;
    await this.dialogs.open(() => import('./companylist/companylist.component'), { value, value2 }, 'sheet');
    return true;
  }

  private async revoke() {
    const devices = this.selectedArray(); // the choice as it is now: it may change while the user reads the question
    const answer = await this.common.ask({
      header: 'Assign Stock',
      subHeader: `${this.texts.n(devices.length)} ${this.texts.counted('devices', devices.length)}`,
      message: 'Are you sure? You want to re-assign this stock to your company ',
      buttons: ['Cancel', 'Confirm'],
    });
    if (answer !== 'Confirm') return false;
    // There is one result per device, in the order in which the answers came. They can't be
    // matched to the devices by index, so the code below just looks for kinds of results.
    const results = await this.common.waitFor(firstValueFrom(this.api.revoke(devices)));
    const done = results.includes('done');
    if (done) void this.common.presentToast('Updated Successfully');
    else this.showList.again(); // the devices may have been taken back although the answer was lost
    // This can follow the success toast. For 'done', 'refused' and 'away' together, the user sees
    // "Updated Successfully" and "Reassign error", but no third toast.
    if (results.includes('refused')) void this.common.presentToast('Reassign error');
    else if (results.includes('away')) void this.common.presentToast('Something went wrong');
    // One returned device is enough to clear the ticks and read everything again.
    return done;
  }
}
