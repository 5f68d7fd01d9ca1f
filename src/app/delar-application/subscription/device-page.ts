import { ChangeDetectionStrategy, Component, inject, input, linkedSignal, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { map, NEVER } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Wait } from '../../components/answer/wait';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Segment } from '../../components/segment/segment';
import { dayAfter, monthOf } from '../../domain/time';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { type DayRange, PeriodFields } from '../period/period';
import { DEVICE_TABS, type DeviceList, type DeviceTab } from './device-list';
import { SubscriptionReportComponent } from './subscription-report/subscription-report.component';

interface Result<Row> {
  period: DayRange;
  rows: readonly Row[];
}

/**
 * The page of one of a dealer's two lists of devices, with a form for its period and a tab that leads to the other
 * list.
 */
@Component({
  selector: 'app-device-page',
  imports: [Blank, DigitsPipe, PageFrame, PeriodFields, Segment, SubscriptionReportComponent, TextPipe, Wait],
  templateUrl: './device-page.html',
  styleUrl: './device-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DevicePage<Row extends object> {
  private readonly common = inject(CommonService);
  private readonly nav = inject(NavController);

  readonly of = input.required<DeviceList<Row>>();

  protected readonly tabs = Object.keys(DEVICE_TABS) as DeviceTab[];
  protected readonly period = signal(monthOf(new Date()));
  protected readonly asked = signal<DayRange | null>(null);
  protected readonly answer = load(this.asked, period => (period ? this.ask(period) : NEVER));
  /** The last list, with the period that it belongs to. It stays until the next one has loaded. */
  protected readonly shown = linkedSignal<Result<Row> | undefined, Result<Row> | undefined>({
    source: () => this.answer().value,
    computation: (result, last) => {
      if (!result) return last?.value;
      // if nothing was found for another period, some lists only show a message, and keep their rows
      const onlyTold = !result.rows.length && !!this.of().none && result.period !== last?.value?.period;
      return onlyTold && last?.value ? last.value : result;
    },
  });

  constructor() {
    // the dealer may have deleted one of these devices meanwhile
    whenShownAgain(() => {
      if (this.asked()) this.answer.again();
    });
  }

  private ask(period: DayRange) {
    const { read, none } = this.of();
    return read(period).pipe(
      map(rows => {
        if (none && rows && !rows.length) void this.common.presentToast(none);
        return rows && { period, rows };
      }),
    );
  }

  protected submit() {
    this.asked.set(this.period());
    this.answer.again();
  }

  /** Loads the devices whose service ends on that one day. */
  protected subscriptionData(days: number) {
    const day = dayAfter(new Date(), days);
    this.period.set({ from: day, to: day });
    this.submit();
  }

  protected closeModal = () => void this.nav.navigateBack('/tabs-login/dashboard');
  protected turn = (tab: DeviceTab) => void this.nav.navigateRoot(DEVICE_TABS[tab], { animated: false });
}
